import { Image as Picture } from 'expo-image';
import type { StyleProp, ViewStyle } from 'react-native';
import { loadableUrl } from '@/platform/loadableUrl';

export interface ImageProps {
  /** The address of a picture, or a picture that comes with the app. */
  source?: string | { uri: string } | number | null;
  contentFit?: 'cover' | 'contain';
  /** How long the picture fades in, in milliseconds. */
  transition?: number;
  /** Phones only: identifies a picture whose address may change. The old one stays until the new one has loaded. */
  recyclingKey?: string;
  accessibilityLabel?: string;
  onLoad?: () => void;
  onError?: () => void;
  style?: StyleProp<ViewStyle>;
}

export const Image = ({ source, style, ...props }: ImageProps) => (
  <Picture
    // Otherwise a list row that is used again would first show the picture of its previous entry.
    recyclingKey={typeof source === 'string' ? source : undefined}
    {...props}
    source={typeof source === 'string' ? loadableUrl(source) : source}
    style={style as object}
  />
);
