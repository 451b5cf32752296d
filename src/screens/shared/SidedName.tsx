import type { ComponentProps } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Text } from '@/ui/kit';

interface SidedNameProps extends Omit<ComponentProps<typeof Text>, 'children' | 'style'> {
  name: string;
  /** Which side of the game the team is, such as "(H)"; some games have none. */
  side?: string;
  style?: StyleProp<ViewStyle>;
}

/** A team's name with its side in a game: a long name gives way, its side stays. In the `center` it may stand under it. */
export const SidedName = ({ name, side, style, ...text }: SidedNameProps) =>
  side ? (
    <View style={[styles.line, text.center && styles.center, style]}>
      <Text {...text} style={styles.name}>
        {name}
      </Text>
      <Text {...text} style={styles.side}>
        {side}
      </Text>
    </View>
  ) : (
    <Text {...text} style={style}>
      {name}
    </Text>
  );

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'flex-end', gap: 4, maxWidth: '100%' },
  center: { flexWrap: 'wrap', justifyContent: 'center', rowGap: 0 },
  name: { flexShrink: 1 },
  side: { flexShrink: 0 },
});
