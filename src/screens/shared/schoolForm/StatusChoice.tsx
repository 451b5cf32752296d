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
  onChange: (change: Partial<StatusAndYear>) => void;
}

/** What the person is at the school, and when they graduate: a status proposes the year. */
export function StatusChoice({ vm, texts, status, gradYear, isPreset, onChange }: StatusChoiceProps) {
  if (vm.hideStatusAndGradYear) return null;
  return (
    <>
      <PickerRow
        label={vm.statusLabel || t('screens.registerDetail.status')}
        value={status}
        isPreset={isPreset}
        onChange={next => {
          // Whoever taps the ticked one closes the list: the year stays.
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
