import { screen } from '@testing-library/react-native';
import { lastCall, openPage } from '@/testing/page';
import { MyPaymentsScreen } from './myPayments/MyPaymentsScreen';
import { MyPayPackagesScreen } from './myPayPackages/MyPayPackagesScreen';
import { VirtualIdCardScreen } from './virtualIdCard/VirtualIdCardScreen';

jest.mock('react-native-webview', () => ({ WebView: () => null }));

const payment = { targetName: null, status: null, amount: '$4.00', type: null, purpose: null };
const payPackageVo = { packageId: 'p', packageName: 'Pass', end: null, cost: 20 };

test.each([
  [
    'getmypayments',
    <MyPaymentsScreen key="payments" />,
    { memberPaymentHistoryList: [{ ...payment, receiptNo: null, date: '12/23/2026', time: null }] },
    ['$4.00', '12/23/2026'],
  ],
  [
    'mypaypackages',
    <MyPayPackagesScreen key="packages" />,
    { payPackagesList: [{ payPackageVo, status: 3, usedTime: 0 }] },
    ['Pass', '$ 20'],
  ],
  [
    'getvirtualidcard',
    <VirtualIdCardScreen key="card" />,
    { virtualIdCardVm: { name: 'Ada', studentId: '70001', sidAlias: null } },
    ['Ada', '70001'],
  ],
])('hides empty fields on the page that loads "%s"', async (endpoint, page, view, texts) => {
  await openPage(page);
  await lastCall(endpoint).succeed(view);
  for (const text of texts) screen.getByText(text);
  expect(screen.queryByText(/null/)).toBeNull();
});
