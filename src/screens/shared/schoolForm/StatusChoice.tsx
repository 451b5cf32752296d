import { t } from '@/i18n';
import { PickerRow } from '@/ui/components/inputs/PickerRow';
import { gradYearOf, gradYears } from './gradYear';
import type { FormTexts, SchoolFormVm, StatusOption } from './records';

export interface StatusAndYear {
  status: StatusOption | null;
  gradYear: string | null;
}

interface StatusChoiceProps extends StatusAndYear {
  vm: SchoolFormVm;
  texts: FormTexts;
  isPreset?: boolean;
  /** Shown while no status is chosen. */
  prompt?: string;
  onChange: (change: Partial<StatusAndYear>) => void;
}

/** The choices of a person's status at the school and of their graduation year. A new status also changes the year. */
export function StatusChoice({ vm, texts, status, gradYear, isPreset, prompt, onChange }: StatusChoiceProps) {
  if (vm.hideStatusAndGradYear) return null;
  return (
    <>
      <PickerRow
        label={vm.statusLabel || t('screens.registerDetail.status')}
        value={status}
        isPreset={isPreset}
        prompt={prompt}
        onChange={next => {
          // The user has tapped the current status to close the list, so the year stays.
          if (next === status) return;
          onChange(next ? { status: next, gradYear: gradYearOf(next, texts) } : { status: next });
        }}
        options={(vm.statusList ?? []).map(option => ({ label: option.displayName, value: option }))}
      />
      <PickerRow
        label={t(`${texts}.gradYear`)}
        value={gradYear}
        isPreset={isPreset}
        onChange={next => onChange({ gradYear: next })}
        options={gradYears(gradYear)}
      />
    </>
  );
}
