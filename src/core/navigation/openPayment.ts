import { NavigationService } from './NavigationService';
import type { MakePaymentNavParams } from './pageParams';
import { Routes } from './Routes';

let payments = 0;

/**
 * Opens a new payment page each time. The number makes its parameters unique, because after a cancelled payment the
 * server may send the same address again.
 */
export const openPayment = (params: MakePaymentNavParams) =>
  NavigationService.navigateToPage(Routes.app.me.makePayment, { ...params, payment: ++payments });
