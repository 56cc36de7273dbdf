/*
 * Turns lessons, enrollments and orders into the flat objects that the routes send. Status codes
 * are worked out at the moment of reading, from the seat, its lesson, the queue and the refunds,
 * and are not stored as such. enrollmentToWire builds on orderToWire and merges its fields into
 * the same object, so the names of the two must not collide. The lookups of file, attendee name
 * and status are exported, since other routes need the same answers.
 */
import { endMinutesOf, isoText, isoTextOrNull, minutesOf } from '../../core/clock.ts';
import {
  amountDue,
  attemptsOf,
  doneRefundsOf,
  openRefundOf,
  paymentOf,
  type Order,
} from '../../core/ledger.ts';
import { fileOf, trainees, type MemberFile } from '../../core/memberFiles.ts';
import { refuse } from '../../core/refusal.ts';
import { stores } from '../../core/stores.ts';
import { courts } from '../../platform/booking/records.ts';
import { heldCards, ITEM_TYPE } from '../../platform/cards/records.ts';
import { coachesOf, coachNamesOf, type Lesson } from '../../platform/course/records.ts';
import { LESSON_STATUS } from '../../platform/course/wire.ts';
import {
  enrolledIn,
  freeOf,
  offerOf,
  queueOf,
  standingOffersIn,
  takenOf,
} from '../../platform/signup/places.ts';
import {
  courtNamesOf,
  dayOfSession,
  orderOf,
  signStatusOf,
  type Enrollment,
} from '../../platform/signup/records.ts';
import { phoneOf } from '../members/records.ts';

export const STATUS = { enrolled: 1, waiting: 2, cancelled: 3, completed: 4 } as const;
/**
 * Refunding and partlyRefunded are no states of an order; orderStatusOf derives them from the
 * refunds of a paid one.
 */
const ORDER_STATUS = {
  unpaid: 1,
  paid: 2,
  cancelled: 3,
  refunding: 4,
  refunded: 5,
  partlyRefunded: 6,
} as const;
const PAYMENT_STATUS = { waiting: 1, paid: 2, refunded: 3, closed: 4 } as const;

export function planToWire(lesson: Lesson) {
  const people = enrolledIn(lesson);
  // alternateCount is the length of the queue or, if nobody waits, the standing offers as a
  // negative number: two waiting give 2, an empty queue with one offer gives -1. signCount
  // includes everyone with an answer, also the absent. The unit counts are sent as text, so 2
  // becomes "2.00".
  return {
    id: lesson.id,
    name: lesson.name,
    stadiumId: lesson.storeId,
    courseId: lesson.course.id,
    classId: lesson.classId,
    date: dayOfSession(lesson),
    startMin: minutesOf(lesson.startsAt),
    endMin: endMinutesOf(lesson.endsAt),
    status: LESSON_STATUS[lesson.state],
    coachIds: lesson.coachIds,
    coachName: coachNamesOf(lesson),
    createdBy: lesson.createdBy,
    coachCanManage: lesson.coachCanManage,
    spaceName: courtNamesOf(lesson).join('、'),
    spaceInfo: lesson.courtIds.map((id) => ({ spaceId: id, spaceName: courts.need(id).name })),
    totalCount: lesson.places,
    minUseCount: lesson.minPlaces,
    useCount: takenOf(lesson),
    surplusCount: freeOf(lesson),
    participantCount: people.length,
    signCount: people.filter(({ rollCall }) => rollCall).length,
    alternateCount: queueOf(lesson).length || 0 - standingOffersIn(lesson).length,
    isAlternate: lesson.takesWaitlist,
    isHide: lesson.hidden,
    isPrivate: lesson.course.isPrivate,
    consumeCount: lesson.unitsPerSeat.toFixed(2),
    coachCount: lesson.unitsPerCoach.toFixed(2),
    price: lesson.price,
    experiencePrice: lesson.trialPrice,
    confirmTime: lesson.confirmMinutes,
    confirmStatus: lesson.state === 'confirmed' ? 2 : 1,
  };
}

export const planDetailToWire = (lesson: Lesson) => ({
  ...planToWire(lesson),
  coaches: coachesOf(lesson).map(({ id, name, avatar, intro }) => ({ id, name, avatar, intro })),
});

/** Taking a seat or joining a queue opens the file. */
export const fileOfSeat = ({ memberId, session }: Enrollment): MemberFile =>
  fileOf(memberId, stores.need(session.storeId).businessId) ?? refuse('会员不存在', 404);

/**
 * The trainee who attends, or the holder of the file if none was chosen.
 */
