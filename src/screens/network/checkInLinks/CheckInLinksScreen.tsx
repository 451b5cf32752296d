import { Routes } from '@/core/navigation/Routes';
import { connectScreen } from '@/core/screens/connectScreen';
import { t } from '@/i18n';
import { type LinksVm, linksSlice } from '../links/actions';
import { LinksPage, linksWith } from '../links/LinksPage';

const { network } = Routes.app.main;
const slice = linksSlice('checkInLinks');
const link = linksWith('screens.network.checkInLinks');

/** Links to the pages on which a school's officials check members in. */
class CheckInLinks extends LinksPage {
  readonly routeName = network.checkInLinks;
  protected readonly title = t('screens.network.checkInLinks.CheckInLinks');

  protected linksOf({ network: { id: networkId }, isOfficialCanEdit, enableSwipeCard }: LinksVm) {
    if (!isOfficialCanEdit || !enableSwipeCard) return [];
    return [
      link('CheckIn', 'card', network.swipeCardCheckIn, { networkId }),
      link('scanCheckIn', 'scan-sharp', network.checkInByMemberId, { networkId }),
      link('SwipeCardRule', 'settings', network.swipeCardRule, { networkId }),
      link('ScanCodeRule', 'settings', network.scanCodeRule, { networkId }),
    ];
  }
}

export const CheckInLinksScreen = connectScreen(slice, CheckInLinks);
