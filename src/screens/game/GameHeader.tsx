import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { type TextKey, t } from '@/i18n';
import { Text, Thumbnail } from '@/ui/kit';
import { AppColors, AppStyles } from '@/ui/styles';
import { SidedName } from '../shared/SidedName';
import { GameScore } from './GameScore';
import type { GameInfo, GameTeam } from './records';

const TEXTS = 'screens.game.default';
const STATUSES: (TextKey | undefined)[] = [
  `${TEXTS}.notStart`,
  `${TEXTS}.playing`,
  `${TEXTS}.final`,
  `${TEXTS}.cancelled`,
];

/** The teams, the score and the game's status. `children` is a button below the status. */
export function GameHeader({ info, children }: { info: GameInfo; children?: ReactNode }) {
  const status = STATUSES[info.gameStatus];
  return (
    <View style={styles.columns}>
      <Team team={info.teamHome} side={t(`${TEXTS}.home`)} />
      <View style={styles.middle}>
        <GameScore info={info} size={22} />
        <Text xs style={{ color: AppColors.textWhite75 }}>
          {status && t(status)}
        </Text>
        {children}
      </View>
      <Team team={info.teamAway} side={t(`${TEXTS}.away`)} />
    </View>
  );
}

const Team = ({ team, side }: { team: GameTeam; side: string }) => (
  <View style={styles.team}>
    <Thumbnail source={team.logo} style={AppStyles.mediumAvatarBorder} />
    <TeamName team={team} side={side} />
  </View>
);

const TeamName = ({ team, ...props }: { team: GameTeam; side: string; style?: ViewStyle }) => (
  <SidedName white xs center numberOfLines={2} name={team.name} {...props} />
);

const BUTTON = 44;

/** The teams and the score in one line, for the collapsed header. `buttons` is the number of buttons on the right. */
export const GameLine = ({ info, buttons }: { info: GameInfo; buttons: number }) => (
  <View style={[styles.line, { paddingRight: BUTTON * buttons }]}>
    <TeamName team={info.teamHome} side={t(`${TEXTS}.home`)} style={styles.side} />
    <GameScore info={info} size={16} />
    <TeamName team={info.teamAway} side={t(`${TEXTS}.away`)} style={styles.side} />
  </View>
);

const styles = StyleSheet.create({
  columns: { flexDirection: 'row', alignItems: 'flex-start', paddingHorizontal: 10 },
  team: { flex: 1, alignItems: 'center', gap: 4 },
  middle: { width: 120, alignItems: 'center', gap: 4 },
  line: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8, paddingLeft: BUTTON },
  side: { flex: 1 },
});
