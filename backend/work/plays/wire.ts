/*
 * Turns play types, plays, enrollments and waits into plain objects, with states as numeric codes
 * and times as a date plus minutes. Little is copied straight from the stored state: standingOf
 * first works out where an enrollment stands now, from the queue and the state of its play, and
 * the status codes and record kinds build on that. Money fields come from the order, if there is
 * one, and from its payment. Nothing is written here, so the same enrollment can give another
 * answer once its queue, play or order has changed.
 */
import { endMinutesOf, isoText, isoTextOrNull, minutesOf } from '../../core/clock.ts';
import { attemptsOf, doneRefundsOf, offerOn, paymentOf, type Order } from '../../core/ledger.ts';
import { logOf } from '../../core/log.ts';
import { courts } from '../../platform/booking/records.ts';
import { ITEM_TYPE } from '../../platform/cards/records.ts';
import type { PlayType } from '../../platform/groupplay/playTypes.ts';
import { PLAY_STATUS, type StorePlay } from '../../platform/groupplay/storePlays.ts';
import { offerOf, queueOf, takenOf } from '../../platform/signup/places.ts';
import {
  courtNamesOf,
  dayOfSession,
  enrollmentsOf,
  orderOf,
  type Enrollment,
} from '../../platform/signup/records.ts';
import { orderStatusOf } from '../finance/orderWire.ts';
import { gatewayOf, paymentStatusOf, providerOf } from '../finance/paymentWire.ts';
import { playerOf, type PlayEnrollment } from './finding.ts';

/** By their codes. */
export const LOCK_MODES = ['always', 'onceEnrolled', 'never'] as const;

/**
 * Code 1 is kept apart as NOT_SIGNED, because it stands for a missing roll call and not for an
 * answer.
 */
export const SIGN_STATUS = { present: 2, absent: 3, excused: 4 } as const;
const NOT_SIGNED = 1;

const ENROLL_STATUS = { enrolled: 1, waiting: 2, cancelled: 3, completed: 4 } as const;
const WAIT_STATUS = { queued: 1, paying: 2, succeeded: 3, failed: 4 } as const;
/**
 * The lock mode goes out as its position in LOCK_MODES, so 'never' becomes 2. Reordering that list
 * would change the codes that clients receive.
 */
export const typeToWire = (type: PlayType) => ({
  id: type.id,
  name: type.name,
  stadiumId: type.storeId,
  status: Number(type.enabled),
  confirmTime: type.confirmMinutes,
  minCount: type.minPlaces,
  maxCount: type.places,
  playPrice: type.price,
  guidePrice: type.listPrice,
  isAlternate: type.takesWaitlist,
  spaceLockMode: LOCK_MODES.indexOf(type.holdsCourts),
});

const timesOf = (play: StorePlay) => ({
  stadiumId: play.storeId,
  date: dayOfSession(play),
  startMin: minutesOf(play.startsAt),
  endMin: endMinutesOf(play.endsAt),
});

/**
 * Both counts are worked out from the enrollments at the time of the call: useCount from the
 * places taken, alternateCount from the length of the queue.
 */
export const playToWire = (play: StorePlay) => ({
  id: play.id,
  ...timesOf(play),
  playTypeId: play.typeId,
  name: play.name,
  spaceName: courtNamesOf(play).join('、'),
  spaceInfo: play.courtIds.map((id) => ({ id, name: courts.need(id).name })),
  price: play.price,
  guidePrice: play.listPrice,
  totalCount: play.places,
  minUseCount: play.minPlaces,
  useCount: takenOf(play),
  alternateCount: queueOf(play).length,
  confirmTime: play.confirmMinutes,
  spaceLockMode: LOCK_MODES.indexOf(play.holdsCourts),
  isAlternate: play.takesWaitlist,
  status: PLAY_STATUS[play.state],
});

/** A wait whose cut-off has passed is over, though nobody ended it. */
function standingOf(enrollment: PlayEnrollment): keyof typeof ENROLL_STATUS {
  const { state, session } = enrollment;
  if (state === 'waiting') return queueOf(session).includes(enrollment) ? 'waiting' : 'cancelled';
  // A finished play turns 'enrolled' into 'completed'; a cancelled enrollment stays cancelled even
  // then.
  return state === 'enrolled' && session.state === 'completed' ? 'completed' : state;
}

/**
 * An enrollment without an order counts as not paid.
 */
const hasPaid = (enrollment: Enrollment) => {
  const order = orderOf(enrollment);
  return Boolean(order && paymentOf(order));
};

/**
 * Payment is tested first, so a paid wait reads as succeeded whatever its standing. Unpaid, it is
 * failed if cancelled and queued if still waiting; what remains has a place but no payment yet,
 * and reads as paying.
 */
