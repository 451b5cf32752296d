import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { connectScreen } from '@/core/screens/connectScreen';
import { t } from '@/i18n';
import { LinkRow } from '@/ui/components/lists/LinkRow';
import { FilteredSearchPage, filterLevels } from '../../shared/quickSearch/FilteredSearchPage';
import { filterOperations, searchSlice } from '../../shared/quickSearch/searchSlice';
import type { QuickSearchItem } from '../../shared/quickSearch/service';

const { app } = Routes;
const TEXTS = 'screens.discover.searchteam';
const searchTeam = searchSlice('team', filterOperations);

class SearchTeam extends FilteredSearchPage {
  readonly routeName = app.discover.searchTeam;
  protected readonly texts = TEXTS;
  protected readonly placeholder = t(`${TEXTS}.searchteam`);
  protected readonly cancelText = t(`${TEXTS}.Cancel`);
  protected readonly levels = filterLevels(TEXTS);

  protected renderRow({ key, value, image = null, description }: QuickSearchItem) {
    const open = () => NavigationService.navigateToPage(app.team, { id: key });
    return <LinkRow text={value} note={description} picture={image} onPress={open} />;
  }
}

export const SearchTeamScreen = connectScreen(searchTeam, SearchTeam);
