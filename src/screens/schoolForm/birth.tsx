import dayjs from 'dayjs';
import { useState } from 'react';
import { t } from '@/i18n';
import { DateDialog } from '@/ui/components/dates/DateDialog';
import { PROMPT_COLOR } from '@/ui/components/picker/Picker';
import { Icon, Pressed, Text } from '@/ui/kit';
import { Choice, Row } from './Choice';

const FIRST_YEAR = 1900;

interface BirthYearProps {
  value: number | null;
  isPreset?: boolean;
  onChange: (year: number | null) => void;
}

/** For schools that need no more than the age. */
export function BirthYear(props: BirthYearProps) {
  const thisYear = new Date().getFullYear();
  const years = Array.from({ length: thisYear - FIRST_YEAR + 1 }, (_, at) => thisYear - at);
  return (
    <Choice
      label={t('screens.registerDetail.birthday')}
      options={years.map(year => ({ label: String(year), value: year }))}
      {...props}
    />
  );
}

export function BirthDate({ value, onChange }: { value: Date | null; onChange: (date: Date) => void }) {
  const [isOpen, setOpen] = useState(false);
  return (
    <Row label={t('screens.registerDetail.birthday')}>
      <Pressed onPress={() => setOpen(true)} style={{ flexDirection: 'row', alignItems: 'center', minHeight: 44 }}>
        <Text style={[{ flex: 1 }, !value && { color: PROMPT_COLOR }]}>
          {value ? dayjs(value).format('MM-DD-YYYY') : t('screens.registerDetail.pleaseSelect')}
        </Text>
        <Icon name="chevron-down" xs muted />
      </Pressed>
      <DateDialog
        visible={isOpen}
        value={value}
        title={t('screens.registerDetail.pickDate')}
        minDate={new Date(FIRST_YEAR, 0, 1)}
        maxDate={new Date()}
        startsWithYear={!value}
        onCancel={() => setOpen(false)}
        onConfirm={date => {
          setOpen(false);
          onChange(date);
        }}
      />
    </Row>
  );
}
