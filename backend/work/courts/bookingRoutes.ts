/*
 * Takes court bookings at the desk, either for one day or as a weekly series paid by card or left
 * to be paid. The quote and the batch booking both run `weeklyBooking`, so the same checks and
 * sums stand behind the price shown and the orders placed. All checks come before the first order
 * is placed, because the placing functions check nothing themselves.
 */
import { amountDue } from '../../core/ledger.ts';
import { logOperation } from '../../core/log.ts';
import type { MemberFile } from '../../core/memberFiles.ts';
import { refuse } from '../../core/refusal.ts';
import { sumOf } from '../../core/sums.ts';
import { requireStore, type Acting } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { cardsUsableFor, payBatchByCard, worthOfAll } from '../../platform/cards/paying.ts';
import { heldCards, ITEM_TYPE } from '../../platform/cards/records.ts';
import { orderStatusOf } from '../finance/orderWire.ts';
import { requireReadable } from '../members/finding.ts';
import { mayHoldForArrival, requireBooker } from './access.ts';
import { placeDeskOrder, placeWeeklyOrders, purchaseOf } from './booking.ts';
import { paymentCardToWire } from './orderWire.ts';
import { cellsNamed, checkFree, slotsNamed, weeklyDays } from './slots.ts';

const MOST_BOOKED_DAYS = 60;

/**
 * The member must be readable for this post and in the `normal` state, or the booking is refused.
 */
function customerNamed(call: Call, acting: Acting): MemberFile {
  const file = requireReadable(acting, call.int('memberId'));
  return file.state === 'normal' ? file : refuse('该会员已停用或在黑名单中，不能订场');
}

/**
 * Longer remarks are cut to 255 characters, not refused.
 */
const remarkIn = (call: Call) => call.text('remark').trim().slice(0, 255);

/** The weekly booking that the call asks for. Refuses unless every day of it can be had, and the card pays for all. */
function weeklyBooking(call: Call) {
  const acting = requireBooker(call);
  const booking = {
    ...cellsNamed(acting, call),
    file: customerNamed(call, acting),
    staffId: acting.staff.id,
  };
  const days = weeklyDays(call, MOST_BOOKED_DAYS);
  // Each day is checked before any is priced, so one taken day refuses the whole series.
  for (const day of days) checkFree(booking, day);
  const purchases = days.map((day) => purchaseOf(booking, day));
  // Null stands for not paying by card, and `cardId` is ignored for other methods.
  const cardId = call.text('payMethod') === 'card' ? call.int('cardId') : null;
  // What the card would be charged for all days together, in the card's own unit: value or count.
  const worth = cardId === null ? 0 : worthOfAll(purchases, cardId);
  const amount = sumOf(purchases, (purchase) => purchase.amount);
  // Three days with two cells each make 6 slots.
  return { booking, days, cardId, worth, amount, slotCount: days.length * booking.cells.length };
}

export const bookingRoutes: Routes = {
  'GET /api/spaces/payment-cards'(call) {
    const acting = requireBooker(call);
    const storeId = requireStore(acting, call.int('stadiumId')).id;
    const { memberId } = customerNamed(call, acting);
    // No cells are named in this call, so cards are looked up with amount 0 and no period.
    return cardsUsableFor({ kind: 'space', memberId, storeId, amount: 0, coupon: null, period: null }).map(
      paymentCardToWire,
    );
  },

  'POST /api/spaces/bookings-multi'(call) {
    const acting = requireBooker(call);
    const { day, ...picked } = slotsNamed(acting, call);
    const file = customerNamed(call, acting);
    const paysAtStore = call.flag('arrivalPay');
    // Holding the courts until arrival needs a right of its own, asked for only when the call
    // wants it.
    if (paysAtStore && !mayHoldForArrival(acting)) refuse('没有到店支付的权限', 403);
    // `past` is set here but not for weekly bookings. The check has to come before the order is
    // placed.
    checkFree(picked, day, { past: true });
    const order = placeDeskOrder(
      { ...picked, file, paysAtStore, staffId: acting.staff.id, remark: remarkIn(call) },
      day,
    );
    return { orders: [{ id: order.id, status: orderStatusOf(order) }], cashAmount: amountDue(order) };
  },

  'POST /api/spaces/bookings-quote'(call) {
    const { days, slotCount, cardId, worth, amount } = weeklyBooking(call);
    // Decides which of the two consume fields below carries `worth`; the other one is 0. Without a
    // card both are 0 and the whole amount is cash.
    const itemType = cardId === null ? null : heldCards.need(cardId).terms.itemType;
    return {
      dayCount: days.length,
      slotCount,
      itemType,
      consumeWorth: itemType === ITEM_TYPE.value ? worth : 0,
      consumeCount: itemType === ITEM_TYPE.value ? 0 : worth,
      cashAmount: cardId === null ? amount : 0,
      amount,
    };
  },

  'POST /api/spaces/bookings-batch'(call) {
    // Everything is checked again here, since courts may have been taken after the quote.
    const { booking, days, slotCount, cardId, amount } = weeklyBooking(call);
    const { staffId } = booking;
    const placed = placeWeeklyOrders({ ...booking, remark: remarkIn(call) }, days);
    // The first order is enough for the payment, as all orders of the series share one batch id.
    // Without a card they stay unpaid.
    if (placed[0] && cardId !== null) {
      payBatchByCard(placed[0], cardId, { takenBy: staffId });
      // The payment is logged on each order, so every one shows it in its own log.
      for (const { id } of placed) logOperation('order', id, 'space.pay_card', { staffId });
    }
    return {
      dates: days,
      booked: slotCount,
      paid: cardId !== null,
      orders: placed.map((order) => ({ id: order.id, status: orderStatusOf(order) })),
      cashAmount: cardId === null ? amount : 0,
    };
  },
};
