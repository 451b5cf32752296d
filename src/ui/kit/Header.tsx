import { StatusBar, type StyleProp, View, type ViewProps, type ViewStyle } from 'react-native';
import type { Variants } from './theme';
import { Around, useLook } from './useLook';

export interface HeaderProps extends ViewProps, Variants<'header'> {
  androidStatusBarColor?: string;
  backgroundColor?: string;
  style?: StyleProp<ViewStyle>;
}

/** The bar at a page's top; `{...StyleHelper.userHeaderStyle}` dresses it in the school's colour. */
export function Header({ androidStatusBarColor, backgroundColor, children, ...props }: HeaderProps) {
  const { style, surroundings } = useLook('header', props);
  return (
    <Around.Provider value={surroundings}>
      <StatusBar barStyle="light-content" backgroundColor={androidStatusBarColor} />
      <View {...props} style={[style, backgroundColor && { backgroundColor }, props.style]}>
        {children}
      </View>
    </Around.Provider>
  );
}
