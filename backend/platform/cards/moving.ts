// How worth leaves a card other than by paying: refund, transfer, leveling, and the fee for an extension.

import { DAY, now } from '../../core/clock.ts';
import {
  awaitsReview,
  openRefundOf,
  orders,
  paymentOf,
  refundableOf,
  refundOrder,
  watchLedger,
  type Order,
  type Refund,
  type RefundStage,
  type RefundTerms,
} from '../../core/ledger.ts';
import { openMemberFile } from '../../core/memberFiles.ts';
import { refuse } from '../../core/refusal.ts';
import { sumOf } from '../../core/sums.ts';
import { issueCard, setOpening } from './buying.ts';
import {
  EXTENSION_STATUS,
  extensions,
  heldCards,
  moveCard,
  movements,
  movementsOf,
  PAID_TYPE,
  type CardItem,
  type CardType,
  type Extension,
  type HeldCard,
  type Movement,
} from './records.ts';
import { COOLING_OFF_DAYS, PENALTY_RATE } from './refundTerms.ts';
import {
  awaitedOn,
  balanceOf,
  CARD_STATUS,
  checkSpendable,
  heldOn,
  leftOn,
  saleOf,
  shareOf,
  statusOf,
  totalOf,
  usesOf,
  valueLeftOf,
  valueOf,
  valueToReach,
} from './standing.ts';

function checkMovable(card: HeldCard): void {
  const { pending, cancelled, deleted, refunding } = CARD_STATUS;
  if ([pending, cancelled, deleted, refunding].some((status) => status === statusOf(card))) {
    refuse('该卡当前状态不能操作');
  }
}

/** Figures that are set anew would be wrong once finance has decided on a top-up. */
export function checkSettled(card: HeldCard): void {
  checkMovable(card);
  if (awaitedOn(card) > 0) refuse('充值款待财务核验，核验后才能操作');
}

export function checkHolds(card: HeldCard, worth: number): void {
  checkMovable(card);
  if (!(worth > 0)) refuse('数量必须大于 0');
  checkSpendable(card, worth, '超过会员卡的剩余储值量');
}

/** The orders whose money is on the card, and can go back: the latest first, the sale last. */
export const fundingOf = (card: HeldCard): Order[] =>
  movementsOf(card.id)
    .flatMap(({ kind, orderId }) =>
      orderId && (kind === 'sale' || kind === 'top-up') ? orders.need(orderId) : [],
    )
    .filter((order) => {
      const payment = order.state === 'paid' && paymentOf(order);
      return payment && !payment.card && !awaitsReview(payment);
    })
    .toReversed();

export const refundableOnCard = (card: HeldCard) => sumOf(fundingOf(card), (order) => refundableOf(order));

/** What the contract lets the business keep of a value that is handed back. */
export function penaltyRateOf(card: HeldCard, askedAt = now()): number {
  const sale = fundingOf(card).at(-1);
  const paidAt = (sale && paymentOf(sale)?.paidAt) ?? 0;
  const isUnused = heldOn(card) === totalOf(card);
  return isUnused && askedAt < paidAt + COOLING_OFF_DAYS * DAY ? 0 : PENALTY_RATE;
}

export const lessPenalty = (card: HeldCard, value: number, askedAt?: number) =>
  value - Math.round(value * penaltyRateOf(card, askedAt));

export interface CardRefund extends Omit<RefundTerms, 'fee' | 'snapshot'> {
  worth: number;
  amount: number;
  /** When the refund was asked for, if it had to be approved first. */
  askedAt?: number;
}

/**
 * Hands `worth` back for `amount`; the difference to its value is the fee. No payment gives back more than it brought,
 * so a card that was topped up may get several refunds, each for its share of the worth.
 */
export function refundCard(
  card: HeldCard,
  reason: string,
  stage: RefundStage,
  request: CardRefund,
): Refund[] {
  const { worth, amount, kind } = request;
  checkHolds(card, worth);
  const value = valueOf(card, worth);
  const funding = fundingOf(card);
  if (funding.length === 0) refuse('该卡没有可退的收款');
  if (funding.some(openRefundOf)) refuse('退款申请已提交，请勿重复申请');
  if (!Number.isInteger(amount) || amount < 0) refuse('退款金额不正确');
  if (amount > refundableOnCard(card) || (kind !== 'special' && amount > value)) {
    refuse('退款金额超过可退金额');
  }

  const snapshot = {
    cardId: card.id,
    worth: totalOf(card),
    worthLeft: balanceOf(card),
    valueLeft: valueLeftOf(card),
    penaltyRate: penaltyRateOf(card, request.askedAt),
  };
  const rest = { amount, worth, fee: Math.max(0, value - amount) };
  const made: Refund[] = [];
  for (const order of funding) {
    const cents = Math.min(rest.amount, refundableOf(order));
    if (cents === rest.amount) {
      return [...made, refundOrder(order, reason, stage, { ...request, ...rest, snapshot })];
    }
    if (cents === 0) continue;
    const share = { amount: cents, worth: Math.floor((worth * cents) / amount) };
    made.push(refundOrder(order, reason, stage, { ...request, ...share, snapshot }));
    rest.amount -= share.amount;
    rest.worth -= share.worth;
  }
  return made;
}

