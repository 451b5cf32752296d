import { Image } from 'expo-image';
import { View } from 'react-native';
import { shallowEqual, useSelector } from 'react-redux';
import { AppConfig } from '@/core/AppConfig';
import { NavigationService } from '@/core/navigation/NavigationService';
import { openLinkedPage } from '@/core/navigation/openLinkedPage';
import { Routes } from '@/core/navigation/Routes';
import type { AppState } from '@/core/store/StoreManager';
import { t } from '@/i18n';
import { Pressed, Text } from '@/ui/kit';

export interface AdsUnitProps {
  position?: 'Bottom' | 'Content' | 'Native';
  /** "Index" is the slot above all screens. */
  screenLevel?: 'Inner' | 'Index';
  /** The page that the slot stands on, for ad targeting. */
  contentUrl?: string;
}

/**
 * A place for a banner. No ad vendor is part of this build: what remains is the foot of a page, with the way to the
 * app without ads and the school's own banner.
 */
export const AdsUnit = ({ position = 'Bottom' }: AdsUnitProps) => (position === 'Bottom' ? <FootOfPage /> : null);

const DEFAULT_FEE = 3;

function FootOfPage() {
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
        <Pressed
          role="link"
          onPress={() => NavigationService.navigateToPage(Routes.app.me.becomeHero, { directSemesterFee: true })}
          style={{ padding: 10 }}
        >
          <Text note center>
            {t('components.app.adsUnit.hateAdsLink', { adFreeSemesterFee: fee ?? DEFAULT_FEE })}
          </Text>
        </Pressed>
      )}
      {banner?.url ? (
        <Pressed
          aria-label={banner.title || t('components.app.adsUnit.bannerTitle')}
          onPress={() => openLinkedPage({ ...banner, title: banner.title || t('components.app.adsUnit.bannerTitle') })}
        >
          <Image source={banner.image} contentFit="cover" style={{ width: '100%', height: 50 }} />
        </Pressed>
      ) : null}
    </View>
  );
}
