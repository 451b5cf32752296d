import { t } from '@/i18n';
import { Choice } from './Choice';
import { DateRow } from './DateRow';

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

export const BirthDate = (props: { value: Date | null; onChange: (date: Date) => void }) => (
  <DateRow
    label={t('screens.registerDetail.birthday')}
    minDate={new Date(FIRST_YEAR, 0, 1)}
    maxDate={new Date()}
    startsWithYear={!props.value}
    {...props}
  />
);
