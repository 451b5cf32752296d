import { memo, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { memberName } from '@/core/utils';
import type { GameEditScoreVm, GameMember, GameStatItem, Side } from '@/offline/gameRecord';
import { Avatar } from '@/ui/components/media/Avatar';
import { Jersey } from '@/ui/components/media/Jersey';
import { Text, ThemeVariables, Thumbnail } from '@/ui/kit';
import { AppColors, AppSizes, AppStyles } from '@/ui/styles';
import { CountButton } from './CountButton';

const COLUMN_WIDTH = AppSizes.screen.width >= 392 ? 140 : 125;

/** The stat buttons count for this team, or for this player. */
export interface Target {
  side: Side;
  teamMemberId?: GameMember['teamMemberId'];
}

interface TeamColumnProps {
  game: GameEditScoreVm;
  side: Side;
  target?: Target;
  /** Returns the count of a team's statistic, which may be the count of the period only. */
  countOf: (stat: GameStatItem) => number | string;
  /** Undefined if the team itself can't be chosen. */
  onChooseTeam?: () => void;
  onChooseMember?: (member: GameMember) => void;
}

/** A team and its players, each with the two most important statistics. */
export const TeamColumn = memo(({ game, side, target, countOf, onChooseTeam, onChooseMember }: TeamColumnProps) => {
  const isTeam = target?.side === side && target.teamMemberId === undefined;
  return (
    <ScrollView style={styles.column} contentContainerStyle={{ gap: 5 }}>
      <Box side={side} isChosen={isTeam} stats={game[`team${side}Stats`]} countOf={countOf} onPress={onChooseTeam}>
        <Thumbnail source={game[`team${side}Logo`]} style={AppStyles.xsmallAvatarBorder} />
        <Text
          strong
          numberOfLines={1}
          style={[styles.name, side === 1 && styles.right, { color: AppColors.brand.primary }]}
        >
          {game[`team${side}Name`]}
        </Text>
      </Box>
      {game[`team${side}GameMembers`]?.map(member => (
        <Box
          key={member.teamMemberId}
          side={side}
          isChosen={target?.teamMemberId === member.teamMemberId}
          isOff={game.enableMemberPlayedTime && !member.isMemberPlaying}
          stats={member.stats}
          countOf={stat => stat.statValue ?? 0}
          onPress={onChooseMember && (() => onChooseMember(member))}
        >
          {game.useJerseyNumbers ? (
            <Jersey number={member.jerseyNumber || '#'} size={26} />
          ) : (
            <Avatar photo={member.photo} size={24} />
          )}
          <Text numberOfLines={1} style={[styles.name, side === 1 && styles.right]}>
            {memberName(member)}
          </Text>
        </Box>
      ))}
    </ScrollView>
  );
});

interface BoxProps {
  side: Side;
  isChosen: boolean;
  /** The player is not on court. */
  isOff?: boolean;
  stats?: GameStatItem[] | null;
  countOf: (stat: GameStatItem) => number | string;
  onPress?: () => void;
  /** The picture and the name. The picture is at the outer edge of the screen. */
  children: ReactNode;
}

const topOf = (stats?: GameStatItem[] | null) =>
  [...(stats ?? [])].sort((one, other) => (one.statOrder ?? 0) - (other.statOrder ?? 0)).slice(0, 2);

const Box = ({ side, isChosen, isOff, stats, countOf, onPress, children }: BoxProps) => (
  <CountButton
    disabled={!onPress}
    onPress={onPress}
    aria-selected={isChosen}
    style={[styles.box, isOff && styles.off, isChosen && { borderColor: AppColors.brand.warning }]}
  >
    <View style={[styles.line, side === 2 && { flexDirection: 'row-reverse' }]}>{children}</View>
    <View style={styles.stats}>
      {topOf(stats).map(stat => (
        <View key={stat.statId} style={styles.stat}>
          <Text xs muted numberOfLines={1} style={{ flexShrink: 1 }}>
            {stat.statAcronym}
          </Text>
          <Text strong style={{ flexShrink: 0 }}>
            {countOf(stat)}
          </Text>
        </View>
      ))}
    </View>
  </CountButton>
);

const styles = StyleSheet.create({
  column: { width: COLUMN_WIDTH, flexGrow: 0 },
  box: { borderWidth: 2, borderColor: '#fff', borderRadius: 4, backgroundColor: '#fff' },
  off: { borderColor: ThemeVariables.brandGreyLight, backgroundColor: ThemeVariables.brandGreyLight },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 34, paddingHorizontal: 5 },
  name: { flex: 1, fontSize: 13 },
  right: { textAlign: 'right' },
  stats: { flexDirection: 'row', borderTopWidth: 1, borderTopColor: ThemeVariables.listBorderColor },
  stat: {
    flex: 1,
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: 2,
    paddingHorizontal: 3,
    paddingVertical: 5,
  },
});
