// The life of an enrollment. Members' and staff's routes change one only through these.

import { DAY, hhmm, MINUTE, minutesOf, now } from '../../core/clock.ts';
import {
  cancelOrder,
  defineOrderKind,
  isLive,
  paymentOf,
  payOrder,
  refundOrder,
  refundStageByStart,
  setPayDeadline,
  type KindRules,
  type Order,
  type OrderDraft,
  type Refund,
} from '../../core/ledger.ts';
import { logOperation } from '../../core/log.ts';
import { openMemberFile } from '../../core/memberFiles.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { Refusal, refuse } from '../../core/refusal.ts';
import { toHundredths } from '../../core/sums.ts';
import { payByCard, quoteOnCard, type Purchase } from '../cards/paying.ts';
import { heldCards, ITEM_TYPE, type HeldCard } from '../cards/records.ts';
import { balanceOf } from '../cards/standing.ts';
import { checkCourtsFree } from './courtClash.ts';
import {
  enrolledIn,
  enrollmentOf,
  isSettled,
  isUpcoming,
  offerOf,
  queueOf,
  takesSignups,
  vacancyOf,
} from './places.ts';
import { dayOfSession, enrollments, orderOf, type Enrollment, type Session } from './records.ts';

const SERVED_PAY_WINDOW = 15 * MINUTE;

/** What the caller may say about the order: who gets the credit, when it is due, a price of its own. */
type OrderTerms = Partial<
  Omit<OrderDraft<Enrollment>, 'memberId' | 'storeId' | 'period' | 'usage' | 'detail'>
>;

export interface Seating extends Partial<
  Pick<Enrollment, 'id' | 'traineeId' | 'seats' | 'trial' | 'offer' | 'remark'>
> {
  memberId: number;
  /** Who enrolls them, unless they do it themselves. */
  staffId?: number;
  /** Null gives the seats without an order. */
  order?: OrderTerms | null;
}

const placeOrderOf = new Map<Session['kind'], (draft: OrderDraft<Enrollment>) => Order>();

const watchers: ((enrollment: Enrollment) => void)[] = [];

/** Hears of every cancellation and roll call. */
export const watchEnrollments = (watcher: (enrollment: Enrollment) => void) => void watchers.push(watcher);

/** Whoever was called present after asking has had the lesson. Not for plays: there a call cannot be corrected. */
function checkStayedAway({ session, rollCall }: Enrollment, { askedAt }: Refund): void {
  if (session.kind !== 'schedule' || session.state === 'cancelled') return;
  if (rollCall?.answer === 'present' && rollCall.at >= askedAt) {
    refuse('学员已签到，不能退款。请拒绝这项申请；没有来过的，请先更正点到');
  }
}

/** Registers the orders of one kind of session. The subject says how they look; places follow the rules here. */
export function defineSignupKind<S extends Session>(
  kind: S['kind'],
  looks: Pick<KindRules<Enrollment<S>>, 'describe' | 'topFields'>,
) {
  const releaseIfOver = (order: Order<Enrollment>, by?: Releaser) => {
    if (!isLive(order) && order.detail.orderId === order.id) release(order.detail, by);
  };
  const signups = defineOrderKind<Enrollment<S>>(kind, {
    ...looks,
    line: kind === 'schedule' ? 'edu' : 'play',
    endedEarly: ({ detail }) => detail.session.state === 'completed',
    refundStage: (order) =>
      offerOf(order.detail) ? refuse('该名额正在代卖，请先取消代卖') : refundStageByStart(order),
    beforeRefundApproved: ({ detail }, refund) => checkStayedAway(detail, refund),
    onPaid: ({ detail }) => completeResale(detail),
    onCancelled: (order) => releaseIfOver(order),
    onRefunded: (order, refund) => releaseIfOver(order, { staffId: refund.appliedBy, remark: refund.reason }),
  });
  placeOrderOf.set(kind, (draft) => signups.place(draft as OrderDraft<Enrollment<S>>));
  return signups;
}

export const purchaseOf = (session: Session, memberId: number, seats = 1): Purchase => ({
  kind: session.kind,
  memberId,
  storeId: session.storeId,
  amount: session.price * seats,
  usage: { seats, lessonUnits: toHundredths(session.unitsPerSeat * seats) },
  coupon: null,
  period: { startsAt: session.startsAt, endsAt: session.endsAt },
});

export const coversPlace = (session: Session, memberId: number, cardId: number, seats = 1) =>
  quoteOnCard(purchaseOf(session, memberId, seats), cardId).actualWorth <= balanceOf(heldCards.need(cardId));

/** Nothing comes off a time card, so it is good for its holder alone. */
export const paysOneSeatOnly = ({ terms }: HeldCard) => terms.itemType === ITEM_TYPE.days;

