const RESULT_PAGE = 'payment/paymentresult.aspx';

export interface PaymentResult {
  complete: string;
  orderId: string;
}

/** What the payment site tells by the address that it ends on; nothing on every other page of it. */
export function parsePaymentResultUrl(address: string): PaymentResult | undefined {
  if (!address.toLowerCase().includes(RESULT_PAGE)) return;
  const query = new URLSearchParams(address.split('#')[0]!.split('?').slice(1).join('?'));
  const complete = query.get('complete');
  const orderId = query.get('orderid');
  if (complete && orderId) return { complete, orderId };
}

export const isPaid = ({ complete }: PaymentResult) => complete.toLowerCase() === 'true';
