import { StyleSheet, View } from 'react-native';
import { Path, Svg } from '@/platform/svg';

interface BracketBannerProps {
  /** The women's contest has a color of its own. */
  isWomens?: boolean;
}

/** The background for everything about bracket challenges: the lines of a bracket, at both ends. */
export const BracketBanner = ({ isWomens }: BracketBannerProps) => (
  <View style={[StyleSheet.absoluteFill, { backgroundColor: isWomens ? '#7b3f98' : '#c2571a' }]}>
    <Svg width="100%" height="100%" viewBox="0 0 390 35" aria-hidden>
      <Path
        d="M0 6h40v23H0M40 17.500h34M390 6h-40v23h40M350 17.500h-34"
        fill="none"
        stroke="#fff"
        strokeOpacity={0.1}
        strokeWidth={3}
      />
    </Svg>
  </View>
);
