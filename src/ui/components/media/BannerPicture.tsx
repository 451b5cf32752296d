import { useId } from 'react';
import { StyleSheet } from 'react-native';
import { Circle, Defs, G, LinearGradient, Path, Rect, Stop, Svg } from '@/platform/svg';
import { AppColors } from '@/ui/styles';

/** The header picture of a page that has none of its own: a pitch in the school's color. */
export function BannerPicture() {
  // Two pages with a banner can be open at once, so each gradient needs its own ID.
  const sky = useId();
  return (
    <Svg
      width="100%"
      height="100%"
      viewBox="0 0 390 180"
      preserveAspectRatio="xMidYMid slice"
      style={StyleSheet.absoluteFill}
      aria-hidden
    >
      <Defs>
        <LinearGradient id={sky} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={AppColors.brand.primary} />
          <Stop offset="1" stopColor={AppColors.brand.primaryLight} />
        </LinearGradient>
      </Defs>
      <Rect width={390} height={180} fill={`url(#${sky})`} />
      <G fill="none" stroke="#fff" strokeOpacity={0.35} strokeWidth={3}>
        <Path d="M-40 180L60 60h270l100 120M195 60v120M20 108h-30l-30 72M370 108h30l30 72" />
        <Circle cx={195} cy={116} r={30} />
      </G>
    </Svg>
  );
}
