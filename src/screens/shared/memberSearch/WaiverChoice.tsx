import { t } from '@/i18n';
import { PickerRow } from '@/ui/components/inputs/PickerRow';
import type { AddMemberTexts } from '../schoolForm/records';
import { WaiverOption } from './records';

interface WaiverChoiceProps {
  texts: AddMemberTexts;
  value: number;
  /** The member has no account yet, so they can't have signed an acceptable waiver. */
  isNew?: boolean;
  onChange: (option: number) => void;
}

/** The choice of what happens with the waiver of a member whom the staff add. */
export function WaiverChoice({ texts, value, isNew, onChange }: WaiverChoiceProps) {
  const options = [
    { label: t(`${texts}.waiverIsAcceptable`), value: WaiverOption.Acceptable },
    { label: t(`${texts}.requireWaiver`), value: WaiverOption.Required },
    { label: t(`${texts}.manuallySigned`), value: WaiverOption.ManuallySigned },
  ];
  return (
    <PickerRow<number>
      label={t(`${texts}.waiver`)}
      value={value}
      isPreset
      options={isNew ? options.slice(1) : options}
      onChange={option => option !== null && onChange(option)}
    />
  );
}
