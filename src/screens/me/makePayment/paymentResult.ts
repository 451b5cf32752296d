const RESULT_PAGE = 'payment/paymentresult.aspx';

export interface PaymentResult {
  complete: string;
  orderId: string;
}

const queryOf = (address: string) => new URLSearchParams(address.split('#')[0]!.split('?').slice(1).join('?'));

/** Reads the result from the address of the payment site's last page. For its other pages, there is no result. */
export function parsePaymentResultUrl(address: string): PaymentResult | undefined {
  if (!address.toLowerCase().includes(RESULT_PAGE)) return;
  const query = queryOf(address);
  const complete = query.get('complete');
  const orderId = query.get('orderid');
  if (complete && orderId) return { complete, orderId };
}

/** The order in the address of a payment, or null. */
export const orderAt = (address: string) => queryOf(address).get('orderid');

/** Whether the result can belong to the payment. If the payment's address contains no order, any result can. */
export const isResultOf = (order: string | null, { orderId }: PaymentResult) => [null, orderId].includes(order);

export const isPaid = ({ complete }: PaymentResult) => complete.toLowerCase() === 'true';
