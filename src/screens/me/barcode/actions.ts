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
  /** The school whose barcode is shown. If the ID is empty, the server chooses the school. */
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
      done: (state, { data }) => {
        const { networkId: id, schoolName: name } = data;
        const isOther = Boolean(id) && id !== state.selectNetworkItem.id;
        return { ...state, viewModel: data, ...(isOther && { selectNetworkItem: { id, name } }) };
      },
    }),
  },
  {
    // Remove the old barcode at once. Otherwise it would be shown under the new school's name.
    [CHOOSE_NETWORK]: (state, { networkId: id, name }) =>
      id === state.selectNetworkItem.id ? state : { ...state, viewModel: null, selectNetworkItem: { id, name } },
  },
);
