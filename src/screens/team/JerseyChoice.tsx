import { PickerRow } from '@/ui/components/inputs/PickerRow';
import { AppColors } from '@/ui/styles';

const NUMBERS = Array.from({ length: 99 }, (_, number) => `${number}`);

interface JerseyChoiceProps {
  label: string;
  /** "0" to "98", or empty. */
  value: string;
  /** The numbers that somebody on the team wears. They are marked, but can still be chosen. */
  taken?: Record<string, unknown> | null;
  onChange: (number: string) => void;
}

export const JerseyChoice = ({ label, value, taken, onChange }: JerseyChoiceProps) => (
  <PickerRow
    label={label}
    value={value || null}
    options={NUMBERS.map(number =>
      taken?.[number]
        ? { label: `${number}*`, value: number, color: AppColors.brand.danger }
        : { label: number, value: number },
    )}
    onChange={number => onChange(number ?? '')}
  />
);
