import { useState } from 'react';
import { MonthCalendar } from '@/ui/components/dates/MonthCalendar';
import { HorizontalCalendar } from '@/ui/components/week/HorizontalCalendar';
import { Separator } from '@/ui/kit';

const MARKED = { '2026-10-14': { marked: true }, '2026-10-17': { marked: true } };

export function DaysSection() {
  const [day, setDay] = useState('2026-10-14');
  return (
    <>
      <HorizontalCalendar currentDate={day} markedDates={MARKED} onSelectDate={setDay} />
      <Separator />
      <MonthCalendar selected={day} markedDates={MARKED} onSelect={setDay} />
    </>
  );
}
