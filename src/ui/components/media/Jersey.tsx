import { StyleSheet, View } from 'react-native';
import { readableTextColor } from '@/core/utils/colors';
import { Icon, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';

interface JerseyProps {
  number: number | string;
  size?: number;
}

/** A player's number on a shirt. */
export function Jersey({ number, size = 36 }: JerseyProps) {
  const { primary, primaryLight } = AppColors.brand;
  // A white number is hard to read on the lighter shade of a bright color.
  const color = readableTextColor(primaryLight) === AppColors.textWhite ? primary : primaryLight;
  const fontSize = size * (`${number}`.length > 2 ? 0.32 : 0.44);
  return (
    <View style={[styles.jersey, { width: size }]}>
      <Icon name="shirt" style={{ fontSize: size, color }} />
      <Text strong style={[styles.number, { fontSize, color: readableTextColor(color) }]}>
        {number}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  jersey: { alignItems: 'center', justifyContent: 'center' },
  number: { position: 'absolute' },
});
