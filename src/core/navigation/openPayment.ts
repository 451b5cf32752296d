import { NavigationService } from './NavigationService';
import type { MakePaymentNavParams } from './pageParams';
import { Routes } from './Routes';

let payments = 0;

/** Each time a visit of its own: the server may give the same address again, for a payment that was cancelled. */
export const openPayment = (params: MakePaymentNavParams) =>
  NavigationService.navigateToPage(Routes.app.me.makePayment, { ...params, payment: ++payments });
