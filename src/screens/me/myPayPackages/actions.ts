import { endpoint, post } from '@/core/api/endpoint';
import { defineSlice, emptySlice, operation, query, type SliceState } from '@/core/store/slice';
import { viewEndpoint } from '@/core/viewEndpoint';

export interface PayPackageVo {
  packageId: string;
  packageName: string;
  /** The last day of validity, as a text. */
  end: string | null;
  cost: number;
  /** Markup. */
  description?: string;
  canBePurchased?: boolean;
}

export const PayPackageStatus = { INACTIVE: -1, BUY: 0, RENEW: 1, UPGRADE: 2, ACTIVE: 3, UPCOMING: 4 } as const;

export interface PayPackageRow {
  payPackageVo: PayPackageVo;
  status: number;
  usedTime: number;
  canUpgradePayPackages?: PayPackageVo[] | null;
}

export interface MyPayPackagesVm {
  payPackagesList?: PayPackageRow[] | null;
  mainNetworkId?: string;
}

const loadScreenView = viewEndpoint<MyPayPackagesVm>('/v3/views/mobile/me/mypaypackages');

/** The reply to a purchase is the address of the payment page. It is empty if there is nothing to pay. */
const buyPayPackage = endpoint((purchase: { payPackageId: string; isRenew: boolean }) =>
  post<string>('v3/me/buypaypackage', purchase),
);

const upgradePayPackage = endpoint((purchase: { originPayPackageId: string; newPayPackageId: string }) =>
  post<string>('v3/me/upgradepaypackage', purchase),
);

const load = () =>
  query(loadScreenView, {
    done: (state: SliceState<MyPayPackagesVm>, { data }) => ({
      ...state,
      viewModel: { ...data, payPackagesList: data.payPackagesList ?? [] },
    }),
  });

/** Removes the list when a payment has begun, because the offers are out of date until they load again. */
const withoutOffers = (state: SliceState<MyPayPackagesVm>) => ({
  ...state,
  viewModel: { mainNetworkId: state.viewModel?.mainNetworkId },
});

export const myPayPackages = defineSlice('screens.me.myPayPackages', emptySlice<MyPayPackagesVm>(), {
  loadScreenView: load(),
  refreshScreen: load(),
  buyPayPackage: operation(buyPayPackage, { done: withoutOffers }),
  upgradePayPackage: operation(upgradePayPackage, { done: withoutOffers }),
});
