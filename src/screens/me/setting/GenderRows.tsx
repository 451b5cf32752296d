import { useState } from 'react';
import { t } from '@/i18n';
import { PickerRow } from '@/ui/components/inputs/PickerRow';
import { Text } from '@/ui/kit';
import type { Gender, GenderChange, MemberBasicInfo } from '../service';

const TEXTS = 'screens.me.setting';
const GENDERS: Gender[] = ['Male', 'Female'];
const NON_BINARY = 'NonBinary';

interface GenderRowsProps {
  member: MemberBasicInfo;
  onChange: (change: GenderChange) => void;
}

/** The gender as which the member plays. Non-binary members also choose a type of league. */
export function GenderRows({ member, onChange }: GenderRowsProps) {
  const [wantsNonBinary, setWanting] = useState(false);
  const isNonBinary = Boolean(member.nonBinary);
  const gender = GENDERS.find(one => one.toLowerCase() === member.gender?.toLowerCase()) ?? null;

  const change = (next: GenderChange) => {
    if (next.gender !== gender || next.nonBinary !== isNonBinary) onChange(next);
  };
  const choose = (value: Gender | typeof NON_BINARY | null) => {
    setWanting(value === NON_BINARY);
    if (value && value !== NON_BINARY) change({ gender: value, nonBinary: false });
  };
  const options = [
    { label: t(`${TEXTS}.male`), value: 'Male' as const },
    { label: t(`${TEXTS}.female`), value: 'Female' as const },
    { label: t(`${TEXTS}.nonBinary`), value: NON_BINARY } as const,
  ];
  return (
    <>
      <PickerRow
        isPreset
        label={t(member.removeNonBinaryOption ? `${TEXTS}.sex` : `${TEXTS}.playAs`)}
        value={isNonBinary || wantsNonBinary ? NON_BINARY : gender}
        options={member.removeNonBinaryOption ? options.slice(0, 2) : options}
        onChange={choose}
      />
      {(isNonBinary || wantsNonBinary) && (
        <>
          <Text note style={{ paddingVertical: 10, lineHeight: 18 }}>
            {t(`${TEXTS}.nonBinaryContent`)}
          </Text>
          <PickerRow<Gender>
            isPreset
            label={t(`${TEXTS}.nonBinaryInfo`)}
            value={isNonBinary ? gender : null}
            options={[
              { label: t(`${TEXTS}.MenLeagues`), value: 'Male' },
              { label: t(`${TEXTS}.WomenLeagues`), value: 'Female' },
            ]}
            onChange={league => league && change({ gender: league, nonBinary: true })}
          />
        </>
      )}
    </>
  );
}
