import { Image as Picture } from 'expo-image';
import type { StyleProp, ViewStyle } from 'react-native';
import { loadableUrl } from '@/platform/loadableUrl';

export interface ImageProps {
  /** The address of a picture, or one of the app's own. */
  source?: string | { uri: string } | number | null;
  contentFit?: 'cover' | 'contain';
  /** The milliseconds in which it appears. */
  transition?: number;
  /** Which picture it is, if its address may change: the old one stays until the new one has come. */
  recyclingKey?: string;
  accessibilityLabel?: string;
  onLoad?: () => void;
  onError?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A picture from the server, or any other. */
export const Image = ({ source, style, ...props }: ImageProps) => (
  <Picture
    // A row of a list that is used again never shows the picture of the one before.
    recyclingKey={typeof source === 'string' ? source : undefined}
    {...props}
    source={typeof source === 'string' ? loadableUrl(source) : source}
    style={style as object}
  />
);
