import { StyleSheet, View } from 'react-native';
import { PRIMARY_COLOR } from '@/core/AppValues';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { Logo } from '@/images/Logo';
import { SplashPicture } from '@/images/SplashPicture';
import { Button, Icon, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';

const TEXTS = 'screens.offline.offlineHome';

/** The start page for working without a connection. The next page replaces it, so that Back doesn't return here. */
export const OfflineHomeScreen = ({ route }: { route: { key: string } }) => (
  <View style={styles.page}>
    <SplashPicture />
    <View style={{ alignSelf: 'center' }}>
      <Logo size={88} color="#fff" />
      <Icon name="cloud-offline" style={styles.sign} />
    </View>
    <Text lg white center strong style={{ lineHeight: 26 }}>
      {t(`${TEXTS}.noNetwork`)}
    </Text>
    <Text center style={{ color: AppColors.textWhite75 }}>
      {t(`${TEXTS}.clickBelow`)}
    </Text>
    <Button full warning onPress={() => NavigationService.replacePage(route.key, Routes.app.offlineManageHome)}>
      {t(`${TEXTS}.offlineData`)}
    </Button>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center', gap: 20, paddingHorizontal: 60, backgroundColor: PRIMARY_COLOR },
  sign: { position: 'absolute', top: -28, alignSelf: 'center', fontSize: 40, color: AppColors.brand.warning },
});
