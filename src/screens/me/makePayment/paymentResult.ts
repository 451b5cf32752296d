const RESULT_PAGE = 'payment/paymentresult.aspx';

export interface PaymentResult {
  complete: string;
  orderId: string;
}

const queryOf = (address: string) => new URLSearchParams(address.split('#')[0]!.split('?').slice(1).join('?'));

/** What the payment site tells by the address that it ends on; nothing on every other page of it. */
export function parsePaymentResultUrl(address: string): PaymentResult | undefined {
  if (!address.toLowerCase().includes(RESULT_PAGE)) return;
  const query = queryOf(address);
  const complete = query.get('complete');
  const orderId = query.get('orderid');
  if (complete && orderId) return { complete, orderId };
}

/** Whether a result can be that of the payment at an address: one that names its order has no other's. */
export const isResultOf = (address: string, { orderId }: PaymentResult) =>
  [null, orderId].includes(queryOf(address).get('orderid'));

export const isPaid = ({ complete }: PaymentResult) => complete.toLowerCase() === 'true';
