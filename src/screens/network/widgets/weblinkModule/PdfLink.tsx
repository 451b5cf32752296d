import { t } from '@/i18n';
import { openExternal } from '@/platform/openExternal';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { Button } from '@/ui/kit';

/** The way to a document that can't be shown inside the page. */
export const PdfLink = ({ url }: { url: string }) => (
  <EmptyState text={url}>
    <Button primary onPress={() => openExternal(url)}>
      {t('screens.network.widgets.weblinkmodule.default.OpenInBrowser')}
    </Button>
  </EmptyState>
);
