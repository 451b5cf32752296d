import { Image, type ImageProps } from './Image';
import type { Variants } from './theme';
import { useThemeStyle } from './useThemeStyle';

export interface ThumbnailProps extends ImageProps, Variants<'thumbnail'> {
  source: ImageProps['source'];
}

/** A small picture, round unless it is `square`. Screen readers skip it, because its name is usually beside it. */
export function Thumbnail({ style, ...props }: ThumbnailProps) {
  const themeStyle = useThemeStyle('thumbnail', props).style;
  return <Image contentFit="cover" accessibilityLabel="" {...props} style={[themeStyle, style]} />;
}
