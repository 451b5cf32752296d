import { t } from '@/i18n';
import { PickerRow } from '@/ui/components/inputs/PickerRow';
import type { KeyedOption, MemberFormVm } from './records';

const TEXTS = 'screens.me.editMembership';

const optionsOf = (list?: KeyedOption[] | null) => (list ?? []).map(({ key, value }) => ({ label: value, value: key }));

interface MemberChoicesProps {
  vm: MemberFormVm;
  status?: string;
  gradYear?: string;
  affiliationId?: string;
  isAffiliationMissing?: boolean;
  onStatus: (status: string) => void;
  onGradYear: (gradYear: string) => void;
  onAffiliation: (affiliationId: string) => void;
}

/** The choices of a member's status, graduation year and affiliation, from the school's own lists. */
export function MemberChoices({ vm, status, gradYear, affiliationId, ...props }: MemberChoicesProps) {
  const chosen = (onChoose: (value: string) => void) => (value: string | null) => {
    if (value !== null) onChoose(value);
  };
  const years = (vm.gradYearList ?? []).map(String);
  const hasYear = years.includes(String(gradYear));
  return (
    <>
      {!vm.hideStatusAndGradYear && (
        <>
          <PickerRow
            label={vm.statusTitle}
            value={status ?? null}
            isPreset
            options={optionsOf(vm.statusList)}
            // A new status also changes the graduation year. If the user taps the current status to close the list, a
            // valid year stays.
            onChange={chosen(next => (next !== status || !hasYear) && props.onStatus(next))}
          />
          <PickerRow
            label={t(`${TEXTS}.gradYear`)}
            value={gradYear ?? null}
            isPreset
            options={years.map(year => ({ label: year, value: year }))}
            onChange={chosen(props.onGradYear)}
          />
        </>
      )}
      {vm.enableAffiliation && vm.affiliationList?.length ? (
        <PickerRow
          label={t(`${TEXTS}.affiliation`)}
          value={affiliationId ?? null}
          isPreset
          isMissing={props.isAffiliationMissing}
          options={optionsOf(vm.affiliationList)}
          onChange={chosen(props.onAffiliation)}
        />
      ) : null}
    </>
  );
}
