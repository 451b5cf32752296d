import { fireEvent, screen } from '@testing-library/react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import type { MakePaymentNavParams } from '@/core/navigation/pageParams';
import { CoveredPage, calls, cover, lastCall, openPage, press, uncover } from '@/testing/page';
import { BecomeHeroScreen } from '../becomeHero/BecomeHeroScreen';
import { MyPayPackagesScreen } from './MyPayPackagesScreen';

jest.mock('react-native-webview', () => ({ WebView: () => null }));

const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
beforeEach(() => openPage(MyPayPackagesScreen));

const payPackageVo = { packageId: 'p1', packageName: 'Pass', end: '', cost: 20, canBePurchased: true };
const FOR_SALE = { payPackagesList: [{ payPackageVo, status: 0, usedTime: 0 }], mainNetworkId: 'n1' };

test('ignores second taps while a purchase is pending', async () => {
  await lastCall('mypaypackages').succeed(FOR_SALE);
  fireEvent.press(screen.getByText('Buy PayPackage'));
  await press('Buy PayPackage');
  const purchases = calls.filter(({ path }) => path.includes('buypaypackage'));
  expect(purchases.map(({ input }) => input)).toEqual([{ payPackageId: 'p1', isRenew: false }]);

  await purchases[0]!.succeed('https://pay.test');
  const back = { routeName: 'APP_ME_MY_PAYPACKAGES', routeParam: { needReset: true } };
  const pages = { successNavObj: { ...back, needReset: true }, failNavObj: { ...back, needReset: false } };
  const params = { url: 'https://pay.test', networkId: 'n1', ...pages };
  expect(navigate).toHaveBeenCalledWith('APP_ME_MAKE_PAYMENT', expect.objectContaining(params));
});

test.each([
  ['renews', 'Renew', 'v3/me/buypaypackage', { payPackageId: 'p1', isRenew: true }],
  ['upgrades', 'Upgrade', 'v3/me/upgradepaypackage', { originPayPackageId: 'p1', newPayPackageId: 'p2' }],
])('%s a package, and opens the payment', async (_what, button, path, input) => {
  const canUpgradePayPackages = [{ packageId: 'p2', packageName: 'Year', end: '12/31/2026', cost: 35 }];
  const row = { payPackageVo: { ...payPackageVo, end: '05/31/2026' }, status: 1, usedTime: 4, canUpgradePayPackages };
  await lastCall('mypaypackages').succeed({ payPackagesList: [row] });
  expect(screen.root).toHaveTextContent(/PassValid Until:05\/31\/2026Num Of Uses: 4Renew\$ 20Renew PayPackage/);
  expect(screen.root).toHaveTextContent(/YearValid Until:12\/31\/2026Upgrade Fee: \$ 15\.00Upgrade PayPackage$/);
  await press(`${button} PayPackage`);
  const purchase = calls.at(-1)!;
  expect([purchase.path, purchase.input]).toEqual([path, input]);
  const url = `https://pay.test/${button}`;
  await purchase.succeed(url);
  expect(navigate).toHaveBeenLastCalledWith('APP_ME_MAKE_PAYMENT', expect.objectContaining({ url }));
});

test('offers no packages after a payment until the list has loaded again', async () => {
  await openPage(
    <CoveredPage>
      <MyPayPackagesScreen route={{ params: {} }} />
    </CoveredPage>,
  );
  await lastCall('mypaypackages').succeed(FOR_SALE);
  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 5000);
  await uncover();
  const renewal = lastCall('mypaypackages');
  await press('Buy PayPackage');
  await lastCall('buypaypackage').succeed('https://pay.test');
  await cover();
  await renewal.succeed(FOR_SALE);
  now.mockRestore();

  await uncover();
  await lastCall('mypaypackages').fail(1, { isUnreachable: true });
  expect(screen.queryByText('Buy PayPackage')).toBeNull();
  await press('Try Again');
  await lastCall('mypaypackages').succeed(FOR_SALE);
  screen.getByText('Buy PayPackage');
});

test.each([
  ['$3 For Semester', '$4 For Semester', 2],
  ['$5 For One Year', '$6 For One Year', 1],
  ['$12 For Lifetime', '$9 For Lifetime', 0],
])('offers the app without ads before its fees have loaded: %s', async (offer, loadedOffer, choice) => {
  await openPage(BecomeHeroScreen);
  await lastCall('becomehero').fail(1);
  fireEvent.press(screen.getByText(`Pay ${offer} Hero`, { exact: false }));
  expect(lastCall('payForAdFree').input).toEqual({ choice });

  await openPage(BecomeHeroScreen);
  await lastCall('becomehero').succeed({ adFreeInfo: { semesterFee: 4, yearFee: 6, lifeTimeFee: 9 } });
  expect(screen.root).toHaveTextContent(
    /\$9 Remove Ads.*\$4 For Semester Hero.*\$6 For One Year Hero.*\$9 For Lifetime/,
  );
  screen.getByText(`Pay ${loadedOffer} Hero`, { exact: false });
});

test.each([
  ['returns to the open offers after a cancelled payment', {}, undefined],
  // This page is open above the page of the first payment. The next payment replaces both.
  ['opens the offers again after a second cancelled payment', { needReset: true }, { needReset: true }],
])('%s', async (_what, navParams, routeParam) => {
  await openPage(BecomeHeroScreen, navParams);
  await lastCall('becomehero').succeed({});
  fireEvent.press(screen.getByText(/For Semester Hero/));
  await lastCall('payForAdFree').succeed('https://pay.test');
  const { url, failNavObj } = navigate.mock.lastCall![1] as MakePaymentNavParams;
  expect([url, failNavObj?.routeParam]).toEqual(['https://pay.test', routeParam]);
});

test('buys a free package once, without a payment page', async () => {
  await lastCall('mypaypackages').succeed(FOR_SALE);
  await press('Buy PayPackage');
  await lastCall('buypaypackage').succeed('');
  expect(screen.queryByText('Buy PayPackage')).toBeNull();
  await lastCall('mypaypackages').succeed({ payPackagesList: [{ payPackageVo, status: 3, usedTime: 0 }] });
  screen.getByText('Active');
});

test('shows the state of each package', async () => {
  const payPackagesList = [-1, 0, 1, 2, 3, 4].map(status => ({ payPackageVo, status, usedTime: 0 }));
  await lastCall('mypaypackages').succeed({ payPackagesList });
  const states = screen.getAllByText(/^(In)?Active$|^Buy$|^Renew$|^Up/).map(({ props }) => props.children);
  expect(states).toEqual(['InActive', 'Buy', 'Renew', 'Upgrade', 'Active', 'Upcoming']);
  await press('My Payments');
  expect(navigate).toHaveBeenLastCalledWith('APP_ME_MYPAYMENTS');
});

test('opens the list of payments instead when the school sells no packages', async () => {
  const replace = jest.spyOn(NavigationService, 'replacePage').mockImplementation(() => {});
  await lastCall('mypaypackages').fail(208);
  expect(replace.mock.lastCall?.[1]).toBe('APP_ME_MYPAYMENTS');
});
