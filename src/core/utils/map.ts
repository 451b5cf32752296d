import { Linking, Platform } from 'react-native';
import { openExternal } from '@/platform/openExternal';

const ZOOM = 10;
type Coordinate = number | string | null | undefined;
const isMissing = (value: Coordinate) => value === null || value === undefined || value === '';

/** Opens the device's map at a place. Browsers have no application for geo links, so they get the web map. */
export async function openNativeMapApp(latitude: Coordinate, longitude: Coordinate): Promise<void> {
  if (isMissing(latitude) || isMissing(longitude)) return;
  const place = [latitude, longitude].map(value => encodeURIComponent(String(value))).join(',');
  if (Platform.OS !== 'android') return void openExternal(`https://maps.apple.com/?sll=${place}&z=${ZOOM}`);
  try {
    await Linking.openURL(`geo:${place}?z=${ZOOM}`);
  } catch {
    // No map application can take the link.
  }
}
