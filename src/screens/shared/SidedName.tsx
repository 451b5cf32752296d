import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/kit';

interface SidedNameProps extends Omit<ComponentProps<typeof Text>, 'children' | 'center' | 'rightAlign'> {
  name: string;
  /** Which side of the game the team is, such as "(H)". */
  side: string;
}

/** A team's name with its side in a game: a long name gives way, its side stays. The lines of a name end at the side. */
export const SidedName = ({ name, side, ...text }: SidedNameProps) => (
  <View style={styles.line}>
    <Text {...text} rightAlign style={{ flexShrink: 1 }}>
      {name}
    </Text>
    {side ? (
      <Text {...text} style={{ flexShrink: 0 }}>
        {side}
      </Text>
    ) : null}
  </View>
);

const styles = StyleSheet.create({ line: { flexDirection: 'row', alignItems: 'flex-end', gap: 4, maxWidth: '100%' } });
