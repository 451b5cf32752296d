import dayjs from 'dayjs';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { showAlert } from '@/core/prompts';
import { t } from '@/i18n';
import { DateDialog } from '@/ui/components/dates/DateDialog';
import { Icon, Pressable, Switch, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { PassedTime } from '../PassedTime';
import { hasPassed, nextQuarter } from '../sendTime';
import type { MessageCenterVm } from './actions';
import { CHANNELS, type Channel, type Message } from './message';

const TEXTS = 'screens.network.messageCenter';

interface SendOptionsProps {
  message: Message;
  vm: MessageCenterVm;
  onChange: (change: Partial<Message>) => void;
}

/** Lets the user choose when to send the message, and by which channels. */
export function SendOptions({ message, vm, onChange }: SendOptionsProps) {
  const [isPicking, setPicking] = useState(false);
  const { isScheduled, sendTime } = message;
  const schedule = (isLater: boolean) =>
    onChange({ isScheduled: isLater, sendTime: hasPassed(sendTime) ? nextQuarter().toISOString() : sendTime });
  const toggle = ({ name, enabledBy }: Channel) => {
    if (name !== 'sendTwitter' || vm[enabledBy]) return onChange({ [name]: !message[name] });
    showAlert('', t(`${TEXTS}.PleaseLinkYourTwitteAccount`), [{ text: t(`${TEXTS}.Close`), style: 'cancel' }]);
  };
  const ifOffered = ({ enabledBy }: Channel, color: string) => (vm[enabledBy] ? color : AppColors.textGreyDark);
  const iconColor = (channel: Channel) =>
    ifOffered(channel, message[channel.name] ? AppColors.twitter : AppColors.textPrimary);
  const markColor = (channel: Channel) =>
    ifOffered(channel, message[channel.name] ? AppColors.brand.primary : AppColors.textSecondary);
  return (
    <>
      <View style={styles.row}>
        <Text muted style={{ flex: 1 }}>
          {t(`${TEXTS}.SendTime`)}
        </Text>
        <Text>{t(isScheduled ? `${TEXTS}.Later` : `${TEXTS}.Now`)}</Text>
        <Switch value={isScheduled} onValueChange={schedule} aria-label={t(`${TEXTS}.Later`)} />
      </View>
      {isScheduled && (
        <Pressable onPress={() => setPicking(true)} style={styles.row}>
          <Text style={{ flex: 1 }}>{dayjs(sendTime).format('MM-DD-YYYY h:mm A')}</Text>
          <Icon name="chevron-forward" xs muted />
        </Pressable>
      )}
      {isScheduled && hasPassed(sendTime) && <PassedTime />}
      <DateDialog
        visible={isPicking}
        value={sendTime}
        minDate={nextQuarter()}
        withTime
        title={t(`${TEXTS}.PickDate`)}
        onConfirm={date => {
          setPicking(false);
          onChange({ sendTime: date.toISOString() });
        }}
        onCancel={() => setPicking(false)}
      />
      <Text muted>{t(`${TEXTS}.SendTo`)}</Text>
      <View style={styles.channels}>
        {CHANNELS.map(channel => (
          <Pressable
            key={channel.name}
            role="checkbox"
            aria-checked={message[channel.name]}
            onPress={() => toggle(channel)}
            style={styles.channel}
          >
            <Icon name={channel.icon} style={{ fontSize: 26, color: iconColor(channel) }} />
            <Text xs numberOfLines={1} style={{ color: ifOffered(channel, AppColors.textPrimary) }}>
              {t(`${TEXTS}.${channel.text}`)}
            </Text>
            <Icon
              name={message[channel.name] ? 'checkmark-circle' : 'ellipse-outline'}
              xxs
              style={[styles.mark, { color: markColor(channel) }]}
            />
          </Pressable>
        ))}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 },
  channels: { flexDirection: 'row' },
  channel: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 4, minHeight: 60 },
  /** Has a background, because it overlaps the icon on a narrow phone. */
  mark: {
    position: 'absolute',
    top: 4,
    right: '22%',
    borderRadius: 7,
    overflow: 'hidden',
    backgroundColor: '#fff',
  },
});
