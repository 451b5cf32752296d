import { formatToHtmlString } from '@/core/utils';
import { t } from '@/i18n';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { Card } from '@/ui/kit';

export interface ClubInfo {
  description?: string | null;
}

/** The school's description of its clubs. */
export const ClubInfoView = ({ viewModel }: { viewModel: ClubInfo }) =>
  viewModel.description ? (
    <>
      <ListHeader text={t('screens.club.views.info.Description')} />
      <Card transparent HVpaddingXS>
        <AutoHeightWebView source={{ html: formatToHtmlString(viewModel.description) }} />
      </Card>
    </>
  ) : (
    <EmptyState text={t('screens.club.views.info.NoData')} />
  );
