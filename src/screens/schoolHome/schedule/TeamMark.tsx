import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Path, Rect } from 'react-native-svg';

const PATTERNS: Record<string, React.ReactNode> = {
  Camouflage: (
    <>
      <Rect width={10} height={32} fill="#6b7a3f" />
      <Path d="M0 3c4-3 6 3 10 1v5c-5 2-6-2-10 1zM0 18c3 2 7-1 10 2v4c-4-1-7 2-10 0z" fill="#3d4a28" />
      <Path d="M0 11c4 1 6 4 10 2v3c-4 1-7-1-10 0zM0 27c4-2 7 1 10-1v4c-4 1-6 2-10 1z" fill="#a89a6a" />
    </>
  ),
  TieDye: (
    <>
      <Rect width={10} height={32} fill="#e0489b" />
      <Circle cx={5} cy={16} r={13} fill="#f9c22e" />
      <Circle cx={5} cy={16} r={9} fill="#3fb6a8" />
      <Circle cx={5} cy={16} r={5} fill="#5a4fcf" />
    </>
  ),
};

/** The bar beside a team: its named pattern, else its colour, else room for one. */
export const TeamMark = ({ color, pattern }: { color?: string; pattern?: string }) => (
  <View style={styles.cell}>
    {pattern ? (
      PATTERNS[pattern] && (
        <Svg width={10} height={32} viewBox="0 0 10 32">
          {PATTERNS[pattern]}
        </Svg>
      )
    ) : color && color !== '--' ? (
      <View style={[styles.bar, { backgroundColor: color }]} />
    ) : null}
  </View>
);

const styles = StyleSheet.create({ cell: { width: 15 }, bar: { width: 10, height: 32 } });
