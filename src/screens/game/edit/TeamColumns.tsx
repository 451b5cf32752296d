import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { EmptyPicture } from '@/images/EmptyPicture';
import type { GameEditScoreVm, GameMember, Side } from '@/offline/gameRecord';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { Text } from '@/ui/kit';

interface TeamColumnsProps {
  game: GameEditScoreVm;
  noResult: string;
  noMembers: string;
  /** Rendered above a team's members. */
  renderTop?: (side: Side, members: GameMember[]) => ReactNode;
  renderMember: (member: GameMember, side: Side) => ReactNode;
}

/** The players of both teams, side by side. */
export function TeamColumns({ game, noResult, noMembers, renderTop, renderMember }: TeamColumnsProps) {
  const membersOf = (side: Side) => game[`team${side}GameMembers`] ?? [];
  if (!membersOf(1).length && !membersOf(2).length) return <EmptyState picture="people" text={noResult} />;
  return (
    <View style={styles.columns}>
      {([1, 2] as const).map(side => (
        <View key={side} style={styles.column}>
          {renderTop?.(side, membersOf(side))}
          {membersOf(side).map(member => renderMember(member, side))}
          {!membersOf(side).length && (
            <View style={styles.empty}>
              <EmptyPicture name="people" size={110} />
              <Text muted center>
                {noMembers}
              </Text>
            </View>
          )}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  columns: { flexDirection: 'row', gap: 6, padding: 6 },
  column: { flex: 1, gap: 6 },
  empty: { alignItems: 'center', gap: 10, padding: 20 },
});
