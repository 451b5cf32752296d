import { StyleSheet, View } from 'react-native';
import { Pressable, Text } from '@/ui/kit';
import { BoxNotes, GameBox } from '../../shared/bracket/GameBox';
import { type Pick, pickOf, slotOf } from './picks';
import type { MadnessBracket, PickedGame } from './records';

interface PickBoxProps {
  vm: MadnessBracket;
  game: PickedGame;
  height: number;
  onPress?: () => void;
}

/** A game, with the member's picks above and below it. */
export function PickBox({ vm, game, height, onPress }: PickBoxProps) {
  const [above, below] = [pickOf(vm, game, 1), pickOf(vm, game, 2)];
  return (
    <View style={{ height, justifyContent: 'center' }}>
      <BoxNotes left={game.vMatchId} />
      <Pressable onPress={onPress} disabled={!onPress}>
        {above && <PickStrip pick={above} style={styles.above} />}
        <GameBox game={game} slots={[slotOf(vm, game, 1), slotOf(vm, game, 2)]} style={above && { borderRadius: 0 }} />
        {below && <PickStrip pick={below} style={styles.below} />}
      </Pressable>
      <BoxNotes />
    </View>
  );
}

const PickStrip = ({ pick: { name, style, color }, style: corners }: { pick: Pick; style: object }) => (
  <View style={[styles.strip, corners]}>
    <View style={[styles.pick, color ? { borderLeftWidth: 2, borderLeftColor: color } : null]}>
      <Text xs numberOfLines={1} style={style}>
        {name}
      </Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  strip: { height: 18, backgroundColor: '#e0e0e0', boxShadow: '0 2px 3px rgba(0,0,0,.1)', overflow: 'hidden' },
  pick: { flex: 1, justifyContent: 'center', paddingLeft: 10 },
  above: { borderTopLeftRadius: 4, borderTopRightRadius: 4 },
  below: { borderBottomLeftRadius: 4, borderBottomRightRadius: 4 },
});
