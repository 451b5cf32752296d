import { Circle, Path, Rect, Svg } from '@/platform/svg';

/** Three players and a ball. Shown above the sign-in prompt and the upgrade prompt. */
export const PromptPicture = ({ width = 220 }: { width?: number }) => (
  <Svg width={width} height={width * 0.5} viewBox="0 0 220 110" aria-hidden>
    <Rect x={10} y={8} width={200} height={94} rx={16} fill="#e8f0f8" />
    <Path d="M30 88h160" stroke="#8fb1d3" strokeWidth={4} strokeLinecap="round" />
    {[62, 110, 158].map((x, index) => (
      <Path
        key={x}
        d={`M${x - 16} 86c1-18 7-25 16-25s15 7 16 25z`}
        fill={index === 1 ? '#19589b' : '#fff'}
        stroke="#8fb1d3"
        strokeWidth={3}
      />
    ))}
    {[62, 110, 158].map(x => (
      <Circle key={x} cx={x} cy={45} r={11} fill="#fff" stroke="#8fb1d3" strokeWidth={3} />
    ))}
    <Circle cx={186} cy={32} r={9} fill="#eea236" />
  </Svg>
);
