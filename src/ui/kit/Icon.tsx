import type { ComponentType } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { useFontReady } from '@/platform/iconFont';
import type { Variants } from './theme';
import { useLook } from './useLook';

type IconFamily = ComponentType<any> & { getFontFamily: () => string };

/** A family's font loads with its first icon. */
const families = {
  Ionicons: (): IconFamily => require('@expo/vector-icons/Ionicons').default,
  FontAwesome: (): IconFamily => require('@expo/vector-icons/FontAwesome').default,
  MaterialIcons: (): IconFamily => require('@expo/vector-icons/MaterialIcons').default,
};

export interface IconProps extends Variants<'icon'> {
  name: string;
  type?: keyof typeof families;
  style?: StyleProp<TextStyle>;
  /** What a screen reader says; without it the icon is decoration. */
  label?: string;
  testID?: string;
}

export function Icon({ name, type = 'Ionicons', label, testID, style, ...variants }: IconProps) {
  const look = useLook('icon', variants).style;
  const { fontSize, color, ...rest } = StyleSheet.flatten([look, style]);
  const Family = families[type]();
  const isDrawn = useFontReady(Family.getFontFamily());
  return (
    <Family
      name={name}
      size={fontSize}
      color={color}
      style={isDrawn ? rest : [rest, { opacity: 0 }]}
      testID={testID}
      allowFontScaling={false}
      accessibilityLabel={label}
      aria-hidden={!label}
    />
  );
}