export const attendeeNameOf = (seat: Enrollment) =>
  trainees.get(seat.traineeId ?? 0)?.name ?? fileOfSeat(seat).name;

/**
 * The queue decides, not the stored state: a seat can still say waiting after its wait ran out,
 * and then it reads as cancelled. A place held turns completed together with its lesson.
 */
export function statusOf(seat: Enrollment): number {
  if (seat.state !== 'enrolled') {
    return queueOf(seat.session).includes(seat) ? STATUS.waiting : STATUS.cancelled;
  }
  return seat.session.state === 'completed' ? STATUS.completed : STATUS.enrolled;
}

/**
 * An open refund is looked for before finished ones, so a second refund in progress shows as
 * refunding. Finished refunds on an order that is still paid mean that only part went back.
 */
function orderStatusOf(order: Order): number {
  if (order.state !== 'paid') return ORDER_STATUS[order.state];
  if (openRefundOf(order)) return ORDER_STATUS.refunding;
  return doneRefundsOf(order).length > 0 ? ORDER_STATUS.partlyRefunded : ORDER_STATUS.paid;
}

function orderToWire(order: Order) {
  const paid = paymentOf(order);
  // Without a successful payment the latest attempt is shown, so its id, status and remark are
  // visible. Amount and time paid come from the successful one alone.
  const payment = paid ?? attemptsOf(order).at(-1);
  const charge = paid?.card;
  const source = charge ? 'card_consume_log' : 'payment';
  // A card's charge fills consumeCount if the card item counts uses and consumeWorth if it holds
  // value; in other cases consumeCount falls back to the lesson units of the order. The time of
  // update is the last finished refund, else the payment, else the creation. A refunded order
  // overrides the state of its payment.
  return {
    orderId: order.id,
    orderNo: order.no,
    orderStatus: orderStatusOf(order),
    orderTitle: order.title,
    orderRemark: order.remark || (order.detail as Enrollment).remark,
    orderCreatedAt: isoText(order.createdAt),
    orderUpdatedAt: isoText(doneRefundsOf(order).at(-1)?.completedAt ?? paid?.paidAt ?? order.createdAt),
    payExpiresAt: order.state === 'unpaid' ? isoText(order.payBy) : null,
    dueAmount: order.amount,
    cashAmount: order.state === 'unpaid' ? amountDue(order) : 0,
    paidAt: isoTextOrNull(paid?.paidAt),
    paidAmount: charge?.value ?? paid?.cash ?? 0,
    paidAmountSource: paid ? source : 'none',
    paymentId: payment?.id,
    paymentStatus: payment && PAYMENT_STATUS[order.state === 'refunded' ? 'refunded' : payment.state],
    paymentRemark: payment?.remark,
    cardId: charge?.cardId,
    cardName: charge && heldCards.need(charge.cardId).terms.name,
    cardItemType: charge?.itemType,
    consumeCount: charge?.itemType === ITEM_TYPE.count ? charge.worth : order.usage?.lessonUnits,
    consumeWorth: charge?.itemType === ITEM_TYPE.value ? charge.worth : undefined,
  };
}

export function enrollmentToWire(seat: Enrollment) {
  const { wait, trial } = seat;
  const file = fileOfSeat(seat);
  const order = orderOf(seat);
  // The offer made of this seat, which sets the transferPending fields. seat.offer below is the
  // other side: the offer through which this member got the place, hence its seller.
  const offer = offerOf(seat);
  // Once there is an order, its payment deadline replaces the cutoff of the wait. A trial of the
  // whole lesson is marked by isTrial alone, without a segment.
  return {
    id: seat.id,
    memberId: file.id,
    memberName: file.name,
    memberPhone: phoneOf(file),
    traineeId: seat.traineeId,
    traineeName: trainees.get(seat.traineeId ?? 0)?.name,
    status: statusOf(seat),
    signStatus: signStatusOf(seat),
    isTrial: trial !== null,
    trialSegment: trial?.segment === 'whole' ? undefined : trial?.segment,
    ...(order && orderToWire(order)),
    transferPending: offer !== undefined,
    transferDeadline: isoTextOrNull(offer?.until),
    transferredFromMemberId: seat.offer && fileOfSeat(seat.offer.seller).id,
    promotedAt: isoTextOrNull(wait?.servedAt),
    waitlistDeadline: wait && isoTextOrNull(order?.payBy ?? wait.cutoff),
    waitlistRemark: wait?.cardFault && `未能自动扣费：${wait.cardFault}。`,
    waitlistCardName: heldCards.get(wait?.cardId ?? 0)?.terms.name,
  };
}
