import { StyleSheet, View } from 'react-native';
import { Icon, Pressable, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { GameInfo } from './records';

interface SupportBarProps {
  info: GameInfo;
  onCheer: (isHomeTeam: boolean) => void;
}

/** The home team's share of the cheers, or half if there are none. */
const homeShare = ({ team1Support, team2Support }: Pick<GameInfo, 'team1Support' | 'team2Support'>) =>
  team1Support + team2Support > 0 ? team1Support / (team1Support + team2Support) : 0.5;

/** Shows how many members cheer for each team. A tap on a team adds a cheer. */
export const SupportBar = ({ info, onCheer }: SupportBarProps) => (
  <View style={styles.support}>
    <View style={[styles.bar, { backgroundColor: AppColors.brand.primary }]}>
      <View style={{ width: `${homeShare(info) * 100}%`, backgroundColor: AppColors.brand.secondary }} />
    </View>
    <View style={{ flexDirection: 'row' }}>
      <Cheer count={info.team1Support} team={info.teamHome.name} onPress={() => onCheer(true)} />
      <Cheer count={info.team2Support} team={info.teamAway.name} onPress={() => onCheer(false)} isAway />
    </View>
  </View>
);

interface CheerProps {
  count: number;
  team: string;
  isAway?: boolean;
  onPress: () => void;
}

const Cheer = ({ count, team, isAway, onPress }: CheerProps) => (
  <Pressable
    onPress={onPress}
    hitSlop={{ top: 8, bottom: 6 }}
    aria-label={`${team}: ${count}`}
    style={[styles.cheer, isAway && { flexDirection: 'row-reverse' }]}
  >
    <Icon name="thumbs-up" white xs style={isAway && { transform: [{ scaleX: -1 }] }} />
    <Text white xs>
      {count}
    </Text>
  </Pressable>
);

const styles = StyleSheet.create({
  support: { paddingHorizontal: 10 },
  bar: { flexDirection: 'row', height: 6, borderRadius: 3, overflow: 'hidden' },
  cheer: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6, height: 30 },
});