export const titleOf = (session: Session) =>
  `${dayOfSession(session)} ${hhmm(minutesOf(session.startsAt))} 的「${session.name}」`;

function addEnrollment(session: Session, seating: Seating, wait: Enrollment['wait']): Enrollment {
  const { memberId, traineeId = null, seats = 1, trial = null, offer = null, remark = '', staffId } = seating;
  const enrollment = enrollments.adopt({
    id: seating.id ?? enrollments.nextId,
    session,
    memberId,
    traineeId,
    seats,
    state: wait ? 'waiting' : 'enrolled',
    orderId: null,
    rollCall: null,
    trial,
    wait,
    offer,
    remark,
    createdAt: now(),
  });
  logOperation('enrollment', enrollment.id, 'enroll', { staffId, waitlist: wait !== null });
  return enrollment;
}

/** An order that costs nothing is paid at once. */
function charge(enrollment: Enrollment, terms: OrderTerms): Order {
  const { session, memberId, seats } = enrollment;
  const place = placeOrderOf.get(session.kind) ?? refuse('暂不支持报名');
  const { storeId, amount, period, usage } = purchaseOf(session, memberId, seats);
  const order = place({
    title: session.name,
    amount,
    ...terms,
    memberId,
    storeId,
    period,
    usage,
    detail: enrollment,
  });
  enrollment.orderId = order.id;
  if (order.amount === 0) payOrder(order, { method: 'free' });
  return order;
}

/** Takes the seats unchecked: for seeds that know them to be free. */
export function placeEnrollment(session: Session, seating: Seating): Enrollment {
  const enrollment = addEnrollment(session, seating, null);
  if (seating.order === null) {
    openMemberFile(seating.memberId, session.storeId);
    completeResale(enrollment);
  } else {
    charge(enrollment, { createdBy: seating.staffId, ...seating.order });
  }
  return enrollment;
}

interface Releaser {
  staffId?: number | null;
  remark?: string;
}

function release(enrollment: Enrollment, by: Releaser = {}): void {
  if (enrollment.state === 'cancelled') return;
  enrollment.state = 'cancelled';
  logOperation('enrollment', enrollment.id, 'cancel', { ...by });
  for (const watcher of watchers) watcher(enrollment);
  serveQueue(enrollment.session);
}

/** The buyer owes nothing more, so the seller leaves and gets their money back. */
function completeResale({ offer }: Enrollment): void {
  if (!offer || !isSettled(offer.seller)) return;
  const { seller } = offer;
  const order = orderOf(seller);
  release(seller, { remark: '名额已代卖' });
  notifyMember(seller.memberId, {
    title: '名额已代卖',
    content: `${titleOf(seller.session)}已有人接手你的名额。`,
    link: order ? `/orders/${order.id}` : undefined,
  });
  // Money that came offline has to be handed back by finance.
  const payment = order && paymentOf(order);
  if (order && payment) refundOrder(order, '名额已代卖', payment.review ? 'finance' : 'done');
}

/** Gives every vacant place to the next in the queue. */
export function serveQueue(session: Session): void {
  const [waiter] = takesSignups(session) ? queueOf(session) : [];
  const vacancy = waiter && vacancyOf(session);
  if (!waiter?.wait || !vacancy) return;

  const { wait } = waiter;
  enrollments.update(waiter, { ...vacancy, state: 'enrolled' });
  wait.servedAt = now();
  logOperation('enrollment', waiter.id, 'promote');
  const order = charge(waiter, { payBy: now() + SERVED_PAY_WINDOW });
  try {
    if (wait.cardId && order.state === 'unpaid') payByCard(order, wait.cardId);
  } catch (error) {
    // A card that can no longer pay leaves the order to the member.
    if (!(error instanceof Refusal)) throw error;
    wait.cardFault = error.message;
  }
  const next =
    order.state === 'paid' ? '请准时到场' : `请在 ${SERVED_PAY_WINDOW / MINUTE} 分钟内到订单中支付`;
  notifyMember(waiter.memberId, {
    title: '候补成功',
    content: `${titleOf(session)}已为你留出名额，${next}。`,
    link: `/orders/${order.id}`,
  });
  serveQueue(session);
}

export interface SignupRequest extends Omit<Seating, 'offer'> {
  /** Set when the member is willing to wait for a place. */
  waitlist?: { cardId: number; cutoffMinutes: number } | null;
}

