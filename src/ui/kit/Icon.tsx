import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';
import { type IconFamily, useIconFont } from '@/platform/iconFont';
import { ionicons } from '../icons/ionicons';
import type { Variants } from './theme';
import { useThemeStyle } from './useThemeStyle';

export interface IconProps extends Variants<'icon'> {
  name: string;
  family?: IconFamily;
  style?: StyleProp<TextStyle>;
  /** The text for screen readers. Without it they skip the icon. */
  label?: string;
  testID?: string;
}

export function Icon({ name, family = ionicons, label, testID, style, ...variants }: IconProps) {
  const themeStyle = useThemeStyle('icon', variants).style;
  const isDrawn = useIconFont(family);
  return (
    <Text
      // When a font has loaded, phones don't update existing texts. With a new key, this is a new text.
      key={`${isDrawn}`}
      selectable={false}
      allowFontScaling={false}
      testID={testID}
      aria-label={label}
      aria-hidden={!label}
      style={[themeStyle, style, styles.icon, { fontFamily: family.font }, !isDrawn && styles.awaited]}
    >
      {String.fromCodePoint(family.glyphs[name] ?? UNKNOWN)}
    </Text>
  );
}

const UNKNOWN = 63; // a question mark

const styles = StyleSheet.create({
  icon: { fontWeight: 'normal', fontStyle: 'normal' },
  awaited: { opacity: 0 },
});
