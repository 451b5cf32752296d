import { CHOOSE_NETWORK } from '@/core/shownSchool';
import { defineSlice, emptySlice, query, type SliceState } from '@/core/store/slice';
import { viewEndpoint } from '@/core/viewEndpoint';
import { t } from '@/i18n';

export interface BarcodeView {
  isJoinAnySchool: boolean;
  networkId: string;
  schoolName: string;
  barcodeVm: { picture: string; name: string; birthDay: string; barcode?: string };
}

interface BarcodeState extends SliceState<BarcodeView> {
  /** The school whose bar code is wanted; the server chooses the first one. */
  selectNetworkItem: { id: string; name?: string };
}

const INITIAL_STATE: BarcodeState = {
  ...emptySlice<BarcodeView>(),
  selectNetworkItem: { id: '', name: t('screens.login.selectSchool') },
};

const loadScreenView = viewEndpoint<BarcodeView>('/v3/me/getbarcode');

export const barcode = defineSlice(
  'screens.me.barcode',
  INITIAL_STATE,
  {
    loadScreenView: query(loadScreenView, {
      skipsAccountCheck: true,
      done: (state: BarcodeState, { data }) => {
        const { networkId: id, schoolName: name } = data;
        const isOther = Boolean(id) && id !== state.selectNetworkItem.id;
        return { ...state, viewModel: data, ...(isOther && { selectNetworkItem: { id, name } }) };
      },
    }),
  },
  {
    // The card of the school before goes at once: it must not stand under another school's name.
    [CHOOSE_NETWORK]: (state, { networkId: id, name }) =>
      id === state.selectNetworkItem.id ? state : { ...state, viewModel: null, selectNetworkItem: { id, name } },
  },
);
