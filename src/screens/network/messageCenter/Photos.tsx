import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Icon, Image, Pressable, Spinner, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { PostedPhoto } from './message';
import { RemoveButton } from './RemoveButton';

interface PhotosProps {
  photos: PostedPhoto[];
  areChanging?: boolean;
  onAdd: () => void;
  onRemove: (photo: PostedPhoto) => void;
}

/** The images below the message's text. */
export function Photos({ photos, areChanging, onAdd, onRemove }: PhotosProps) {
  const navigation = useContext(NavigationContext);
  const areUploaded = photos.some(({ serverPath }) => serverPath);
  // On iOS, a swipe back would close the page without the question about uploaded images.
  useEffect(() => navigation?.setOptions({ gestureEnabled: !areUploaded }), [navigation, areUploaded]);
  return (
    <>
      <Pressable onPress={onAdd} style={styles.add}>
        <Text muted style={{ flex: 1 }}>
          {t('screens.network.messageCenter.UploadImage')}
        </Text>
        {areChanging ? <Spinner /> : <Icon name="camera" style={{ color: AppColors.brand.primary }} />}
      </Pressable>
      <View style={styles.grid}>
        {photos.map(photo => (
          <View key={photo.path} style={styles.cell}>
            <Image source={photo.path} style={styles.photo} />
            <RemoveButton onPress={() => onRemove(photo)} />
          </View>
        ))}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  add: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 8 },
  cell: { width: '33.3%', flexDirection: 'row', alignItems: 'center' },
  photo: { width: 64, height: 64, borderRadius: 4 },
});
