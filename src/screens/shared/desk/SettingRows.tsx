import { t } from '@/i18n';
import { SwitchRow } from '@/ui/components/inputs/SwitchRow';
import { Picker } from '@/ui/components/picker/Picker';
import { Card, Item, Text } from '@/ui/kit';
import { type CheckInSettings, TEXTS } from './records';

interface SettingRowsProps {
  settings: CheckInSettings;
  onChange: (change: Partial<CheckInSettings>) => void;
}

/** The settings for members who are not on the list: what the desk does for them without asking the staff. */
export const SettingRows = ({ settings, onChange }: SettingRowsProps) => (
  <Card style={{ marginHorizontal: 12, marginVertical: 12, paddingHorizontal: 14 }}>
    <SwitchRow
      label={t(`${TEXTS}.AutomaticallyAddEligibleParticipants`)}
      value={settings.isAutomaticallyAddEligibleParticipants}
      onChange={isOn => onChange({ isAutomaticallyAddEligibleParticipants: isOn })}
    />
    {settings.isAutomaticallyAddEligibleParticipants && (
      <SwitchRow
        label={t(`${TEXTS}.AutomaticallyCreateAccounts`)}
        value={settings.isAutomaticallyCreateAccounts}
        onChange={isOn => onChange({ isAutomaticallyCreateAccounts: isOn })}
      />
    )}
    <Item last>
      <Text style={{ flex: 1 }}>{t(`${TEXTS}.RequireWaiverWhenAdding`)}</Text>
      <Picker
        selectedValue={settings.isRequireWaiverWhenAdding}
        iosHeader={t(`${TEXTS}.RequireWaiverWhenAdding`)}
        style={{ flexGrow: 0, width: 60 }}
        onValueChange={isRequireWaiverWhenAdding => onChange({ isRequireWaiverWhenAdding })}
      >
        <Picker.Item label={t(`${TEXTS}.No`)} value={false} />
        <Picker.Item label={t(`${TEXTS}.Yes`)} value={true} />
      </Picker>
    </Item>
  </Card>
);
