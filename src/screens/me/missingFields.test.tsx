import { screen } from '@testing-library/react-native';
import QRCode from 'react-native-qrcode-svg';
import { lastCall, openPage } from '@/testing/page';
import { MyPaymentsScreen } from './myPayments/MyPaymentsScreen';
import { MyPayPackagesScreen } from './myPayPackages/MyPayPackagesScreen';
import { VirtualIdCardScreen } from './virtualIdCard/VirtualIdCardScreen';

jest.mock('react-native-webview', () => ({ WebView: () => null }));

const payment = { targetName: null, status: null, amount: '$4.00', type: 'Card', purpose: null };
const payPackageVo = { packageId: 'p', packageName: 'Pass', end: null, cost: 20 };

test.each([
  [
    'getmypayments',
    <MyPaymentsScreen key="payments" />,
    { memberPaymentHistoryList: [{ ...payment, receiptNo: null, date: '12/23/2026', time: null }] },
    ['$4.00', 'Card', '12/23/2026'],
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

test('shows the student ID on the ID card, and the whole content of its code', async () => {
  await openPage(VirtualIdCardScreen);
  const player = { id: 'm1', buildFrom: 'demo.test' };
  const virtualIdCardVm = { name: 'Ada', studentId: '70001', sidAlias: 'Card', player };
  await lastCall('getvirtualidcard').succeed({ virtualIdCardVm });
  expect(screen.root).toHaveTextContent(/AdaCard: 70001/);
  expect(JSON.parse(screen.UNSAFE_getByType(QRCode).props.value!)).toEqual(player);
});

test('shows a payment with its receipt', async () => {
  await openPage(MyPaymentsScreen);
  const texts = { targetName: 'Open Soccer (Soccer)', status: 'Paid', amount: '$4.00', type: 'Card', purpose: 'Fee' };
  const memberPaymentHistoryList = [{ ...texts, receiptNo: '000042', date: '12/23/2026', time: '5:30 PM' }];
  await lastCall('getmypayments').succeed({ memberPaymentHistoryList });
  expect(screen.root).toHaveTextContent(/Soccer \(Paid\)\$4\.00Card - FeeReceipt No\. - 00004212\/23\/2026 5:30 PM$/);
});
