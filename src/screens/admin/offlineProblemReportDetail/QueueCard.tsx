import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, Text } from '@/ui/kit';

interface QueueCardProps {
  title: string;
  isReplaying: boolean;
  canReplay: boolean;
  onReplayAll: () => void;
  onDeleteByGame: () => void;
  children: ReactNode;
}

/** The calls of one queue. "Replay All" sends them. "Delete By Game" deletes a game's calls from all queues. */
export const QueueCard = ({ title, isReplaying, canReplay, onReplayAll, onDeleteByGame, children }: QueueCardProps) => (
  <View style={styles.card}>
    <View style={styles.head}>
      <Text strong style={{ flex: 1 }}>
        {title}
      </Text>
      <LoadingButton small primary isLoading={isReplaying} disabled={!canReplay} onPress={onReplayAll}>
        Replay All
      </LoadingButton>
      <Button small danger onPress={onDeleteByGame}>
        Delete By Game
      </Button>
    </View>
    {children}
  </View>
);

const styles = StyleSheet.create({
  card: { padding: 12, borderRadius: 8, backgroundColor: '#fff' },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8, paddingBottom: 12 },
});
