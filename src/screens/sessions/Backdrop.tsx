import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { AppStyles } from '@/ui/styles';
import { BannerPicture } from '../schoolHome/BannerPicture';

export interface ClassLook {
  classRbgMainColor?: string | null;
  classRbgMaskColor?: string | null;
  /** Empty for a class that has no picture of its own. */
  backgroundImg?: string | null;
  backgroundBanner?: string;
}

/** What stands behind the header of a class and of its sessions. */
export const Backdrop = ({ look }: { look: ClassLook | null }) => (
  <View style={[StyleSheet.absoluteFill, { backgroundColor: look?.classRbgMainColor ?? undefined }]}>
    {look?.backgroundImg ? (
      <Image source={look.backgroundBanner} contentFit="cover" style={StyleSheet.absoluteFill} />
    ) : (
      <BannerPicture />
    )}
    <View style={[AppStyles.overlay, look?.classRbgMaskColor ? { backgroundColor: look.classRbgMaskColor } : null]} />
  </View>
);
