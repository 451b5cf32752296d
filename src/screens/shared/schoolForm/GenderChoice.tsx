import { t } from '@/i18n';
import { PickerRow } from '@/ui/components/inputs/PickerRow';
import { Text } from '@/ui/kit';

const TEXTS = 'screens.registerDetail';

export const Gender = { MAN: 0, WOMAN: 1, NON_BINARY: 2 } as const;

export interface GenderFields {
  gender: number | null;
  /** Whether a non-binary person plays in the men's or the women's leagues. */
  realGender: number | null;
}

interface GenderChoiceProps extends GenderFields {
  label: string;
  /** The label of the choice between the men's and the women's leagues. */
  leagueLabel?: string;
  removeNonBinaryOption?: boolean;
  isPreset?: boolean;
  onChange: (change: Partial<GenderFields>) => void;
}

/** The choice of a gender. Non-binary people also choose in which leagues they play. */
export const GenderChoice = ({
  gender,
  realGender,
  leagueLabel,
  removeNonBinaryOption,
  onChange,
  ...choice
}: GenderChoiceProps) => (
  <>
    <PickerRow
      {...choice}
      value={gender}
      onChange={next => onChange({ gender: next })}
      options={[
        { label: t(`${TEXTS}.male`), value: Gender.MAN },
        { label: t(`${TEXTS}.female`), value: Gender.WOMAN },
        ...(removeNonBinaryOption ? [] : [{ label: t(`${TEXTS}.nonBinary`), value: Gender.NON_BINARY }]),
      ]}
    />
    {gender === Gender.NON_BINARY && (
      <>
        <Text note style={{ paddingVertical: 10, lineHeight: 18 }}>
          {t(`${TEXTS}.nonBinaryContent`)}
        </Text>
        <PickerRow
          label={leagueLabel}
          value={realGender}
          onChange={next => onChange({ realGender: next })}
          options={[
            { label: t(`${TEXTS}.MenLeagues`), value: Gender.MAN },
            { label: t(`${TEXTS}.WomenLeagues`), value: Gender.WOMAN },
          ]}
        />
      </>
    )}
  </>
);
