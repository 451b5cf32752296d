import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { LinkRow } from '@/ui/components/lists/LinkRow';
import { widgetPage } from '../../widgetPage';
import type { AnnouncementsView } from './records';

const { announcements } = Routes.app.main.network.widgets;

export const AnnouncementsScreen = widgetPage<AnnouncementsView>({
  routeName: announcements.self,
  reducerKey: 'screens.network.widgets.announcements.default',
  path: '/v3/views/mobile/network/widgets/announcements/home',
  field: 'announcementsHomeVm',
  title: () => t('screens.network.widgets.announcements.default.announcements'),
  emptyText: 'screens.network.widgets.announcements.default.noAnnouncements',
  render: ({ announcementsList }) =>
    !!announcementsList?.length &&
    announcementsList.map(annVO => (
      <LinkRow
        key={annVO.id}
        text={annVO.annTitle}
        note={annVO.dateStr}
        picture={annVO.posterImage ?? null}
        onPress={() => NavigationService.navigateToPage(announcements.detail, { annVO })}
      />
    )),
});
