import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { openNativeMapApp } from '@/core/utils';
import { Icon, Image, Pressable } from '@/ui/kit';

const PHONE_WIDTH = 390;

interface MapPlaceProps {
  lat?: number | string | null;
  lon?: number | string | null;
  /** The address of a picture of the place. */
  picture?: string;
  /** On a phone; on a wider page it grows along. */
  pictureHeight?: number;
  /** What stands beside the pin. */
  children: ReactNode;
}

/** Where something is, with its picture; a tap opens the device's map there. */
export const MapPlace = ({ lat, lon, picture, pictureHeight = 160, children }: MapPlaceProps) => (
  <Pressable onPress={() => openNativeMapApp(lat, lon)} style={styles.place}>
    <View style={styles.line}>
      <Icon name="location-outline" muted style={styles.pin} />
      {children}
    </View>
    {picture ? (
      <Image source={picture} contentFit="cover" style={{ aspectRatio: PHONE_WIDTH / pictureHeight }} />
    ) : null}
  </Pressable>
);

const styles = StyleSheet.create({
  place: { backgroundColor: '#fff' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 44, paddingHorizontal: 12 },
  pin: { fontSize: 22, width: 24, textAlign: 'center' },
});
