/*
 * Builds the illustration on a canvas of 220 by 110. Later shapes cover earlier ones, so the
 * orange star has to follow the phone.
 */
import { Circle, Path, Rect, Svg } from '@/platform/svg';

/**
 * A star around the origin, so translate sets its middle. At translate(56 58) scale(.8), its tip
 * lies 13 × 0.8 = 10.4 above 58, at 47.6.
 */
const STAR = 'M0-13l4 8.4 9.2 1.2-6.8 6.4 1.8 9.2L0 7.7l-8.2 4.5 1.8-9.2-6.8-6.4L-4-4.6z';

/** A phone with stars. Shown above the question of how good the app is. */
export const RatingPicture = ({ width = 220 }: { width?: number }) => (
  <Svg width={width} height={width * 0.5} viewBox="0 0 220 110" aria-hidden>
    <Rect x={10} y={8} width={200} height={94} rx={16} fill="#e8f0f8" />
    <Rect x={86} y={18} width={48} height={76} rx={8} fill="#fff" stroke="#8fb1d3" strokeWidth={3} />
    <Path d="M104 86h12" stroke="#8fb1d3" strokeWidth={3} strokeLinecap="round" />
    <Path d={STAR} fill="#eea236" transform="translate(110 50)" />
    <Path d={STAR} fill="#19589b" transform="translate(56 58) scale(.8)" />
    <Path d={STAR} fill="#19589b" transform="translate(164 58) scale(.8)" />
    <Circle cx={36} cy={34} r={4} fill="#8fb1d3" />
    <Circle cx={184} cy={32} r={4} fill="#8fb1d3" />
    <Path d="M70 28l-5-6M150 28l5-6" stroke="#eea236" strokeWidth={3} strokeLinecap="round" />
  </Svg>
);
