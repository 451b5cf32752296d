/*
 * Fills a place for an ad and keeps an error in it from breaking the page around it. Places other
 * than the foot of a page go straight to the vendor's ad. The foot reads the session from the
 * store and puts up to two things below each other: the link, and then either the school's banner
 * or the vendor's ad.
 */
import { View } from 'react-native';
import { shallowEqual, useSelector } from 'react-redux';
import { AppConfig } from '@/core/AppConfig';
import { NavigationService } from '@/core/navigation/NavigationService';
import { openLinkedPage } from '@/core/navigation/openLinkedPage';
import { Routes } from '@/core/navigation/Routes';
import type { PromotionalBanner } from '@/core/session/session';
import type { AppState } from '@/core/store/StoreManager';
import { t } from '@/i18n';
import { ErrorBoundary } from '@/ui/components/frame/ErrorBoundary';
import { Image, Pressable, Text } from '@/ui/kit';
import { VendorAd, type VendorAdProps } from './vendor/VendorAd';

/** A place for an ad. At the bottom of a page, also for the school's own banner and a link to remove the ads. */
export const AdsUnit = ({ position = 'Bottom', ...props }: Partial<VendorAdProps>) => (
  <ErrorBoundary>
    {position === 'Bottom' ? <FootOfPage {...props} /> : <VendorAd position={position} {...props} />}
  </ErrorBoundary>
);

/**
 * Used when the session has no fee. A fee of 0 is kept, because `??` replaces only null and
 * undefined.
 */
const DEFAULT_FEE = 3;

/**
 * The selector builds a new object on each call, so `shallowEqual` is needed to avoid a render
 * after every change in the store. The link depends on `showAds`, but the banner doesn't: a member
 * without ads still sees it. A banner without an address counts as none, and the vendor's ad takes
 * its place.
 */
function FootOfPage(props: Partial<VendorAdProps>) {
  const { isConnected, showAds, isAdmin, hideLink, fee, banner } = useSelector(
    ({ session }: AppState) => ({
      isConnected: session.isConnected,
      showAds: session.showAds,
      isAdmin: session.isAdminInAnyNetwork,
      hideLink: session.hideRemoveAdsLink,
      fee: session.adFreeSemesterFee,
      banner: session.promotionalBanner,
    }),
    shallowEqual,
  );
  if (!isConnected) return null;
  const hasLink = showAds && !isAdmin && !hideLink && !AppConfig.IS_APP_UNDER_REVIEW;
  return (
    <View>
      {hasLink && (
        <Pressable
          role="link"
          onPress={() => NavigationService.navigateToPage(Routes.app.me.becomeHero)}
          style={{ padding: 10 }}
        >
          <Text note center>
            {t('components.app.adsUnit.hateAdsLink', { adFreeSemesterFee: fee ?? DEFAULT_FEE })}
          </Text>
        </Pressable>
      )}
      {banner?.url ? <OwnBanner banner={banner} /> : <VendorAd position="Bottom" {...props} />}
    </View>
  );
}

/**
 * An empty title is replaced as well, because of `||`. The same title serves as the label for
 * screen readers and, through `openLinkedPage`, as the title of the opened page.
 */
function OwnBanner({ banner }: { banner: PromotionalBanner }) {
  const title = banner.title || t('components.app.adsUnit.bannerTitle');
  return (
    <Pressable aria-label={title} onPress={() => openLinkedPage({ ...banner, title })}>
      <Image source={banner.image} contentFit="cover" style={{ width: '100%', height: 50 }} />
    </Pressable>
  );
}
