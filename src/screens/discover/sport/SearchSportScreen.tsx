import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { connectScreen } from '@/core/screens/connectScreen';
import { t } from '@/i18n';
import { LinkRow } from '@/ui/components/lists/LinkRow';
import { SearchPage } from '../../shared/quickSearch/SearchPage';
import { searchSlice } from '../../shared/quickSearch/searchSlice';
import { ITEM_TYPE, type QuickSearchItem } from '../../shared/quickSearch/service';

const { app } = Routes;
const TEXTS = 'screens.discover.searchsport';
const searchSport = searchSlice('sport', {});

/** Finds sports and leagues. */
class SearchSport extends SearchPage {
  readonly routeName = app.discover.searchSport;
  protected readonly placeholder = t(`${TEXTS}.searchsport`);
  protected readonly cancelText = t(`${TEXTS}.Cancel`);

  protected renderRow({ type, key, value, image = null }: QuickSearchItem) {
    if (type !== ITEM_TYPE.SPORT && type !== ITEM_TYPE.LEAGUE) return null;
    const isSport = type === ITEM_TYPE.SPORT;
    const open = () => NavigationService.navigateToPage(isSport ? app.sport : app.league, { id: key });
    return (
      <LinkRow text={value} note={t(isSport ? `${TEXTS}.sport` : `${TEXTS}.league`)} picture={image} onPress={open} />
    );
  }
}

export const SearchSportScreen = connectScreen(searchSport, SearchSport);
