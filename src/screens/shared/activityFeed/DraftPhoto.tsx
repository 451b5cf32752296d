import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Icon, Image, Pressable, Spinner } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { PostActivityPhoto } from './records';

interface DraftPhotoProps {
  photo: PostActivityPhoto;
  disabled?: boolean;
  onRemove: () => void;
}

/** A photo of the post that the user is writing. It can be removed when it is uploaded. */
export const DraftPhoto = ({ photo: { id, serverPath, path, tempSrc }, disabled, onRemove }: DraftPhotoProps) => (
  <View style={styles.photo}>
    <Image source={path ?? tempSrc} recyclingKey={`${id}`} contentFit="cover" style={styles.picture} />
    {serverPath ? (
      <Pressable
        onPress={onRemove}
        disabled={disabled}
        hitSlop={8}
        aria-label={t('screens.components.activityFeed.delete')}
        style={styles.remove}
      >
        <Icon name="close" white style={{ fontSize: 16 }} />
      </Pressable>
    ) : (
      <View style={[styles.picture, styles.busy]}>
        <Spinner color="#fff" />
      </View>
    )}
  </View>
);

const styles = StyleSheet.create({
  photo: { width: 72, height: 72 },
  picture: { ...StyleSheet.absoluteFill, borderRadius: 6 },
  busy: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0,0,0,.5)' },
  remove: {
    position: 'absolute',
    top: -8,
    right: -8,
    width: 24,
    height: 24,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: AppColors.bgGreyDark,
  },
});
