import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { SwipeButton } from '@/ui/components/inputs/SwipeButton';
import { SwipeRow } from '@/ui/components/inputs/SwipeRow';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { PagedList } from '@/ui/components/lists/PagedList';
import { Badge, ListItem, Text } from '@/ui/kit';
import { PassedTime } from '../PassedTime';
import type { MessageTask } from './actions';
import { dayOrTime } from './dayOrTime';

const TEXTS = 'screens.network.messageHistory';

interface TaskListProps {
  tasks: MessageTask[];
  /** The ID of a task that was not rescheduled, because the chosen time had already passed. */
  lateId?: string;
  isLoading?: boolean;
  isDeleting?: boolean;
  onRefresh: () => void;
  onReschedule: (task: MessageTask) => void;
  onDelete: (task: MessageTask) => void;
}

const PENDING = 0;
const FAILED = 2;

/** Returns how to show the state of a task, and whether it can still be rescheduled or deleted. */
export function stateOf({ status, progress = -1 }: MessageTask) {
  const isWaiting = status === PENDING && progress === 0;
  const isRunning = status === PENDING && progress > 0;
  return {
    badge: isWaiting ? { sprimary: true } : isRunning ? { success: true } : status === PENDING ? {} : { danger: true },
    progress: isRunning ? progress : undefined,
    canReschedule: isWaiting,
    canDelete: status === PENDING || status === FAILED,
  };
}

/** The scheduled messages. */
export const TaskList = ({
  tasks,
  lateId,
  isLoading,
  isDeleting,
  onRefresh,
  onReschedule,
  onDelete,
}: TaskListProps) => (
  <PagedList
    data={tasks}
    extraData={[isDeleting, lateId]}
    keyExtractor={({ id }) => String(id)}
    renderItem={({ item }) => {
      const { badge, progress, canReschedule, canDelete } = stateOf(item);
      const row = (
        <ListItem style={{ gap: 10 }}>
          <View style={{ flex: 1, gap: 4 }}>
            <Text numberOfLines={1}>{item.subject || t(`${TEXTS}.NoSubject`)}</Text>
            <View style={styles.state}>
              <Badge square {...badge}>
                <Text>{item.statusText}</Text>
              </Badge>
              {progress !== undefined && <Text note>{progress}</Text>}
            </View>
            {item.id === lateId && <PassedTime />}
          </View>
          <Text note>{dayOrTime(item.scheduleDate)}</Text>
        </ListItem>
      );
      if (!canDelete) return row;
      const hidden = (close: () => void) => (
        <>
          {canReschedule && (
            <SwipeButton primary close={close} onPress={() => onReschedule(item)}>
              {t(`${TEXTS}.Reschedule`)}
            </SwipeButton>
          )}
          <SwipeButton danger close={close} isLoading={isDeleting} onPress={() => onDelete(item)}>
            {t(`${TEXTS}.Delete`)}
          </SwipeButton>
        </>
      );
      return (
        <SwipeRow key={item.id} actions={hidden}>
          {row}
        </SwipeRow>
      );
    }}
    ListEmptyComponent={<EmptyState picture="messages" text={t(`${TEXTS}.NoRecordsYet`)} />}
    refreshing={isLoading}
    onRefresh={onRefresh}
  />
);

const styles = StyleSheet.create({
  state: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
