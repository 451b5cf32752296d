import { Path, Rect, Svg } from '@/platform/svg';

/** Shows how to swipe a card through the reader. */
export const CardSwipePicture = ({ width = 200 }: { width?: number }) => (
  <Svg width={width} height={width * 0.7} viewBox="0 0 200 140" aria-hidden>
    <Rect x={48} y={12} width={104} height={68} rx={8} fill="#fff" stroke="#8fb1d3" strokeWidth={4} />
    <Path d="M50 28h100v12H50z" fill="#5b6b7a" />
    <Path d="M62 54h36M62 65h22" stroke="#8fb1d3" strokeWidth={4} strokeLinecap="round" />
    <Rect x={16} y={70} width={168} height={40} rx={10} fill="#19589b" />
    <Path d="M30 70h140" stroke="#0f3c6b" strokeWidth={5} strokeLinecap="round" />
    <Path
      d="M66 126h66M122 117l10 9-10 9"
      fill="none"
      stroke="#eea236"
      strokeWidth={5}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
);
