import { Platform } from 'react-native';
import { WebView } from 'react-native-webview';
import { t } from '@/i18n';
import { openExternal } from '@/platform/openExternal';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { Button } from '@/ui/kit';

/** A document in the system's own viewer; Android has none that shows inside an app. */
export const PdfView = ({ url }: { url: string }) =>
  Platform.OS === 'ios' ? (
    <WebView source={{ uri: url }} style={{ flex: 1 }} />
  ) : (
    <EmptyState text={url}>
      <Button primary onPress={() => openExternal(url)}>
        {t('screens.network.widgets.weblinkmodule.default.OpenInBrowser')}
      </Button>
    </EmptyState>
  );
