// Routes that serve orders of every kind, and the lists from which the desk chooses.

import { cancelOrder, checkPayable, sellersOf } from '../../core/ledger.ts';
import { requireFile } from '../../core/memberFiles.ts';
import { refuse } from '../../core/refusal.ts';
import { requireRight, requireStaff, requireStore } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { cardsUsableFor, KIND_OF_CATEGORY } from '../../platform/cards/paying.ts';
import { CATEGORY } from '../../platform/cards/records.ts';
import { playOrders } from '../../platform/groupplay/storePlays.ts';
import { cancelPlace } from '../plays/enrolling.ts';
import {
  mayCancel,
  mayChargeCard,
  mayCollect,
  mayCollectOnline,
  mayRead,
  requireOrder,
  type Permit,
} from './access.ts';
import {
  chargeCard,
  checkCollectable,
  logAtDesk,
  registerReceipt,
  screenshotsIn,
  typeOfClass,
  usableTypesOf,
} from './collecting.ts';
import { checkScreenshots } from './screenshotCheck.ts';
import {
  checkNoVoucherUnderWay,
  consumeVoucher,
  prepareVoucher,
  releaseVoucher,
  verificationOf,
  verificationToWire,
} from './vouchers.ts';
import { candidateToWire, orderWithPayment, typeToWire } from './wire.ts';

/**
 * Leaves the kind out, so orders of every kind are found, and the permit alone decides by kind.
 */
const deskOf = (call: Call, permit: Permit = mayCollect) => requireOrder(call, call.int('orderId'), permit);

export function paymentTypesAsked(call: Call) {
  const acting = requireStaff(call);
  // An order, if named, decides the store, and stadiumId is then ignored. It is read under
  // mayCollectOnline, so staff who may only show a code can still list the types.
  const named = call.has('orderId') ? deskOf(call, mayCollectOnline).order.storeId : call.int('stadiumId');
  // When no store is named, stadiumId reads as 0 and the caller's current store is used, which may
  // be absent.
  const storeId = named ? requireStore(acting, named).id : acting.store?.id;
  return usableTypesOf(acting.business.id).map((type) => typeToWire(type, storeId));
}

/**
 * Lists disabled sellers too, with status 2, and leaves it to the caller to tell them apart from
 * the enabled ones with status 1.
 */
const sellersAsked = (call: Call) =>
  sellersOf(requireStaff(call).business.id).map(({ id, name, shortName, enabled }) => ({
    id,
    name,
    shortName,
    status: enabled ? 1 : 2,
  }));

export const orderRoutes: Routes = {
  'GET /api/finance/payment-types': paymentTypesAsked,
  'GET /api/finance/seller-options': sellersAsked,
  'GET /api/finance/sellers': sellersAsked,

  'GET /api/cards/payment-candidates'(call) {
    // A missing category counts as training, while a category that maps to no kind of order is
    // refused.
    const kind = KIND_OF_CATEGORY[call.int('requiredCategory', CATEGORY.training)] ?? refuse('卡种不正确');
    // No order exists yet, so there is no permit to ask. The right needed is the one for signing
    // up to that kind.
    const acting =
      kind === 'group_play'
        ? requireRight(call, 'plays.play_enroll', 'play:enroll')
        : requireRight(call, 'schedules.edu_schedule_enroll', 'edu:schedule:enroll');
    // The member must have a file with the caller's business before their cards are looked up.
    const { memberId } = requireFile(call.int('memberId'), acting.business.id);
    const storeId = requireStore(acting, call.int('stadiumId', acting.store?.id)).id;
    // Stands in for the order to come. With no coupon, no period and an amount of 0, it serves to
    // find the cards that fit the kind, member and store, not to work out a price.
    return cardsUsableFor({ kind, memberId, storeId, amount: 0, coupon: null, period: null }).map(
      candidateToWire,
    );
  },

  'GET /api/orders/:orderId': (call) => orderWithPayment(deskOf(call, mayRead).order),

  'POST /api/orders/:orderId/cancel'(call) {
    const desk = deskOf(call, mayCancel);
    // A voucher under way may still pay the order, so cancelling has to wait until that is
    // settled.
    checkNoVoucherUnderWay(desk.order);
    // A play's order goes with a place in the play, so both are left to cancelPlace. The return
    // skips cancelOrder and the log entry below.
    if (playOrders.is(desk.order)) return cancelPlace(desk.order.detail, desk.acting.staff.id);
    cancelOrder(desk.order);
    logAtDesk(desk, 'cancel');
  },

  'POST /api/orders/:orderId/confirm-cash': (call) => registerReceipt(deskOf(call), call),
  'POST /api/orders/:orderId/pay-card': (call) => chargeCard(deskOf(call, mayChargeCard), call),
  'POST /api/orders/:orderId/contract-check': (call) => checkPayable(deskOf(call).order),

  'POST /api/orders/:orderId/voucher-check'(call) {
    const { order } = deskOf(call);
    // screenshotsIn accepts an empty list, because other routes can do without images. This one
    // has nothing to check without them.
    if (screenshotsIn(call, 'images').length === 0) refuse('请上传到账截图');
    return checkScreenshots(order, call.int('paymentTypeId'));
  },

  'GET /api/orders/:orderId/voucher-checkout'(call) {
    // Without a voucher on the order, the empty result is returned as it is, which tells the desk
    // that nothing is being held.
    const held = verificationOf(deskOf(call).order);
    return held && verificationToWire(held);
  },

  'POST /api/orders/:orderId/voucher-checkout/prepare'(call) {
    const { order, acting } = deskOf(call);
    // Refuses a paid order, or one with a voucher already under way, before another voucher is
    // prepared.
    checkCollectable(order);
    // Only a type of the voucher class passes, the reverse of confirm-cash, which takes offline
    // types only.
    const type = typeOfClass(order, call.int('paymentTypeId'), 'voucher');
    const shown = { code: call.text('code'), platform: call.text('platform'), takenBy: acting.staff.id };
    return verificationToWire(prepareVoucher(order, type, shown));
  },

  'POST /api/orders/:orderId/voucher-checkout/consume': (call) =>
    verificationToWire(consumeVoucher(deskOf(call).order, call.int('id'))),

  'POST /api/orders/:orderId/voucher-checkout/release': (call) => releaseVoucher(deskOf(call).order),
};
