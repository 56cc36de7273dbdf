// What cards have paid for, as staff read it.

import { dayOf, endMinutesOf, isoText, minutesOf } from '../../core/clock.ts';
import { paymentOf, type Order } from '../../core/ledger.ts';
import { staffName } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import { courts } from '../../platform/booking/records.ts';
import { ITEM_TYPE, type HeldCard } from '../../platform/cards/records.ts';
import type { CardUse } from '../../platform/cards/standing.ts';
import type { Lesson } from '../../platform/course/records.ts';
import { enrollmentsOfMember, SIGN_STATUS, type Enrollment } from '../../platform/signup/records.ts';
import { orderStatusOf } from '../finance/orderWire.ts';
import { phoneOf } from '../members/records.ts';
import { holderOf } from './finding.ts';

/** To staff's screens "card" is the purchase of the very card, so one that it paid for has no type. */
const ORDER_TYPE: Record<string, string> = { group_play: 'play', mall: 'store', card: '', topup: '' };

/**
 * The numbers that the screens expect for the state of a seat.
 */
const ENROLLMENT_STATUS = { waiting: 1, enrolled: 2, cancelled: 3 } as const;

/**
 * Seats in other kinds of session are filtered out, and the type guard lets callers read the
 * lesson's fields without a cast.
 */
const lessonSeatsOf = (memberId: number) =>
  enrollmentsOfMember(memberId).filter(
    (seat): seat is Enrollment<Lesson> => seat.session.kind === 'schedule',
  );

export const coachNamesOf = ({ coachIds }: Lesson) => coachIds.map(staffName).join('、');

/**
 * Finds the lesson that an order paid for through the seat with the same order id among the card
 * holder's own seats. Orders of other kinds, and orders without such a seat, give null.
 */
function bookingOf(card: HeldCard, order: Order) {
  const seat =
    order.kind === 'schedule' && lessonSeatsOf(card.memberId).find((own) => own.orderId === order.id);
  // Covers both false, from an order of another kind, and undefined, from a seat that wasn't
  // found.
  if (!seat) return null;
  const { session: lesson, rollCall, state, trial } = seat;
  // The place typed by hand shows when the lesson has no courts, and a seat without a roll call
  // gets the 'uncalled' status. A lesson with a single place counts as private.
  return {
    name: lesson.name,
    date: dayOf(lesson.startsAt),
    startMin: minutesOf(lesson.startsAt),
    endMin: endMinutesOf(lesson.endsAt),
    coachName: coachNamesOf(lesson),
    spaceName: lesson.courtIds.map((id) => courts.need(id).name).join('、') || lesson.typedPlace,
    signStatus: SIGN_STATUS[rollCall?.answer ?? 'uncalled'],
    enrollmentStatus: ENROLLMENT_STATUS[state],
    isPrivate: lesson.places === 1,
    isTrial: trial !== null,
    courseId: lesson.course.id,
    courseName: lesson.course.name,
  };
}

/**
 * Makes one line of the usage log. The booking needs a search through the member's seats, so it is
 * added on request only; without it the key is absent, which differs from a null booking.
 */
export function consumeRow(card: HeldCard, { order, worth, value, paidAt }: CardUse, withBooking: boolean) {
  const { terms } = card;
  // On an amount card a use of 12800 cents shows as `worth` 128 and `orderConsumeWorth` 12800. On
  // a count card a use of 2 stays 2, and the second figure is undefined.
  const isAmount = terms.itemType === ITEM_TYPE.value;
  const holder = holderOf(card);
  // `??` lets the empty names in `ORDER_TYPE` stand, where `||` would replace them with the
  // order's kind.
  return {
    id: order.id,
    orderId: order.id,
    orderNo: order.no,
    orderTitle: order.title,
    orderType: ORDER_TYPE[order.kind] ?? order.kind,
    orderStatus: orderStatusOf(order),
    orderAmount: order.amount,
    cardName: terms.name,
    stadiumName: stores.need(order.storeId).name,
    memberName: holder.name,
    memberPhone: phoneOf(holder),
    advisorName: staffName(card.advisorId),
    paymentRemark: paymentOf(order)?.remark,
    itemType: terms.itemType,
    category: terms.category,
    // An amount card's use is told twice: in yuan, and in cents.
    worth: isAmount ? worth / 100 : worth,
    orderConsumeWorth: isAmount ? worth : undefined,
    amount: value,
    reserveDate: order.period && dayOf(order.period.startsAt),
    createdAt: isoText(paidAt),
    ...(withBooking && { booking: bookingOf(card, order) }),
  };
}
