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
  /** The height on a phone. On a wider page the picture grows in proportion. */
  pictureHeight?: number;
  /** Shown beside the pin. */
  children: ReactNode;
}

/** A place, with its picture if there is one. A tap opens the place in the device's map app. */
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
