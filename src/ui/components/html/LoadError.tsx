import { View } from 'react-native';
import { t } from '@/i18n';
import { openExternal } from '@/platform/openExternal';
import { Button, Text } from '@/ui/kit';

/** Shown if a web page did not load, with a button that opens it in the browser. */
export const LoadError = ({ uri }: { uri?: string }) => (
  <View style={{ paddingBottom: 10, alignItems: 'center' }}>
    <Text center style={{ paddingVertical: 20 }}>
      {t('components.general.autoHeightWebView.OpenLinkErrorNote')}
    </Text>
    <Button small primary onPress={() => openExternal(uri)} style={{ alignSelf: 'center' }}>
      {t('components.general.autoHeightWebView.OpenInBrowser')}
    </Button>
  </View>
);
