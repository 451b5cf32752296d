import { CHOOSE_NETWORK } from '@/core/shownSchool';
import { defineSlice, emptySlice, query, type SliceState } from '@/core/store/slice';
import { viewEndpoint } from '@/core/viewEndpoint';

export interface LinksVm {
  network: { id: string; name: string };
  showSwitchNetwork?: boolean;
  /** The school checks members in by their cards and codes. */
  enableSwipeCard?: boolean;
  /** Only sent for "Check-In Links". If it is false, the page shows no links. */
  isOfficialCanEdit?: boolean;
}

interface LinksState extends SliceState<LinksVm> {
  /** The school to show. Empty until the first reply, because the server chooses the first school. */
  networkId: string;
}

export function linksSlice(page: 'adminLinks' | 'checkInLinks') {
  const load = viewEndpoint<Record<string, LinksVm>>(`/v3/views/mobile/network/${page.toLowerCase()}`);

  return defineSlice(
    `screens.network.${page}`,
    { ...emptySlice(), networkId: '' } as LinksState,
    {
      loadScreenView: query(load, {
        done: (state, { data }) => {
          const viewModel = data[`${page}Vm`]!;
          return { ...state, viewModel, networkId: viewModel.network.id };
        },
      }),
    },
    {
      [CHOOSE_NETWORK]: (state, { networkId }) =>
        networkId === state.networkId ? state : { ...state, networkId, viewModel: null },
    },
  );
}