function waitStatusOf(enrollment: PlayEnrollment): number {
  if (hasPaid(enrollment)) return WAIT_STATUS.succeeded;
  const standing = standingOf(enrollment);
  if (standing === 'cancelled') return WAIT_STATUS.failed;
  return standing === 'waiting' ? WAIT_STATUS.queued : WAIT_STATUS.paying;
}

/** The kind under which the list of records filters it. */
export function recordKindOf(enrollment: PlayEnrollment): string {
  // The order of the tests decides the kind. A cancelled enrollment with a completed refund is
  // 'refunded' because refunds are tested before cancellation. An order in a state other than
  // 'unpaid', or no order at all, ends as 'paid'.
  const standing = standingOf(enrollment);
  const order = orderOf(enrollment);
  if (standing === 'waiting') return 'waitlist';
  if (order && doneRefundsOf(order).length > 0) return 'refunded';
  if (standing === 'cancelled') return 'canceled';
  return order?.state === 'unpaid' ? 'pending' : 'paid';
}

function orderFields(order: Order) {
  // With no payment to show, the last attempt stands in, so that its status and remark can still
  // be seen. With neither, the payment fields are left out altogether.
  const payment = paymentOf(order) ?? attemptsOf(order).at(-1);
  const gateway = payment && gatewayOf(payment);
  // The deadline is given only while the order is unpaid. The transaction number is the first one
  // present of the gateway's two and the payment's own. consumeCount is set only for a card that
  // counts uses: a worth of 2 on such a card gives 2, while on other cards the field is undefined.
  return {
    orderId: order.id,
    orderNo: order.no,
    orderStatus: orderStatusOf(order),
    orderCreatedAt: isoText(order.createdAt),
    amount: order.amount,
    discountAmount: offerOn(order),
    payExpiresAt: order.state === 'unpaid' ? isoText(order.payBy) : null,
    ...(payment && {
      paymentId: payment.id,
      paymentStatus: paymentStatusOf(payment),
      paymentAmount: payment.cash,
      paymentProvider: providerOf(payment),
      paymentRemark: payment.remark,
      paidAt: isoTextOrNull(payment.paidAt),
      providerTxnId: gateway?.transactionId ?? gateway?.tradeNo ?? payment.txnNo,
      cardId: payment.card?.cardId,
      consumeCount: payment.card?.itemType === ITEM_TYPE.count ? payment.card.worth : undefined,
    }),
  };
}

/**
 * A failed charge to the card takes precedence over the remark of a cancellation. cancelRemarkOf
 * is a const declared further down, which works as long as nothing calls this while the module is
 * loading.
 */
const waitRemarkOf = (enrollment: PlayEnrollment) =>
  enrollment.wait?.cardFault ? `未能自动扣费：${enrollment.wait.cardFault}` : cancelRemarkOf(enrollment);

/**
 * Looks in the log only for a wait that was never served. An enrollment without a wait gives
 * undefined, which is not null, and so an empty text, as does a log without a cancellation.
 */
const cancelRemarkOf = ({ id, wait }: PlayEnrollment) =>
  wait?.servedAt === null
    ? String(logOf('enrollment', id).find(({ action }) => action === 'cancel')?.detail.remark ?? '')
    : '';

const whoAndWhat = (enrollment: PlayEnrollment) => ({
  id: enrollment.id,
  playId: enrollment.session.id,
  playName: enrollment.session.name,
  ...timesOf(enrollment.session),
  ...playerOf(enrollment),
  createdAt: isoText(enrollment.createdAt),
});

/**
 * A place counts as transferred once a buyer whose offer names this very enrollment object as
 * seller has paid; a buyer who has yet to pay does not count. Without an order, the fields of
 * orderFields are absent rather than null.
 */
export function enrollmentToWire(enrollment: PlayEnrollment) {
  const { session, rollCall, wait } = enrollment;
  const order = orderOf(enrollment);
  return {
    ...whoAndWhat(enrollment),
    price: session.price,
    status: ENROLL_STATUS[standingOf(enrollment)],
    signStatus: rollCall ? SIGN_STATUS[rollCall.answer] : NOT_SIGNED,
    signTime: isoTextOrNull(rollCall?.at),
    waitlistStatus: wait && waitStatusOf(enrollment),
    waitlistRemark: waitRemarkOf(enrollment),
    transferAlternateId: offerOf(enrollment)?.id ?? null,
    isTransferred: enrollmentsOf(session).some(
      (buyer) => buyer.offer?.seller === enrollment && hasPaid(buyer),
    ),
    orderRemark: enrollment.remark,
    ...(order && orderFields(order)),
  };
}

/**
 * While there is neither a card fault nor a cancellation remark, waitRemarkOf gives an empty text,
 * and the || lets the enrollment's own remark show instead.
 */
export const waitToWire = (enrollment: PlayEnrollment) => ({
  ...whoAndWhat(enrollment),
  status: waitStatusOf(enrollment),
  remark: waitRemarkOf(enrollment) || enrollment.remark,
});
