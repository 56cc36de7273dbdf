import facts from '../../../assets/legal/facts.json' with { type: 'json' };
import { HOUR, MINUTE, now, today } from '../clock.ts';
import { at } from '../queue.ts';
import { refuse } from '../refusal.ts';
import { sumOf } from '../sums.ts';
import { rulesOf, tell } from './kinds.ts';
import { classOf } from './payments.ts';
import {
  awaitsReview,
  doneRefundsOf,
  isInReview,
  openRefundOf,
  orders,
  paymentOf,
  paysOut,
  refundableOf,
  refunds,
  type Order,
  type Refund,
  type RefundMethod,
  type RefundReview,
  type RefundStage,
} from './records.ts';

const PAYOUT_TIME = 2 * MINUTE;

/** Without any, all the money goes back the way it came. A `fee` alone is taken off that. */
export type RefundTerms = Partial<
  Pick<
    Refund,
    'id' | 'kind' | 'amount' | 'fee' | 'worth' | 'snapshot' | 'path' | 'bank' | 'attachments' | 'appliedBy'
  >
>;

type Verdict = Pick<RefundReview, 'approved' | 'by'> & {
  remark?: string;
  /** Given by someone who may also take back the store's refusal. */
  speaksForStore?: boolean;
};

function refundablePayment(order: Order) {
  const payment = paymentOf(order);
  if (order.state !== 'paid' || !payment) refuse('当前订单状态不能退款');
  if (openRefundOf(order)) refuse('退款申请已提交，请勿重复申请');
  return payment;
}

function checkAmount(order: Order, amount: number, fee: number): void {
  if (![amount, fee].every((cents) => Number.isInteger(cents) && cents >= 0)) refuse('退款金额不正确');
  if (amount > refundableOf(order)) refuse('退款金额超过可退金额');
}

/** The first stage of a refund that needs no review. Money that was taken offline has to be handed back by finance. */
export function unreviewedStage(order: Order): RefundStage {
  const payment = paymentOf(order);
  if (!payment?.cash) return 'done';
  return classOf(payment) === 'online' ? 'processing' : 'finance';
}

/** Moving an order to a later time must not turn a late refund into an early one, so its first start counts. */
export const firstStartOf = ({ period, firstStart }: Order) => firstStart ?? period?.startsAt ?? Infinity;

/** An order is refunded without a review up to this many hours before its start, by a member as at the desk. */
export const { FREE_CANCEL_HOURS } = facts;

export const isFreelyCancelled = (order: Order) => firstStartOf(order) - now() >= FREE_CANCEL_HOURS * HOUR;

/** Neither money nor a card paid for it, so there is nothing to give back and nothing to review. */
export function costNothing(order: Order): boolean {
  const payment = paymentOf(order);
  return payment !== undefined && payment.cash === 0 && !payment.card;
}

/** The rule for anything with a start: automatic until a while before it, reviewed after that, then closed. */
export function refundStageByStart(order: Order): RefundStage {
  if ((order.period && order.period.startsAt <= now()) || order.handIn?.at) refuse('已超过可取消时间');
  return isFreelyCancelled(order) || costNothing(order) ? unreviewedStage(order) : 'store';
}

/** Begins a refund: at the stage that the kind's rules give a member, unless one is named. */
export function refundOrder(
  order: Order,
  reason: string,
  stage?: RefundStage,
  terms: RefundTerms = {},
): Refund {
  const payment = refundablePayment(order);
  const first =
    stage ?? rulesOf(order).refundStage?.(order) ?? refuse('该订单不支持线上退款，请联系场馆处理');
  const { fee = 0, amount = refundableOf(order) - fee } = terms;
  checkAmount(order, amount, fee);
  const refund = refunds.add({
    id: terms.id,
    orderId: order.id,
    paymentId: payment.id,
    stage: first,
    kind: terms.kind ?? 'actual',
    amount,
    fee,
    worth: terms.worth ?? 0,
    snapshot: terms.snapshot ?? null,
    path: terms.path ?? 'original',
    bank: terms.bank ?? null,
    reason,
    attachments: terms.attachments ?? [],
    appliedBy: terms.appliedBy ?? null,
    askedAt: now(),
    storeReview: null,
    financeReview: null,
    method: null,
    failure: '',
    completedAt: null,
  });
  if (first === 'processing') payOut(refund);
  else if (first === 'done') complete(refund);
  else tell(order, (listener) => listener.onRefundWaits?.(order, refund));
  return refund;
}

/** For what its organiser calls off: refunds at any time, and without the store's review. */
export const refundAtOnce = (order: Order, reason: string, terms?: RefundTerms) =>
  refundOrder(order, reason, unreviewedStage(order), terms);

