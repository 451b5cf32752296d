import { ScrollView, StyleSheet } from 'react-native';
import { t } from '@/i18n';
import type { GameEditScoreVm, GameMember, GameStatItem } from '@/offline/gameRecord';
import { Button, Icon, Text } from '@/ui/kit';
import { StatTiles } from './StatTiles';
import type { Target } from './TeamColumn';

const TEXTS = 'screens.game.liveScoreSheet';

interface CountPanelProps {
  game: GameEditScoreVm;
  target?: Target;
  /** Each tap adds one. If this is false, each tap subtracts one. */
  isAdding: boolean;
  /** Returns the count of a team's statistic, which may be the count of the period only. */
  countOf: (stat: GameStatItem) => number | string;
  onToggleAdding: () => void;
  /** Counts for the team if there is no `member`. */
  onCount: (stat: GameStatItem, member?: GameMember) => void;
  onTakeOffCourt: (member: GameMember) => void;
  onOpenOrder: () => void;
}

/** The column between the teams. Its buttons count for the chosen team or player. */
export function CountPanel({ game, target, isAdding, countOf, ...on }: CountPanelProps) {
  const members = (target && game[`team${target.side}GameMembers`]) ?? [];
  const member = members.find(one => one.teamMemberId === target?.teamMemberId);
  const team = target?.teamMemberId === undefined ? target : undefined;
  return (
    <ScrollView style={styles.panel} contentContainerStyle={{ gap: 6 }}>
      {member && game.enableMemberPlayedTime && game.isSportAdmin && (
        <Button
          full
          warning
          disabled={!member.isMemberPlaying}
          onPress={() => on.onTakeOffCourt(member)}
          style={styles.narrow}
        >
          <Text xs center numberOfLines={2}>
            {t(`${TEXTS}.offCourt`)}
          </Text>
        </Button>
      )}
      {team && (
        <Button full light onPress={on.onOpenOrder} style={styles.narrow}>
          <Text xs center numberOfLines={2}>
            {t(`${TEXTS}.rosterOrder`)}
          </Text>
        </Button>
      )}
      <Button
        full
        success={isAdding}
        danger={!isAdding}
        aria-label={isAdding ? '+1' : '-1'}
        onPress={on.onToggleAdding}
      >
        <Icon name={isAdding ? 'add' : 'remove'} />
      </Button>
      {member && (
        <StatTiles
          stats={member.stats ?? []}
          emptyText={t(`${TEXTS}.noStats`)}
          countOf={stat => stat.statValue ?? 0}
          onPress={stat => on.onCount(stat, member)}
        />
      )}
      {team && (
        <StatTiles
          stats={game[`team${team.side}Stats`] ?? []}
          emptyText={t(`${TEXTS}.noTeamStats`)}
          countOf={countOf}
          onPress={stat => on.onCount(stat)}
        />
      )}
      {!member && !team && (
        <Text muted center style={{ lineHeight: 19 }}>
          {t(`${TEXTS}.pleaseChooseATarget`)}
        </Text>
      )}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  // If the user enlarges the text, the browser makes the page narrower. The teams would then take all the room.
  panel: { flex: 1, minWidth: 50 },
  // A small phone leaves little room between the teams.
  narrow: { paddingHorizontal: 2 },
});
