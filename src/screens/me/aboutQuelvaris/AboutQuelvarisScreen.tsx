import { View } from 'react-native';
import { AdsUnit } from '@/ads/AdsUnit';
import { AppConfig } from '@/core/AppConfig';
import { NavigationService } from '@/core/navigation/NavigationService';
import { t } from '@/i18n';
import { Logo } from '@/images/Logo';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { Text } from '@/ui/kit';

const TEXTS = 'screens.me.aboutQuelvaris';

/** Shows the app's name and version. */
export function AboutQuelvarisScreen() {
  const { APP_NAME: appName, APP_CLIENT_VERSION, APP_CLIENT_BUILD } = AppConfig;
  const isProduction =
    AppConfig.APP_SERVICE_BASE === AppConfig.PRODUCTION_SERVICE_BASE &&
    AppConfig.SITE_BASE === AppConfig.PRODUCTION_SITE_BASE;
  const name = t(`${TEXTS}.QuelvarisApp`, { appName });
  return (
    <ScreenFrame title={t(`${TEXTS}.aboutQuelvaris`)} onBack={NavigationService.goBack} footer={<AdsUnit />}>
      <View style={{ flex: 1, alignItems: 'center', gap: 8, padding: 20 }}>
        <Logo size={88} />
        <Text center>{isProduction ? name : `${name} (${t(`${TEXTS}.testing`)})`}</Text>
        <Text xs>{`${t(`${TEXTS}.version`)}: ${APP_CLIENT_VERSION} (${APP_CLIENT_BUILD})`}</Text>
        <View style={{ flex: 1 }} />
        <Text note center>
          {t(`${TEXTS}.copyRight`, { appName })}
        </Text>
      </View>
    </ScreenFrame>
  );
}
