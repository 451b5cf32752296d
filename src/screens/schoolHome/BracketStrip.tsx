import { StyleSheet } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { Pressed, Text } from '@/ui/kit';

export const STRIP_HEIGHT = 35;

interface BracketStripProps {
  networkId: string;
  text: string;
  height?: number;
}

/** The banner of the school's bracket challenge, which it leads to. */
export const BracketStrip = ({ networkId, text, height = STRIP_HEIGHT }: BracketStripProps) => (
  <Pressed
    onPress={() => NavigationService.navigateToPage(Routes.app.madness.self, { id: networkId })}
    style={[styles.strip, { height }]}
  >
    <Svg style={StyleSheet.absoluteFill} width="100%" height="100%" viewBox="0 0 390 35" aria-hidden>
      <Path
        d="M0 6h40v23H0M40 17.500h34M390 6h-40v23h40M350 17.500h-34"
        fill="none"
        stroke="#fff"
        strokeOpacity={0.45}
        strokeWidth={3}
      />
    </Svg>
    <Text lg white center strong>
      {text}
    </Text>
  </Pressed>
);

const styles = StyleSheet.create({
  strip: { justifyContent: 'center', backgroundColor: '#c2571a' },
});
