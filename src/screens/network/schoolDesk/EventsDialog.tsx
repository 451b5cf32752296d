import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, CheckBox, Pressable, Text, ThemeVariables } from '@/ui/kit';
import type { CheckinEvent, MemberCheckinEvents } from './operations';

/** All desks of the school use these texts. */
const TEXTS = 'screens.network.swipeCardCheckIn';

interface TickRowProps {
  label: string;
  isTicked: boolean;
  onToggle: () => void;
  children: ReactNode;
}

const TickRow = ({ label, isTicked, onToggle, children }: TickRowProps) => (
  <Pressable containsButtons onPress={onToggle} style={styles.row}>
    <CheckBox checked={isTicked} onPress={onToggle} aria-label={label} />
    {children}
  </Pressable>
);

/** Games, sessions and events may have the same ID. */
const keyOf = ({ id, checkInTargetOption }: CheckinEvent) => `${checkInTargetOption} ${id}`;

interface EventsDialogProps {
  member: MemberCheckinEvents;
  isSending?: boolean;
  /** Gets the selected events. The list may be empty. */
  onCheckIn: (events: CheckinEvent[]) => void;
  onClose: () => void;
}

/** Lists a member's events of today. All are selected at first, and the staff can deselect some before the check-in. */
export function EventsDialog({ member, isSending, onCheckIn, onClose }: EventsDialogProps) {
  const events = member.checkinEvents ?? [];
  const [excluded, setExcluded] = useState<string[]>([]);
  const chosen = events.filter(event => !excluded.includes(keyOf(event)));
  const hasAll = chosen.length === events.length;
  const toggle = (key: string) =>
    setExcluded(excluded.includes(key) ? excluded.filter(one => one !== key) : [...excluded, key]);

  return (
    <Dialog visible isSending={isSending} tapOutsideCloseCallBack={onClose}>
      <Dialog.Header showCloseButton={false}>
        <Text strong numberOfLines={2}>
          {member.name}
        </Text>
      </Dialog.Header>
      <ScrollView style={{ flexShrink: 1 }}>
        {events.length === 0 ? (
          <EmptyState text={t(`${TEXTS}.MSGNoGamesOrSessions`, { name: member.name })} />
        ) : (
          <TickRow
            label={t(`${TEXTS}.GamesAndSessions`)}
            isTicked={hasAll}
            onToggle={() => setExcluded(hasAll ? events.map(keyOf) : [])}
          >
            <Text strong style={{ flex: 1 }}>
              {t(`${TEXTS}.GamesAndSessions`)}
            </Text>
          </TickRow>
        )}
        {events.map((event, index) => (
          <TickRow
            key={`${keyOf(event)} ${index}`}
            label={event.subject}
            isTicked={chosen.includes(event)}
            onToggle={() => toggle(keyOf(event))}
          >
            <View style={styles.event}>
              <Text numberOfLines={3}>{event.subject}</Text>
              <Text note numberOfLines={1}>
                {event.startDate}
              </Text>
            </View>
            <View style={styles.place}>
              <Text numberOfLines={1}>{event.facilityName}</Text>
              <Text note numberOfLines={1}>
                {event.surfaceName}
              </Text>
            </View>
          </TickRow>
        ))}
      </ScrollView>
      <Dialog.Footer style={{ paddingTop: 10 }}>
        <Button full light style={{ flex: 1 }} disabled={isSending} onPress={onClose}>
          {t(`${TEXTS}.Cancel`)}
        </Button>
        {events.length > 0 && (
          <LoadingButton full primary style={{ flex: 1 }} isLoading={isSending} onPress={() => onCheckIn(chosen)}>
            {t(`${TEXTS}.CheckIn`)}
          </LoadingButton>
        )}
      </Dialog.Footer>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 48,
    paddingVertical: 8,
    paddingHorizontal: 14,
    borderBottomWidth: 1,
    borderBottomColor: ThemeVariables.listBorderColor,
  },
  event: { flex: 7, gap: 3 },
  place: { flex: 3, gap: 3, alignItems: 'flex-end' },
});
