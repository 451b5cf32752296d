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

/** The order that a payment's address names, if it does. */
export const orderAt = (address: string) => queryOf(address).get('orderid');

/** Whether a result can be that of a payment: one that names its order has no other's. */
export const isResultOf = (order: string | null, { orderId }: PaymentResult) => [null, orderId].includes(order);

export const isPaid = ({ complete }: PaymentResult) => complete.toLowerCase() === 'true';