/** Its days run from the first use that is left, unless somebody opened it by hand. */
function takeBackOpening(card: HeldCard, order: Order): void {
  if (card.openedBy !== order.id || card.opening !== 'first-use') return;
  const first = usesOf(card).at(-1);
  heldCards.update(card, { openedAt: first?.paidAt ?? null, openedBy: first?.order.id });
}

/** What a card had paid for was refunded: its holder has that worth again, also on a card that was refunded since. */
function giveBackFor(order: Order): void {
  const card = heldCards.get(paymentOf(order)?.card?.cardId ?? 0);
  if (!card) return;
  takeBackOpening(card, order);
  if (card.state !== 'closed' || balanceOf(card) <= 0) return;
  heldCards.update(card, { state: 'active' });
  const sale = saleOf(card);
  if (sale?.state === 'refunded') orders.update(sale, { state: 'paid' });
}

watchLedger({
  // The card was released when the refund was refused, and may have been used since.
  beforeRefundApproved(_, { stage, snapshot, worth }) {
    if (snapshot && stage === 'refused') checkHolds(heldCards.need(snapshot.cardId), worth);
  },
  onRefunded(order, { snapshot, worth, appliedBy }) {
    if (!snapshot) return giveBackFor(order);
    const card = heldCards.need(snapshot.cardId);
    // While the refund waited, a time card has run on, and another may have been topped up at another price.
    const left = leftOn(card);
    const taken = Math.min(worth, left.worth);
    const asked = { worth: snapshot.worthLeft, value: snapshot.valueLeft };
    const value = taken === left.worth ? left.value : shareOf(taken, asked);
    moveCard(card, 'refund', -taken, -value, { orderId: order.id, by: appliedBy });
    if (heldOn(card) <= 0) heldCards.update(card, { state: 'closed' });
  },
});

interface CardTransfer {
  /** What the old card gives up. */
  worth: number;
  toMemberId: number;
  type: CardType;
  /** With the worth, price and validity of the new card. What its price is short of the value given up is the fee. */
  item: CardItem;
  by: number;
}

/** Answers the new card, which has no order: no money changes hands. */
export function transferCard(card: HeldCard, { worth, toMemberId, type, item, by }: CardTransfer): HeldCard {
  checkHolds(card, worth);
  const value = valueOf(card, worth);
  if (item.price > value) refuse('转入价值不能高于转出价值');
  const { storeId, advisorId, coachId } = card;
  const fields = { memberId: toMemberId, storeId, advisorId, coachId, orderId: null };
  const received = issueCard(type, item, { ...fields, state: 'active', opening: 'at-once' });
  openMemberFile(toMemberId, storeId);
  moveCard(card, 'transfer', -worth, -value, { otherCardId: received.id, by });
  moveCard(received, 'transfer', item.worth, item.price, { otherCardId: card.id, by });
  setOpening(received, received.opening);
  return received;
}

/** Sets the card's total and what is left of it to new figures, by a movement over the difference. */
export function levelCard(card: HeldCard, to: Pick<Movement, 'total' | 'worth' | 'value'>, by: number): void {
  checkSettled(card);
  if (!(to.worth >= 0 && to.value >= 0 && to.total >= to.worth)) refuse('平账数值不正确');
  const source = { total: to.total - totalOf(card), by };
  const movement = moveCard(card, 'leveling', to.worth - balanceOf(card), 0, source);
  movements.update(movement, { value: valueToReach(card, to.value) });
}

export function voidCard(card: HeldCard, by: number): void {
  checkSettled(card);
  moveCard(card, 'void', -balanceOf(card), -valueLeftOf(card), { total: 0, by });
  heldCards.update(card, { state: 'closed' });
}

export function grantExtension(extension: Extension, by: number | null = null): void {
  if (extension.status !== EXTENSION_STATUS.unsigned) refuse('该续期已处理');
  const card = heldCards.need(extension.cardId);
  const fee = extension.paidType === PAID_TYPE.fromValue ? (extension.paidWorth ?? extension.paidAmount) : 0;
  if (fee > 0) {
    checkHolds(card, fee);
    const { id: feeId } = moveCard(card, 'extension-fee', -fee, -valueOf(card, fee), { total: 0, by });
    extensions.update(extension, { feeId });
  }
  extensions.update(extension, { status: EXTENSION_STATUS.granted });
}
