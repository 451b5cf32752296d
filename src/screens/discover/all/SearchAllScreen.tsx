import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { connectScreen } from '@/core/screens/connectScreen';
import { t } from '@/i18n';
import { LinkRow } from '@/ui/components/lists/LinkRow';
import { SearchPage } from '../../shared/quickSearch/SearchPage';
import { searchSlice } from '../../shared/quickSearch/searchSlice';
import { ITEM_TYPE, type QuickSearchItem } from '../../shared/quickSearch/service';

const { app } = Routes;
const TEXTS = 'screens.discover.searchall';
const searchAll = searchSlice('all', {});

const KINDS = {
  [ITEM_TYPE.MEMBER]: { name: 'member', route: app.main.player },
  [ITEM_TYPE.SPORT]: { name: 'sport', route: app.sport },
  [ITEM_TYPE.LEAGUE]: { name: 'league', route: app.league },
} as const;
const TEAM = { name: 'team', route: app.team } as const;

/** Finds members, teams, sports and leagues at once. */
class SearchAll extends SearchPage {
  readonly routeName = app.discover.searchAll;
  protected readonly placeholder = t(`${TEXTS}.searchall`);
  protected readonly cancelText = t(`${TEXTS}.Cancel`);

  protected renderRow({ type, key, value, image = null }: QuickSearchItem) {
    if (type === ITEM_TYPE.HIDDEN) return null;
    const { name, route } = KINDS[type as keyof typeof KINDS] ?? TEAM;
    const isMember = type === ITEM_TYPE.MEMBER;
    const open = () =>
      NavigationService.navigateToPage(route, isMember ? { memberId: key, memberName: value } : { id: key });
    return <LinkRow text={value} note={t(`${TEXTS}.${name}`)} picture={image} onPress={open} />;
  }
}

export const SearchAllScreen = connectScreen(searchAll, SearchAll);
