import { StyleSheet, View } from 'react-native';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, Text } from '@/ui/kit';
import { asReportTime } from '../offlineProblemReport';
import { JsonPanel } from './JsonPanel';
import type { ReportedTask } from './queues';
import { ReportFact } from './ReportFact';

const SHORT_GAME_TYPES: Record<string, string> = { 0: '/Regular', 1: '/Playoff' };

interface TaskRowProps {
  task: ReportedTask;
  index: number;
  /** This call is being sent. */
  isReplaying: boolean;
  canReplay: boolean;
  onReplay: () => void;
  onDelete: () => void;
}

/** A pending call of the member's device. */
export function TaskRow({ task, index, isReplaying, canReplay, onReplay, onDelete }: TaskRowProps) {
  const { apiMethod, apiUrl, jsonData } = task.data?.replayData ?? {};
  const entity = `${task.gameId || task.key || ''}${SHORT_GAME_TYPES[`${task.gameType}`] ?? ''}`;
  return (
    <View style={styles.task}>
      <View style={styles.line}>
        <Text strong>{`Task ${index}`}</Text>
        <Text note>{`Added Time:${asReportTime(task.addedTime)}`}</Text>
      </View>
      <View style={styles.line}>
        <View style={styles.facts}>
          <ReportFact label="Api Method" value={apiMethod} />
          <ReportFact oneLine label="Entity Id/Type" value={entity} />
          <ReportFact label="Retry Count" value={task.retryCount ?? 0} />
        </View>
        <View style={{ width: 92, gap: 8 }}>
          <LoadingButton small full primary isLoading={isReplaying} disabled={!canReplay} onPress={onReplay}>
            Replay
          </LoadingButton>
          <Button small full danger onPress={onDelete}>
            Delete
          </Button>
        </View>
      </View>
      <ReportFact label="URL" value={apiUrl} />
      <JsonPanel title="REQUEST JSON" value={jsonData} />
    </View>
  );
}

const styles = StyleSheet.create({
  task: { gap: 8, paddingVertical: 12, borderTopWidth: StyleSheet.hairlineWidth, borderColor: '#c8cdd2' },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 10 },
  facts: { flex: 1, gap: 8 },
});
