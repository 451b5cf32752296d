import type { ComponentProps } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Text } from '@/ui/kit';

interface SidedNameProps extends Omit<ComponentProps<typeof Text>, 'children' | 'style'> {
  name: string;
  /** "(H)" for the home team, "(A)" for its guest. Left out if the game has no sides. */
  side?: string;
  style?: StyleProp<ViewStyle>;
}

/**
 * A team's name with its side in a game. Only the name is cut or wrapped. If centred, the side may be below the name.
 */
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
