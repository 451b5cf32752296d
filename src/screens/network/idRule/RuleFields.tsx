import { type RuleDetails, RuleEndType, RuleStartType } from '@/checkin/studentIdRules';
import { t } from '@/i18n';
import { PickerRow } from '@/ui/components/inputs/PickerRow';
import { TextRow } from '@/ui/components/inputs/TextRow';
import { Card } from '@/ui/kit';
import { type Draft, endField, type RuleName, startField } from './draft';

const NUMBERS = Array.from({ length: 200 }, (_, number) => ({ label: String(number), value: String(number) }));

interface RuleFieldsProps {
  name: RuleName;
  draft: Draft;
  onChange: (change: Partial<Draft>) => void;
}

/** Where the student ID begins, and where it ends. */
export function RuleFields({ name, draft, onChange }: RuleFieldsProps) {
  const texts = `screens.network.${name}` as const;
  const { startType, endType, details, isByTrack, track } = draft;
  const change = (field: keyof RuleDetails, value: string | null) =>
    onChange({ details: { ...details, [field]: value ?? '' } });

  const numberRow = (label: string, field: keyof RuleDetails) => (
    <PickerRow
      label={label}
      value={String(details[field] ?? '')}
      isPreset
      options={NUMBERS}
      onChange={value => change(field, value)}
    />
  );
  const characterRow = (field: keyof RuleDetails) => (
    <TextRow
      label={t(`${texts}.TheChar`)}
      placeholder={t(`${texts}.TheChar`)}
      returnKeyType="next"
      value={details[field] ?? ''}
      onChangeText={text => change(field, text)}
    />
  );

  const start = startField(draft);
  const end = endField(draft);
  return (
    <>
      <Card style={{ paddingHorizontal: 14 }}>
        {isByTrack && (
          <PickerRow
            label={t('screens.network.swipeCardRule.readTrack')}
            value={track}
            isPreset
            options={[1, 2, 3].map(value => ({ label: String(value), value }))}
            onChange={chosen => onChange({ track: chosen ?? track })}
          />
        )}
        <PickerRow
          label={t(`${texts}.StartFrom`)}
          value={startType}
          isPreset
          options={[
            { label: t(`${texts}.ByPosition`), value: RuleStartType.ByPosition as number },
            { label: t(`${texts}.FromCertainChar`), value: RuleStartType.ByChar },
            { label: t(`${texts}.AnySpecialChar`), value: RuleStartType.AnySpecialChar },
          ]}
          onChange={type => onChange({ startType: type ?? startType })}
        />
        {start &&
          (startType === RuleStartType.ByPosition ? numberRow(t(`${texts}.Start`), start) : characterRow(start))}
      </Card>
      <Card style={{ paddingHorizontal: 14 }}>
        <PickerRow
          label={t(`${texts}.EndOn`)}
          value={endType}
          isPreset
          options={[
            { label: t(`${texts}.ByLength`), value: RuleEndType.ByLength as number },
            { label: t(`${texts}.EndOnCertainChar`), value: RuleEndType.ByChar },
            { label: t(`${texts}.AnySpecialChar`), value: RuleEndType.AnySpecialChar },
          ]}
          onChange={type => onChange({ endType: type ?? endType })}
        />
        {end && (endType === RuleEndType.ByLength ? numberRow(t(`${texts}.Length`), end) : characterRow(end))}
      </Card>
    </>
  );
}
