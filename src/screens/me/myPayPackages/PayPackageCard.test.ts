import { upgradeFee } from './PayPackageCard';

jest.mock('react-native-webview', () => ({ WebView: () => null }));

test.each([
  [20, 35.5, '15.50'],
  [20, 15, '-5.00'],
  [10, 10.125, '0.13'],
  [10.125, 10, '-0.13'],
])('calculates the upgrade fee from %s to %s as %s', (from, to, fee) => {
  expect(upgradeFee(from, to)).toBe(fee);
});
