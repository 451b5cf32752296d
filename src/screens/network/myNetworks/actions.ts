import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { commonView } from '@/core/commonView';
import { defineSlice, emptySlice, query, type SliceState } from '@/core/store/slice';

/** One of the member's schools. */
export interface MyNetworkItem {
  id: string;
  name: string;
  logo: string;
  intramuralName?: string;
}

interface MyNetworksState extends SliceState {
  myNetworksList: MyNetworkItem[] | null;
}

const loadViewModel = (onSuccess: OnSuccess<MyNetworkItem[] | null>, onFailure: OnFailure) =>
  ApiService.get('/me/networks', {}, onSuccess, onFailure);

export const myNetworks = defineSlice(
  'network.myNetworks',
  { ...emptySlice(), myNetworksList: null } as MyNetworksState,
  {
    loadScreenView: commonView(),
    loadViewModel: query(loadViewModel, {
      skipsAccountCheck: true,
      done: (state: MyNetworksState, { data }) => ({ ...state, myNetworksList: data ?? [] }),
    }),
  },
  {},
  { prefix: 'screens.network.myNetworks' },
);
