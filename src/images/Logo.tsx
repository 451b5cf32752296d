import { Circle, Path, Svg } from '@/platform/svg';

interface LogoProps {
  size?: number;
  /** One color for the whole logo. Without it, the logo has its own two colors. */
  color?: string;
}

/** The app's logo: an open ring, and a ball that has left it. */
export function Logo({ size = 64, color }: LogoProps) {
  return (
    <Svg width={size} height={size} viewBox="0 0 64 64" aria-label="Quelvaris">
      <Path
        d="M49 42.5A21 21 0 1 1 51 24"
        fill="none"
        stroke={color ?? '#19589b'}
        strokeWidth={8}
        strokeLinecap="round"
      />
      <Path d="M38 38 48 48" stroke={color ?? '#19589b'} strokeWidth={8} strokeLinecap="round" />
      <Circle cx={54} cy={54} r={6} fill={color ?? '#eea236'} />
    </Svg>
  );
}