function payOut(refund: Refund): void {
  refunds.update(refund, { stage: 'processing', method: { via: 'original' } });
  at(now() + PAYOUT_TIME, () => refund.stage === 'processing' && complete(refund));
}

const hasMoneyLeft = (order: Order) => refundableOf(order) > sumOf(doneRefundsOf(order), ({ fee }) => fee);

function complete(refund: Refund): void {
  const order = orders.need(refund.orderId);
  refunds.update(refund, { stage: 'done', completedAt: now() });
  const leavesRest = rulesOf(order).leavesRest?.(order, refund) ?? hasMoneyLeft(order);
  if (!leavesRest) orders.update(order, { state: 'refunded' });
  tell(order, (listener) => listener.onRefunded?.(order, refund));
}

const reviewOf = ({ approved, by, remark = '' }: Verdict): RefundReview => ({
  approved,
  by,
  remark,
  at: now(),
});

function turnDown(refund: Refund, review: Partial<Pick<Refund, 'storeReview' | 'financeReview'>>): void {
  const order = orders.need(refund.orderId);
  refunds.update(refund, { ...review, stage: 'refused' });
  tell(order, (listener) => listener.onRefundRefused?.(order, refund));
}

export function reviewAtStore(refund: Refund, verdict: Verdict): void {
  if (refund.stage !== 'store') refuse('该退款已处理');
  if (!verdict.approved) return turnDown(refund, { storeReview: reviewOf(verdict) });
  const order = orders.need(refund.orderId);
  tell(order, (listener) => listener.beforeRefundApproved?.(order, refund));
  refunds.update(refund, { storeReview: reviewOf(verdict), stage: 'finance' });
  tell(order, (listener) => listener.onRefundWaits?.(order, refund));
}

/** Approving a refund that was refused, or whose payout failed, tries it again. */
export const isApprovable = ({ stage }: Refund) =>
  stage === 'finance' || stage === 'failed' || stage === 'refused';

function checkBeforeFinance(refund: Refund, { approved, speaksForStore }: Verdict): void {
  const { stage, storeReview } = refund;
  if (stage === 'store') refuse('请先完成门店审核');
  if (!isApprovable(refund) || (stage === 'refused' && !approved)) refuse('该退款已处理');
  if (storeReview?.approved === false && !speaksForStore) {
    refuse('该退款已处理：已被门店驳回，请由店长或超级管理员重试', 403);
  }
}

function approve(refund: Refund, verdict: Verdict, method: RefundMethod): void {
  const order = orders.need(refund.orderId);
  const payment = paymentOf(order);
  if (payment && awaitsReview(payment)) refuse('这笔收款还没有确认到账，请先在「收款记录」里核对');
  if (refund.stage === 'refused') {
    // Another refund may have been asked for since.
    refundablePayment(order);
    checkAmount(order, refund.amount, refund.fee);
  }
  tell(order, (listener) => listener.beforeRefundApproved?.(order, refund));
  if (refund.storeReview?.approved === false) refunds.update(refund, { storeReview: reviewOf(verdict) });
  const movesMoney = paysOut(refund) && refund.amount > 0;
  refunds.update(refund, { financeReview: reviewOf(verdict), method, failure: '', completedAt: null });
  if (movesMoney && method.via === 'original') payOut(refund);
  else complete(refund);
}

export function reviewInFinance(
  refund: Refund,
  verdict: Verdict,
  method: RefundMethod = { via: 'original' },
): void {
  checkBeforeFinance(refund, verdict);
  if (!verdict.approved) {
    turnDown(refund, { financeReview: reviewOf(verdict) });
  } else if (refund.path === 'bank' && paysOut(refund)) {
    refuse('对公 / 现金转账退款需上传打款凭证，请在网页后台完成');
  } else {
    approve(refund, verdict, method);
  }
}

/** Finance has sent the money to the payee's bank account, which it records outside the app. */
export function transferRefund(refund: Refund): void {
  const verdict = { approved: true, by: null };
  checkBeforeFinance(refund, verdict);
  approve(refund, verdict, { via: 'offline', channel: '银行转账', day: today() });
}

export function failRefund(refund: Refund, failure: string): void {
  if (refund.stage !== 'processing') refuse('该退款不在退款途中');
  const order = orders.need(refund.orderId);
  // Where the money is no business's, no finance would try again.
  if (order.line === null) return payOut(refund);
  refunds.update(refund, { stage: 'failed', failure, completedAt: now() });
  tell(order, (listener) => listener.onRefundWaits?.(order, refund));
}

export function withdrawRefund(refund: Refund): void {
  if (!isInReview(refund)) refuse('该退款已处理，不能取消');
  refunds.update(refund, { stage: 'withdrawn' });
}
