import { t } from '@/i18n';
import { SwitchRow } from '@/ui/components/inputs/SwitchRow';
import { Card } from '@/ui/kit';
import { Choice } from '../schoolForm/Choice';
import type { CheckInSettings, CheckInTexts } from './records';

interface SettingRowsProps {
  texts: CheckInTexts;
  settings: CheckInSettings;
  onChange: (change: Partial<CheckInSettings>) => void;
}

/** How far the desk goes by itself for whoever is not on the list. */
export const SettingRows = ({ texts, settings, onChange }: SettingRowsProps) => (
  <Card style={{ margin: 12, paddingHorizontal: 14 }}>
    <SwitchRow
      label={t(`${texts}.AutomaticallyAddEligibleParticipants`)}
      value={settings.isAutomaticallyAddEligibleParticipants}
      onChange={isOn => onChange({ isAutomaticallyAddEligibleParticipants: isOn })}
    />
    {settings.isAutomaticallyAddEligibleParticipants && (
      <SwitchRow
        label={t(`${texts}.AutomaticallyCreateAccounts`)}
        value={settings.isAutomaticallyCreateAccounts}
        onChange={isOn => onChange({ isAutomaticallyCreateAccounts: isOn })}
      />
    )}
    <Choice
      label={t(`${texts}.RequireWaiverWhenAdding`)}
      value={settings.isRequireWaiverWhenAdding}
      isPreset
      options={[
        { label: t(`${texts}.No`), value: false },
        { label: t(`${texts}.Yes`), value: true },
      ]}
      onChange={isRequired => onChange({ isRequireWaiverWhenAdding: isRequired ?? true })}
    />
  </Card>
);
