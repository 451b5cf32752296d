import { fireEvent, screen } from '@testing-library/react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { calls, last, openPage, press } from '@/testing/page';
import { BecomeHeroScreen } from '../becomeHero/BecomeHeroScreen';
import { MyPayPackagesScreen } from './MyPayPackagesScreen';

jest.mock('react-native-webview', () => ({ WebView: () => null }));

const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
beforeEach(() => openPage(MyPayPackagesScreen));

test('a second press while a purchase is on its way buys nothing more', async () => {
  const payPackageVo = { packageId: 'p1', packageName: 'Pass', end: '', cost: 20, canBePurchased: true };
  const payPackagesList = [{ payPackageVo, status: 0, usedTime: 0 }];
  await last('mypaypackages').succeed({ payPackagesList, mainNetworkId: 'n1' });
  fireEvent.press(screen.getByText('Buy PayPackage'));
  await press('Buy PayPackage');
  const purchases = calls.filter(({ path }) => path.includes('buypaypackage'));
  expect(purchases.map(({ input }) => input)).toEqual([{ payPackageId: 'p1', isRenew: false }]);

  await purchases[0]!.succeed('https://pay.test');
  const params = { url: 'https://pay.test', networkId: 'n1' };
  expect(navigate).toHaveBeenCalledWith('APP_ME_MAKE_PAYMENT', expect.objectContaining(params));
});

test.each([
  ['Semester', 2],
  ['One Year', 1],
  ['Lifetime', 0],
])('the app without ads for one %s is bought as such', async (offer, choice) => {
  await openPage(BecomeHeroScreen);
  await last('becomehero').succeed({});
  fireEvent.press(screen.getByText(new RegExp(`For ${offer} Hero`)));
  expect(last('payForAdFree').input).toEqual({ choice });
});

test('where a school sells no packages, the payments made so far take the place of the page', async () => {
  const replace = jest.spyOn(NavigationService, 'replacePage').mockImplementation(() => {});
  await last('mypaypackages').fail(208);
  expect(replace.mock.lastCall?.[1]).toBe('APP_ME_MYPAYMENTS');
});
