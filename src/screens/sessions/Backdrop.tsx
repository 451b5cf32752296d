import { StyleSheet, View } from 'react-native';
import { AppConfig } from '@/core/AppConfig';
import { BannerPicture } from '@/ui/components/media/BannerPicture';
import { Image } from '@/ui/kit';
import { AppStyles } from '@/ui/styles';

export interface ClassLook {
  classRbgMainColor?: string | null;
  classRbgMaskColor?: string | null;
  /** The path of the class's own picture on the site; empty where it has none. */
  backgroundImg?: string | null;
  /** The address of that picture, cut for a header; not every view has it. */
  backgroundBanner?: string;
}

/** What stands behind the header of a class and of its sessions, under the class's own colour or under grey. */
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
