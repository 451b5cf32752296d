import { type ImageProps, Image as Picture } from 'expo-image';
import { pictureAddress } from '@/platform/pictureAddress';

/** A picture from the server, or any other. */
export const Image = ({ source, ...props }: ImageProps) => (
  <Picture {...props} source={typeof source === 'string' ? pictureAddress(source) : source} />
);
