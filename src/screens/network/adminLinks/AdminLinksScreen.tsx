import { Routes } from '@/core/navigation/Routes';
import { connectScreen } from '@/core/screens/connectScreen';
import { t } from '@/i18n';
import { type LinksVm, linksSlice } from '../links/actions';
import { LinksPage, linksWith } from '../links/LinksPage';

const { app } = Routes;
const { network } = app.main;
const slice = linksSlice('adminLinks');
const link = linksWith('screens.network.adminLinks');

/** Links to the pages on which a school's administrators work. */
class AdminLinks extends LinksPage {
  readonly routeName = network.adminLinks;
  protected readonly title = t('screens.network.adminLinks.AdminLinks');

  protected linksOf({ network: { id: networkId }, enableSwipeCard }: LinksVm) {
    const checkIn = [
      link('CheckIn', 'search', network.searchCheckIn, { networkId }),
      link('CardSwipeCheckIn', 'card', network.swipeCardCheckIn, { networkId }),
      link('scanCheckIn', 'scan-sharp', network.checkInByMemberId, { networkId }),
      link('SwipeCardRule', 'settings', network.swipeCardRule, { networkId }),
      link('ScanCodeRule', 'settings', network.scanCodeRule, { networkId }),
    ];
    return [
      link('Schedule', 'calendar', app.intramural.self, { networkId, selectedTab: 'schedule' }),
      link('MessageCenter', 'chatbubbles-sharp', network.messageCenter, { networkId }),
      ...(enableSwipeCard ? checkIn : []),
      link('OfflineData', 'cloud-download', app.offlineManageHome),
    ];
  }
}

export const AdminLinksScreen = connectScreen(slice, AdminLinks);
