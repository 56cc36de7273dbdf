import { payByCard, quoteOnCard, type Purchase } from '../cards/paying.ts';
import { balanceOf } from '../cards/standing.ts';
import { heldCards } from '../cards/records.ts';
import { MINUTE, now } from '../../core/clock.ts';
import {
  defineOrderKind,
  openRefundOf,
  payOrder,
  refundOrder,
  refundStageByStart,
  type Credit,
  type KindRules,
  type MemberOrder,
  type Order,
} from '../../core/ledger.ts';
import { Refusal, refuse } from '../../core/refusal.ts';
import { liveOrderOf, offerOf, queueOf, vacancyOf } from './places.ts';
import { waiters, type Session, type Signup } from './records.ts';

const SERVED_PAY_WINDOW = 15 * MINUTE;

type Placing = Pick<MemberOrder, 'memberId'> &
  Partial<Pick<Order, 'id' | 'payBy'> & { credit: Partial<Credit> } & Omit<Signup, 'session'>>;

type PlaceOrder = ReturnType<typeof defineOrderKind<Signup>>['place'];

const placeOrderOf = new Map<Session['kind'], PlaceOrder>();

/** Registers the orders of one kind of session. The subject says how they look; places follow the rules here. */
export function defineSignupKind<S extends Session>(
  kind: S['kind'],
  looks: Pick<KindRules<Signup<S>>, 'describe' | 'topFields'>,
) {
  const signups = defineOrderKind<Signup<S>>(kind, {
    ...looks,
    line: kind === 'schedule' ? 'edu' : 'play',
    refundStage: (order) =>
      offerOf(order) ? refuse('该名额正在代卖，请先取消代卖') : refundStageByStart(order),
    onPaid({ detail }) {
      const sold = detail.offer?.order;
      if (sold?.state === 'paid' && !openRefundOf(sold)) refundOrder(sold, '名额已代卖', 'done');
    },
    onCancelled: ({ detail }) => serveQueue(detail.session),
    onRefunded: ({ detail }) => serveQueue(detail.session),
  });
  placeOrderOf.set(kind, signups.place as PlaceOrder);
  return signups;
}

export const purchaseOf = (session: Session, memberId: number): Purchase => ({
  kind: session.kind,
  memberId,
  storeId: session.storeId,
  amount: session.price,
  coupon: null,
  period: { startsAt: session.startsAt, endsAt: session.endsAt },
});

/** Takes a place unchecked. One that costs nothing is paid at once. */
export function placeSignup(
  session: Session,
  { offer = null, remark = '', ...placing }: Placing,
): Order<Signup> {
  const place = placeOrderOf.get(session.kind) ?? refuse('暂不支持报名');
  const { storeId, amount, period } = purchaseOf(session, placing.memberId);
  const order = place({
    ...placing,
    storeId,
    amount,
    period,
    title: session.name,
    detail: { session, offer, remark },
  });
  if (amount === 0) payOrder(order, { method: 'free' });
  return order;
}

/** Gives every vacant place to the next in the queue. */
export function serveQueue(session: Session): void {
  const [waiter] = queueOf(session);
  const vacancy = waiter && vacancyOf(session);
  if (!waiter || !vacancy) return;

  waiter.outcome = 'served';
  const { memberId, remark, cardId } = waiter;
  const order = placeSignup(session, { ...vacancy, memberId, remark, payBy: now() + SERVED_PAY_WINDOW });
  try {
    if (cardId) payByCard(order, cardId);
  } catch (error) {
    // A card that can no longer pay leaves the order to the member.
    if (!(error instanceof Refusal)) throw error;
  }
  serveQueue(session);
}

export const coversPlace = (session: Session, memberId: number, cardId: number) =>
  quoteOnCard(purchaseOf(session, memberId), cardId).actualWorth <= balanceOf(heldCards.need(cardId));

export interface SignupRequest {
  memberId: number;
  advisorId: number | null;
  remark: string;
  /** Set when the member is willing to wait for a place. */
  waitlist: { cardId: number; cutoffMinutes: number } | null;
}

function joinQueue(session: Session, { memberId, remark, waitlist }: SignupRequest): void {
  if (!waitlist || !session.takesWaitlist) refuse('名额已满', 409);
  const { cardId, cutoffMinutes } = waitlist;
  const cutoff = session.startsAt - Math.max(0, cutoffMinutes) * MINUTE;
  if (queueOf(session).some((waiter) => waiter.memberId === memberId)) refuse('你已在本场的候补队列中');
  if (cutoff <= now()) refuse('候补截止时间已过，请重新选择');
  if (cardId && !coversPlace(session, memberId, cardId)) refuse('会员卡余额不足');
  waiters.add({ session, memberId, cardId, cutoff, remark, outcome: null });
}

/** Answers the order for a place, or null when the member was put on the waitlist. */
export function signUp(session: Session, request: SignupRequest): Order | null {
  const { memberId, advisorId, remark } = request;
  if (session.startsAt <= now()) refuse('本场已开始，无法报名');
  // Asking again, as after a lost reply, finds the order that is still to be paid.
  const held = liveOrderOf(session, memberId);
  if (held) return held.state === 'unpaid' ? held : refuse('你已报名，请勿重复报名');

  const vacancy = vacancyOf(session);
  if (vacancy) return placeSignup(session, { ...vacancy, memberId, credit: { advisorId }, remark });
  joinQueue(session, request);
  return null;
}
