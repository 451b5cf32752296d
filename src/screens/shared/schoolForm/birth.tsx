import { t } from '@/i18n';
import { DateRow } from '@/ui/components/inputs/DateRow';
import { PickerRow } from '@/ui/components/inputs/PickerRow';

const FIRST_YEAR = 1900;

interface BirthYearProps {
  label?: string;
  value: number | null;
  isPreset?: boolean;
  isMissing?: boolean;
  onChange: (year: number | null) => void;
}

/** For schools that don't need the whole date of birth. */
export function BirthYear(props: BirthYearProps) {
  const thisYear = new Date().getFullYear();
  const years = Array.from({ length: thisYear - FIRST_YEAR + 1 }, (_, at) => thisYear - at);
  return (
    <PickerRow
      label={t('screens.registerDetail.birthday')}
      options={years.map(year => ({ label: String(year), value: year }))}
      {...props}
    />
  );
}

interface BirthDateProps {
  label?: string;
  value: Date | null;
  isMissing?: boolean;
  onChange: (date: Date) => void;
}

export const BirthDate = (props: BirthDateProps) => (
  <DateRow
    label={t('screens.registerDetail.birthday')}
    minDate={new Date(FIRST_YEAR, 0, 1)}
    maxDate={new Date()}
    startsWithYear={!props.value}
    {...props}
  />
);
