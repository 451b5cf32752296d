import { t } from '@/i18n';
import { openExternal } from '@/platform/openExternal';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { Button } from '@/ui/kit';

/** Shown instead of a document that the app can't show itself. The button opens it outside the app. */
export const PdfLink = ({ url }: { url: string }) => (
  <EmptyState text={url}>
    <Button primary onPress={() => openExternal(url)}>
      {t('screens.network.widgets.weblinkmodule.default.OpenInBrowser')}
    </Button>
  </EmptyState>
);
