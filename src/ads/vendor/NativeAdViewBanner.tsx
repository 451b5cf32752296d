import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button, Icon, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { AdPicture, loadNativeAd, type NativeAd } from './vendorViews';

const WIDEST = 340;
const HEIGHT = 200;

/** As large as fits into 340 by 200. */
const mediaSize = (ratio = 16 / 9) =>
  ratio * HEIGHT > WIDEST ? { width: WIDEST, aspectRatio: ratio } : { height: HEIGHT, aspectRatio: ratio };

/** An ad whose texts and buttons the app shows with its own components. */
export function NativeAdViewBanner({ adUnitId }: { adUnitId: string }) {
  const [ad, setAd] = useState<NativeAd>();
  useEffect(() => loadNativeAd(adUnitId, setAd), [adUnitId]);
  if (!ad) return null;
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <View style={styles.icon}>
          <AdPicture />
        </View>
        <View style={{ flex: 1 }}>
          <Text strong numberOfLines={1}>
            {ad.title}
          </Text>
          <Text note numberOfLines={1}>
            {ad.advertiser}
          </Text>
          <View style={{ flexDirection: 'row' }}>
            {Array.from({ length: ad.starRating }, (_, star) => (
              <Icon key={star} name="star" style={{ fontSize: 12, color: AppColors.badgeWarning }} />
            ))}
          </View>
        </View>
        <Icon name="information-circle-outline" style={{ fontSize: 20 }} muted />
      </View>
      <Text center numberOfLines={2}>
        {ad.body}
      </Text>
      <View style={[styles.media, mediaSize(ad.mediaContentAspectRatio)]}>
        <AdPicture iconSize={56} />
      </View>
      <Button full info>
        {ad.callToAction.toUpperCase()}
      </Button>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { width: '100%', gap: 10, padding: 10, backgroundColor: '#fff' },
  head: { flexDirection: 'row', gap: 10 },
  icon: { width: 48, height: 48 },
  media: { maxWidth: '100%', alignSelf: 'center' },
});
