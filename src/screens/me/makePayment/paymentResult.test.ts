import { isPaid, isResultOf, orderAt, parsePaymentResultUrl } from './paymentResult';

test.each([
  ['https://pay.test/Payment/PaymentResult.aspx?complete=True&orderid=77', true],
  ['https://pay.test/payment/paymentresult.aspx?orderid=7%207&complete=false#end', false],
  ['https://pay.test/?to=Payment/PaymentResult.aspx&complete=true&orderid=77', true],
  ['https://pay.test/Payment/PaymentResult.aspx?Complete=true&OrderId=77', undefined],
  ['https://pay.test/Payment/PaymentResult.aspx?complete=true&orderid=', undefined],
  ['https://pay.test/Payment/Card.aspx?complete=true&orderid=77', undefined],
])('reads the result of a payment, if any, from %s', (address, paid) => {
  const result = parsePaymentResultUrl(address);
  expect(result && isPaid(result)).toBe(paid);
});

test('rejects the result of another order', () => {
  const isOwn = (address: string) => isResultOf(orderAt(address), { complete: 'true', orderId: '7' });
  const addresses = [
    'https://pay.test/Pay.aspx?orderid=7',
    'https://pay.test/Pay.aspx?orderid=8',
    'https://pay.test/a7',
  ];
  expect(addresses.map(isOwn)).toEqual([true, false, true]);
});
