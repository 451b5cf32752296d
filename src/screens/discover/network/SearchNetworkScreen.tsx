import { View } from 'react-native';
import { messageOf } from '@/core/api/ApiError';
import { endpoint, get } from '@/core/api/endpoint';
import { NavigationService } from '@/core/navigation/NavigationService';
import { openSchool } from '@/core/navigation/openSchool';
import { Routes } from '@/core/navigation/Routes';
import { connectScreen } from '@/core/screens/connectScreen';
import { query } from '@/core/store/slice';
import { t } from '@/i18n';
import { LinkRow } from '@/ui/components/lists/LinkRow';
import { AlertText, Button } from '@/ui/kit';
import { AppStyles } from '@/ui/styles';
import { SearchPage } from '../../shared/quickSearch/SearchPage';
import { searchSlice } from '../../shared/quickSearch/searchSlice';
import type { QuickSearchItem } from '../../shared/quickSearch/service';

const { app } = Routes;
const TEXTS = 'screens.discover.searchnetwork';

const getMyNetworksList = endpoint(() => get<{ id: string }[] | null>('/me/networks', {}));

const searchNetwork = searchSlice('network', { getMyNetworks: query(getMyNetworksList) });

/** Finds schools. Members open the schools that they have joined, and can join the others. */
class SearchNetwork extends SearchPage<object, typeof searchNetwork> {
  readonly routeName = app.discover.searchNetwork;
  protected readonly placeholder = t(`${TEXTS}.searchnetwork`);
  protected readonly cancelText = t(`${TEXTS}.Cancel`);

  load = () => this.dispatch(searchNetwork.actions.getMyNetworksAsync());

  protected renderBar() {
    const { error } = this.progress('getMyNetworks') ?? {};
    if (!error || this.progress('search')?.error) return null;
    return (
      <View style={[AppStyles.toastContainer, AppStyles.dangerColor]}>
        <AlertText style={AppStyles.toastText}>{messageOf(error)}</AlertText>
      </View>
    );
  }

  protected renderRow({ key: networkId, value, image = null, description }: QuickSearchItem) {
    const row = { text: value, note: description, picture: image };
    const mine: { id: string }[] = this.progress('getMyNetworks')?.data ?? [];
    if (mine.some(({ id }) => id === networkId)) return <LinkRow {...row} onPress={() => openSchool(networkId)} />;
    const join = () => NavigationService.navigateToPage(app.joinNetwork, { networkId });
    const button = (
      <Button primary small onPress={join} style={{ alignSelf: 'center' }}>
        {t(`${TEXTS}.join`)}
      </Button>
    );
    return <LinkRow {...row} right={button} containsButtons onPress={join} />;
  }
}

export const SearchNetworkScreen = connectScreen(searchNetwork, SearchNetwork);
