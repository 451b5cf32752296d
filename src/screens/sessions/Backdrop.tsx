import { StyleSheet, View } from 'react-native';
import { AppConfig } from '@/core/AppConfig';
import { BannerPicture } from '@/ui/components/media/BannerPicture';
import { Image } from '@/ui/kit';
import { AppStyles } from '@/ui/styles';

export interface ClassLook {
  classRbgMainColor?: string | null;
  classRbgMaskColor?: string | null;
  /** The path of the class's own picture on the site. It is empty if the class has none. */
  backgroundImg?: string | null;
  /** The address of the same picture, cut for a header. Not every reply contains it. */
  backgroundBanner?: string;
}

/** The picture behind the header of a class and of its sessions, below a layer of the class's color or of grey. */
export const Backdrop = ({ look, isGrey }: { look: ClassLook | null; isGrey?: boolean }) => (
  <View style={[StyleSheet.absoluteFill, { backgroundColor: look?.classRbgMainColor ?? undefined }]}>
    {look?.backgroundImg ? (
      <Image
        source={look.backgroundBanner ?? AppConfig.SITE_BASE + look.backgroundImg}
        contentFit="cover"
        style={StyleSheet.absoluteFill}
      />
    ) : (
      <BannerPicture />
    )}
    <View
      style={
        isGrey
          ? AppStyles.greyOverlay
          : [AppStyles.overlay, look?.classRbgMaskColor ? { backgroundColor: look.classRbgMaskColor } : null]
      }
    />
  </View>
);
