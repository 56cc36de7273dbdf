/*
 * Serves finance's refund endpoints: a paged and filtered list, a detail view, and the decisions
 * of store and finance. Each handler checks a right first, and a lookup by id is then bounded by
 * what the acting person may reach. Decisions go to the ledger, after the payout method or the
 * remark has been checked here. Withdrawn refunds are kept out of the store index and the lookup
 * alike.
 */
import { isDay, today } from '../../core/clock.ts';
import {
  classOf,
  isApprovable,
  isOpen,
  payments,
  paysOut,
  refunds,
  reviewAtStore,
  reviewInFinance,
  type Refund,
  type RefundMethod,
} from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { listPage } from '../../http/paging.ts';
import { leadsStore, requireRight, type Acting } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { byAdvisor, isWithin, rowsAskedFor, storeOf, type Filters } from './lists.ts';
import { cardKindOf, orderTypeOf } from './orderWire.ts';
import { providerOf } from './paymentWire.ts';
import { tellOfRefusedCardRefund } from './reviewing.ts';
import { lastReviewOf, METHOD, REFUND_STATUS, refundDetailToWire, refundToWire } from './refundWire.ts';

/** An offline refund is recorded with the channel's name, and looked for by its key. */
const CHANNEL_KEYS = new Map(
  Object.entries({ 微信: 'wechat', 支付宝: 'alipay', 现金: 'cash', 银行转账: 'bank', 其他: 'other' }),
);

export const refundsOfStore = refunds.index((refund) =>
  refund.stage === 'withdrawn' ? null : storeOf(refund),
);

const requireViewer = (call: Call) => requireRight(call, 'refunds.view', 'finance:payment:view');
export const requireApprover = (call: Call) =>
  requireRight(call, 'refunds.approve', 'finance:refund:approve');

/**
 * The stage and the reach are tested as part of the lookup, so no handler ever holds a refund that
 * the acting person may not see.
 */
const refundNamed = (call: Call, acting: Acting) =>
  refunds.need(call.int('id'), (refund) => refund.stage !== 'withdrawn' && isWithin(acting)(refund));

/**
 * Any basis other than review or completed falls back to the time of asking. A refund that nobody
 * has decided yet has no review moment and gives null.
 */
function momentOf(refund: Refund, basis: string): number | null {
  if (basis === 'review') return lastReviewOf(refund)?.at ?? null;
  return basis === 'completed' ? refund.completedAt : refund.askedAt;
}

/**
 * A refund with no method yet is counted under the provider of its payment, just like one that
 * goes back the original way.
 */
const channelOf = ({ method, paymentId }: Refund) =>
  method?.via === 'offline' ? CHANNEL_KEYS.get(method.channel) : providerOf(payments.need(paymentId));

const filters: Filters<Refund> = {
  advisorId: byAdvisor,
  // One query value covers two vocabularies. A card order is found by its card kind and also by
  // its order type, though refundToWire sends the kind when there is one.
  refundType: (type, _, order) => type === cardKindOf(order) || type === orderTypeOf(order),
  paymentTypeId: (id, { paymentId }) => payments.need(paymentId).typeId === Number(id),
  refundChannel: (key, refund) => channelOf(refund) === key,
  // Several stages share a number: 4 finds both store and finance, 3 both refused and failed.
  status: (status, { stage }) => REFUND_STATUS[stage] === Number(status),
  // Every group but success means in progress. The failed stage is ruled out by name, whatever
  // isOpen says of it.
  statusGroup: (group, refund) =>
    group === 'success' ? refund.stage === 'done' : isOpen(refund) && refund.stage !== 'failed',
  // Splits status 3 again: rejected finds refusals, any other value finds failed payouts.
  outcome: (outcome, { stage }) => stage === (outcome === 'rejected' ? 'refused' : 'failed'),
};

/** The method that the call names, unless it does not fit the refund. */
function methodFor(refund: Refund, call: Call): RefundMethod {
  // An amount of 0 skips the test for an online payment, since no cash has to travel back.
  if (call.int('method') === METHOD.original) {
    if (!paysOut(refund)) refuse('这笔退款无需实际退款，不能原路退回');
    if (refund.amount > 0 && classOf(payments.need(refund.paymentId)) !== 'online') {
      refuse('这笔款项不是线上支付的，不能原路退回；请线下退款后再登记');
    }
    return { via: 'original' };
  }
  if (call.int('method') !== METHOD.offline) refuse('请选择退款方式');
  // Nothing is paid out, so a channel or day sent with the call is ignored.
  if (!paysOut(refund)) return { via: 'offline', channel: '', day: '' };
  const channel = call.text('refundChannel');
  const day = call.text('refundDate');
  if (!CHANNEL_KEYS.has(channel)) refuse('请选择退款渠道');
  // Today is still accepted. The form is checked first, so that only a proper day reaches the
  // comparison.
  if (!isDay(day) || day > today()) refuse('退款日期不正确');
  return { via: 'offline', channel, day };
}

export const refundRoutes: Routes = {
  'GET /api/finance/refunds'(call) {
    requireViewer(call);
    return listPage(call, rowsAskedFor(call, { ofStore: refundsOfStore, momentOf, filters }), refundToWire);
  },
  'GET /api/finance/refunds/:id/info': (call) => refundDetailToWire(refundNamed(call, requireViewer(call))),

  'POST /api/finance/refunds/:id/store-review'(call) {
    const acting = requireApprover(call);
    // The right to approve is not enough here: only someone who leads the store may give the
    // store's verdict.
    if (!leadsStore(acting)) refuse('请由店长或超级管理员审核', 403);
    const verdict = { approved: call.flag('approve'), by: acting.staff.id, remark: call.text('remark') };
    reviewAtStore(refundNamed(call, acting), verdict);
  },
  'POST /api/finance/refunds/:id/approve'(call) {
    const acting = requireApprover(call);
    const refund = refundNamed(call, acting);
    const verdict = {
      approved: true,
      by: acting.staff.id,
      remark: call.text('auditRemark'),
      speaksForStore: leadsStore(acting),
    };
    // A refund that is already decided is refused as such, whatever method was chosen.
    reviewInFinance(refund, verdict, isApprovable(refund) ? methodFor(refund, call) : undefined);
  },
  'POST /api/finance/refunds/:id/reject'(call) {
    const acting = requireApprover(call);
    const refund = refundNamed(call, acting);
    // Blanks count as no remark, and the refusal comes before the ledger records anything.
    const remark = call.text('auditRemark').trim() || refuse('请填写审核意见');
    reviewInFinance(refund, { approved: false, by: acting.staff.id, remark });
    // Comes after the review, because the notice quotes the remark stored in financeReview.
    tellOfRefusedCardRefund(refund);
  },
};
