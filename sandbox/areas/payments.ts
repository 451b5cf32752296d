import type { BecomeHeroView } from '../../src/ads/becomeHero';
import { CODES } from '../../src/core/AppConstants';
import type { MakePaymentView } from '../../src/screens/me/makePayment/actions';
import type { MyPaymentsVm, PaymentHistoryItem } from '../../src/screens/me/myPayments/actions';
import type { MyPayPackagesVm, PayPackageRow, PayPackageVo } from '../../src/screens/me/myPayPackages/actions';
import { AD_FREE, asDate, asTime, DEMO_SCHOOL_ID, db, paymentsOf, SECOND_SCHOOL_ID, today } from '../db';
import { appLink } from '../mails';
import { ApiError, type Context, escapeHtml, get, post, publicGet, webPage } from '../router';
import { screenView } from '../screenView';

/** Pay packages, the member's payments, and the payment site. */

export const PACKAGES: Omit<PayPackageVo, 'end'>[] = [
  {
    packageId: 'semester',
    packageName: 'Semester Pass',
    cost: 20,
    description: '<p>All fitness classes until May.</p>',
  },
  { packageId: 'year', packageName: 'Year Pass', cost: 35.5, description: '' },
  { packageId: 'pool', packageName: 'Pool Pass', cost: 12, description: '<p>Ten visits to the pool.</p>' },
];
const ACTIVE = 3;
/** For life, for a year and for a semester. */
const AD_FREE_FEES = [14.99, 7.99, 4.99] as const;
const end = asDate(today.add(5, 'month').toDate());

const packageOf = (id: unknown) => {
  const found = PACKAGES.find(({ packageId }) => packageId === id);
  if (!found) throw new ApiError(1, 'This package does not exist.');
  return found;
};

/** Throws if the member already has the package. */
function requireUnownedPackage({ requireMember }: Context, id: unknown) {
  const found = packageOf(id);
  if (paymentsOf(requireMember().id).some(({ item }) => item === id)) {
    throw new ApiError(1, `You have the ${found.packageName} already.`);
  }
  return found;
}

/** The payment site needs another origin than the app. On one machine, `localhost` and `127.0.0.1` are two origins. */
const paymentOrigin = (origin: string) =>
  origin.includes('localhost') ? origin.replace('localhost', '127.0.0.1') : origin.replace('127.0.0.1', 'localhost');

/** Returns the URL of the payment page. Until the fee is paid, further calls use the same order. */
export function createPaymentUrl(
  { origin, requireMember }: Context,
  item: string,
  name: string,
  amount: number,
): string {
  const memberId = requireMember().id;
  const [unpaid] = db.payments.where(one => one.memberId === memberId && one.item === item && !one.paidOn);
  const { id } = unpaid ?? db.payments.add({ id: String(db.payments.nextNumber()), memberId, item, name, amount });
  db.payments.get(id).amount = amount;
  return encodeURIComponent(`${paymentOrigin(origin)}/Payment/Pay.aspx?orderid=${id}`);
}

export const payments = [
  post('/v3/views/mobile/me/mypaypackages', context => {
    const member = context.requireMember();
    if (!member.memberships.some(({ networkId }) => networkId === DEMO_SCHOOL_ID)) {
      throw new ApiError(CODES.NOT_ENABLE_PAY_PACKAGE, 'Your school sells no packages.');
    }
    const held = new Set(paymentsOf(member.id).map(({ item }) => item));
    const payPackagesList = PACKAGES.map(
      (one): PayPackageRow => ({
        payPackageVo: { ...one, end, canBePurchased: true },
        status: held.has(one.packageId) ? ACTIVE : 0,
        usedTime: 0,
        canUpgradePayPackages:
          held.has(one.packageId) && one.packageId === 'semester' && !held.has('year')
            ? [{ ...packageOf('year'), end }]
            : [],
      }),
    );
    return screenView<MyPayPackagesVm>(context, { payPackagesList, mainNetworkId: DEMO_SCHOOL_ID });
  }),
  post('/v3/me/buypaypackage', context => {
    const { packageId, packageName, cost } = requireUnownedPackage(context, context.input.payPackageId);
    return createPaymentUrl(context, packageId, packageName, cost);
  }),
  post('/v3/me/upgradepaypackage', context => {
    const { packageId, packageName, cost } = requireUnownedPackage(context, context.input.newPayPackageId);
    return createPaymentUrl(context, packageId, packageName, cost - packageOf(context.input.originPayPackageId).cost);
  }),

  post('/v3/views/mobile/me/becomehero', context => {
    context.requireMember();
    const [lifeTimeFee, yearFee, semesterFee] = AD_FREE_FEES;
    return screenView<BecomeHeroView>(context, {
      adFreeInfo: { semesterFee, yearFee, lifeTimeFee, enableRecurringCharge: true },
    });
  }),
  get('/v3/me/payForAdFreeQVHero', context => {
    const fee = AD_FREE_FEES[Number(context.input.choice)];
    if (!fee) throw new ApiError(1, 'This offer does not exist.');
    return createPaymentUrl(context, AD_FREE, 'Ad-Free', fee);
  }),

  post('/v3/views/mobile/me/getmypayments', context => {
    const member = context.requireMember();
    const memberPaymentHistoryList = paymentsOf(member.id).map(
      ({ id, name, amount, paidOn }): PaymentHistoryItem => ({
        targetName: name,
        status: 'Paid',
        amount: `$${amount.toFixed(2)}`,
        type: 'Card',
        purpose: 'Purchase',
        receiptNo: id.padStart(6, '0'),
        date: asDate(paidOn!),
        time: asTime(paidOn!),
      }),
    );
    const enablePayPackage = member.memberships.some(({ networkId }) => networkId === DEMO_SCHOOL_ID);
    return screenView<MyPaymentsVm & { enablePayPackage: boolean }>(context, {
      memberPaymentHistoryList,
      enablePayPackage,
    });
  }),

  post('/v3/views/mobile/me/makepayment', context => {
    context.requireMember();
    const enableUseInternalBrowserToPay = context.input.networkId === SECOND_SCHOOL_ID;
    return screenView<MakePaymentView>(context, { makePaymentVm: { enableUseInternalBrowserToPay } });
  }),

  publicGet('/Payment/Pay.aspx', ({ input }) => {
    const { id, name, amount } = db.payments.get(input.orderid);
    return webPage(
      'Payment',
      `<p>${escapeHtml(name)}: $${amount.toFixed(2)}</p><form action="/Payment/PaymentResult.aspx">` +
        `<input type="hidden" name="orderid" value="${escapeHtml(id)}">` +
        `<button name="complete" value="true">Pay</button><button name="complete" value="false">Cancel</button></form>`,
    );
  }),
  publicGet('/Payment/PaymentResult.aspx', context => {
    const payment = db.payments.get(context.input.orderid);
    const complete = String(context.input.complete === 'true');
    if (complete === 'true') payment.paidOn ??= new Date();
    // If the payment site is open inside the app, the app closes it when it sees this URL. So only browsers show this
    // page.
    const link = appLink(paymentOrigin(context.origin), { voruDeVuz: '3', orderid: payment.id, complete });
    return webPage('Payment', `<p><a href="${escapeHtml(link)}">Back to the app</a></p>`);
  }),
];
