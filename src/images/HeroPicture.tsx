import { StyleSheet } from 'react-native';
import { Path, Svg } from '@/platform/svg';

const RAYS = [-60, -36, -12, 12, 36, 60];

/** Rays of light for members who are heroes. The picture fills its parent, whose color stays visible. */
export const HeroPicture = () => (
  <Svg viewBox="0 0 390 340" preserveAspectRatio="xMidYMin slice" style={StyleSheet.absoluteFill} aria-hidden>
    {RAYS.map(angle => (
      <Path key={angle} d="M195 0L155 600H235z" fill="#fff" fillOpacity={0.07} transform={`rotate(${angle} 195 0)`} />
    ))}
  </Svg>
);
