import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { connectScreen } from '@/core/screens/connectScreen';
import { t } from '@/i18n';
import { LinkRow } from '@/ui/components/lists/LinkRow';
import { SearchPage } from '../../shared/quickSearch/SearchPage';
import { searchSlice } from '../../shared/quickSearch/searchSlice';
import { ITEM_TYPE, type QuickSearchItem } from '../../shared/quickSearch/service';

const { app } = Routes;
const TEXTS = 'screens.discover.searchFitness';
const searchFitnessSession = searchSlice('session', {}, { verb: 'searchFitnessSession' });

/** Finds fitness classes and their sessions. */
class SearchFitnessSession extends SearchPage {
  readonly routeName = app.discover.searchFitnessSession;
  protected readonly placeholder = t(`${TEXTS}.searchFitness`);
  protected readonly cancelText = t(`${TEXTS}.cancel`);

  protected renderRow({ type, key, value, image = null, schoolId: networkId = '' }: QuickSearchItem) {
    const row = { text: value, picture: image };
    if (type === ITEM_TYPE.CLASS) {
      const open = () => NavigationService.navigateToPage(app.fitness.class, { networkId, classId: key });
      return <LinkRow {...row} note={t(`${TEXTS}.class`)} onPress={open} />;
    }
    if (type === ITEM_TYPE.SESSION) {
      const open = () => NavigationService.navigateToPage(app.fitness.session, { networkId, sessionId: key });
      return <LinkRow {...row} note={t(`${TEXTS}.session`)} onPress={open} />;
    }
    return null;
  }
}

export const SearchFitnessSessionScreen = connectScreen(searchFitnessSession, SearchFitnessSession);
