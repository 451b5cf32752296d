import { PRIMARY_COLOR } from '@/core/AppValues';
import { Circle, Svg, Text } from '@/platform/svg';
import { AppFonts } from '@/ui/styles';

export interface CircleProgressProps {
  radius?: number;
  borderWidth?: number;
  backFillColor?: string;
  backColor?: string;
  frontColor?: string;
  /** The share of the ring that the arc covers, from 0 to 1. */
  percentage?: number;
  /** Where the arc starts, in degrees; -90 is the top. */
  rotate?: number;
  title?: string;
  subTitle?: string;
  titleFontSize?: number;
  bottomTitle?: string;
  bottomTitleFrontColor?: string;
}

/** A ring with a colored arc, and up to three lines of text in its middle. */
export function CircleProgress({
  radius = 50,
  borderWidth = 10,
  backFillColor = 'none',
  backColor = '#c8e0fa',
  frontColor = PRIMARY_COLOR,
  percentage = 0,
  rotate = -90,
  title,
  subTitle,
  titleFontSize = 20,
  bottomTitle,
  bottomTitleFrontColor = '#EAEAEA',
}: CircleProgressProps) {
  const ring = { cx: radius, cy: radius, r: radius - borderWidth / 2, strokeWidth: borderWidth };
  const length = 2 * Math.PI * ring.r;
  const text = { x: radius, textAnchor: 'middle', fontFamily: AppFonts.base.family } as const;
  const titleY = radius + titleFontSize - (bottomTitle || subTitle ? 10 : 5);
  return (
    <Svg width={2 * radius} height={2 * radius}>
      <Circle {...ring} fill={backFillColor} stroke={backColor} />
      {percentage > 0 && (
        <Circle
          {...ring}
          fill="none"
          stroke={frontColor}
          strokeDasharray={[length, length]}
          strokeDashoffset={(1 - percentage) * length}
          transform={`rotate(${rotate} ${radius} ${radius})`}
        />
      )}
      {title && subTitle && (
        <Text {...text} y={radius - 10} fontSize={10} fontWeight="bold" fill="#000">
          {subTitle}
        </Text>
      )}
      {title && (
        <Text {...text} y={titleY} fontSize={titleFontSize} fontWeight="bold" fill={frontColor}>
          {title}
        </Text>
      )}
      {title && bottomTitle && (
        <Text
          {...text}
          y={subTitle ? radius - 30 : radius + 13}
          fontSize={subTitle ? 10 : 8}
          fill={bottomTitleFrontColor}
        >
          {bottomTitle}
        </Text>
      )}
    </Svg>
  );
}