/** One waits for one seat, and is charged only on getting it. */
function joinQueue(session: Session, { waitlist, ...seating }: SignupRequest): Enrollment {
  if (!waitlist || !session.takesWaitlist || !takesSignups(session) || (seating.seats ?? 1) > 1) {
    refuse('名额已满', 409);
  }
  const { memberId, traineeId = null } = seating;
  const { cardId, cutoffMinutes } = waitlist;
  const cutoff = session.startsAt - Math.max(0, cutoffMinutes) * MINUTE;
  if (queueOf(session).some((waiter) => waiter.memberId === memberId && waiter.traineeId === traineeId)) {
    refuse(seating.staffId ? '该会员已在候补队列中' : '你已在本场的候补队列中');
  }
  if (cutoff <= now()) refuse('候补截止时间已过，请重新选择');
  if (cardId && !coversPlace(session, memberId, cardId)) refuse('会员卡余额不足');
  openMemberFile(memberId, session.storeId);
  if (seating.staffId) {
    notifyMember(memberId, {
      title: '已加入候补',
      content: `门店已为你加入 ${titleOf(session)}的候补，有空位时会通知你。`,
      link: `/alternate?sid=${session.storeId}`,
    });
  }
  return addEnrollment(session, seating, { cardId, cutoff, servedAt: null, cardFault: '' });
}

/** Seats the member or puts them on the waitlist. Only staff may enroll somebody once the session has begun. */
export function signUp(session: Session, request: SignupRequest): Enrollment {
  const { memberId, traineeId, seats = 1, staffId } = request;
  if (session.state === 'cancelled') refuse('本场已取消');
  // Somebody who attended a lesson unannounced is entered afterwards.
  if (session.state === 'completed' && !(staffId && session.kind === 'schedule')) refuse('本场已结束');
  if (!staffId && !isUpcoming(session)) refuse('本场已开始，无法报名');
  if (!Number.isInteger(seats) || seats < 1) refuse('报名人数不正确');
  // Asking again, as after a lost reply, finds the order that is still to be paid.
  const held = enrollmentOf(session, memberId, traineeId);
  if (held && orderOf(held)?.state === 'unpaid') return held;
  if (held && staffId && session.kind === 'schedule') {
    refuse(`该会员已报名。有空位时可以多带一人：先取消，再用会员卡按 ${held.seats + seats} 人重新报名`);
  }
  if (held) refuse(staffId ? '该会员已报名，请勿重复报名' : '你已报名，请勿重复报名');
  if (session.holdsCourts === 'onceEnrolled' && enrolledIn(session).length === 0) checkCourtsFree(session);

  const vacancy = vacancyOf(session, seats);
  return vacancy ? placeEnrollment(session, { ...request, ...vacancy }) : joinQueue(session, request);
}

/** `signUp` and paying in one step: a card that cannot pay leaves no seat taken. A waiter is charged later. */
export function signUpByCard(session: Session, request: SignupRequest, cardId: number): Enrollment {
  const { memberId, traineeId, seats = 1, staffId } = request;
  const held = enrollmentOf(session, memberId, traineeId);
  if (!held && !coversPlace(session, memberId, cardId, seats)) refuse('会员卡余额不足');
  if (seats > 1 && paysOneSeatOnly(heldCards.need(cardId))) refuse('该卡每场只能报一个名额');

  const enrollment = signUp(session, request);
  if (enrollment.seats !== seats) refuse('该会员已有待支付的报名，请先收款或取消');
  const order = orderOf(enrollment);
  try {
    if (order?.state === 'unpaid') payByCard(order, cardId, { takenBy: staffId });
  } catch (error) {
    if (!held) cancelEnrollment(enrollment, { staffId, remark: '扣卡失败' });
    throw error;
  }
  return enrollment;
}

/** Ends a wait, or gives up seats for which nothing was paid. Paid ones are given up by refunding their order. */
export function cancelEnrollment(enrollment: Enrollment, by: Releaser = {}): void {
  const order = orderOf(enrollment);
  if (enrollment.state === 'cancelled') refuse('该报名已取消');
  if (order?.state === 'paid') refuse('已付款报名不可直接取消，请先退款');
  release(enrollment, by);
  if (order) cancelOrder(order);
}

/** Whoever came stays on the roll: what they owe can still be paid. */
function keepAttendee(enrollment: Enrollment): void {
  const order = orderOf(enrollment);
  if (order?.state === 'unpaid') setPayDeadline(order, Math.max(now(), enrollment.session.endsAt) + DAY);
}

/** Without staff, the member has checked in at the door. Null takes the answer back. */
export function callRoll(
  enrollment: Enrollment,
  answer: NonNullable<Enrollment['rollCall']>['answer'] | null,
  staffId?: number,
): void {
  if (enrollment.state !== 'enrolled' || enrollment.session.state === 'cancelled') {
    refuse('当前报名状态不能点名');
  }
  enrollment.rollCall = answer && { answer, at: now() };
  if (answer === 'present') keepAttendee(enrollment);
  logOperation('enrollment', enrollment.id, 'sign', { staffId, answer });
  for (const watcher of watchers) watcher(enrollment);
}
