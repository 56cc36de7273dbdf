// What staff can do with one enrollment: the question, the request and the message of each action.
import type { Question } from '@/lib/dialog/alerts';
import { refundSeat } from '@/lib/work/courts/seatRefund';
import { seenOn } from '@/lib/work/core/seenOn';
import * as playsApi from '@/lib/work/facades/playsApi';
import * as salesApi from '@/lib/work/facades/salesApi';

import { isPaid } from './rules';
import { playMemberName } from './texts';
import { SIGN, type PlayEnrollment, type PlayPlan } from './types';

/**
 * Lower than `LONGEST_REMARK`. `sendPlayOrderAction` trims the remark but does not measure it, so
 * the limit has to be applied before the call.
 */
export const LONGEST_WAITLIST_REMARK = 200;

interface ActionText {
  title: string;
  /** Without it, the action runs without a question. */
  body?: string;
  /** Missing for a refund, whose message depends on the reply. */
  done?: string;
}

/**
 * `satisfies` checks each entry against `ActionText` yet keeps the exact keys, from which
 * `PlayOrderAction` is derived. A new key here also needs a request in `sendPlayOrderAction`.
 */
export const PLAY_ORDER_ACTION_TEXT = {
  cancel: { title: '取消订单', body: '确定取消？将取消本次待支付报名。', done: '已取消订单。' },
  refund: {
    title: '申请退款',
    body: '按门店现有退款流程处理，退款完成后取消报名。',
  },
  waitlist: { title: '取消候补', body: '将退出本次候补队列。', done: '已取消候补。' },
  transfer: { title: '转让名额', done: '已发布转让，等待候补会员接手；有人接手并付款后才算转让成功。' },
  cancelTransfer: { title: '取消转让', body: '确定取消等待中的名额转让？', done: '已取消转让。' },
  signed: { title: '签到', body: '登记为已到场。', done: '已签到。' },
  absent: { title: '登记未到', body: '登记为未到，同时记一次爽约。', done: '已登记未到。' },
  leave: { title: '登记请假', body: '登记为请假。', done: '已登记请假。' },
} satisfies Record<string, ActionText>;

const CANCEL_PAID_BY_CARD: ActionText = {
  title: '取消订单',
  body: '确定取消？取消后按原订单退回会员卡扣费。',
  done: '已取消订单，会员卡扣费已退回。',
};

export type PlayOrderAction = keyof typeof PLAY_ORDER_ACTION_TEXT;

/**
 * Cancelling covers two cases: an unpaid order is simply dropped, while a paid one gives the card
 * charge back, and staff must be told so both before and after.
 */
const textsOf = (action: PlayOrderAction, row: PlayEnrollment): ActionText =>
  action === 'cancel' && isPaid(row) ? CANCEL_PAID_BY_CARD : PLAY_ORDER_ACTION_TEXT[action];

export function playOrderQuestion(
  action: PlayOrderAction,
  row: PlayEnrollment,
  plan: PlayPlan,
): Question | undefined {
  const { title, body } = textsOf(action, row);
  // `transfer` is the one action without a body, so it gets undefined here and runs unasked.
  if (!body) return undefined;
  // Just an amount of exactly 0 counts as free. Null means that no amount is known, and then
  // nothing is claimed about payment.
  const isFree = action === 'refund' && row.paymentAmount === 0;
  // For `cancel`, the title would read much like a button that closes the dialog, so the confirm
  // button says '确定取消' and the way out '再想想'.
  return {
    title,
    message: `${playMemberName(row)} · ${plan.name}\n${isFree ? '本次报名没有付款。' : ''}${body}`,
    confirmText: action === 'cancel' ? '确定取消' : title,
    cancelText: '再想想',
    destructive: action !== 'signed',
  };
}

/** Answers the message to show. `typed` is the reason of a refund, or the remark on a cancelled wait. */
export async function sendPlayOrderAction(
  action: PlayOrderAction,
  row: PlayEnrollment,
  typed = '',
): Promise<string> {
  // Leaves early because the message comes from the reply and not from the table.
  // `playOrderActions` offers a refund only with a `paymentId`, so the 0 merely satisfies the
  // type.
  if (action === 'refund') return refundSeat(row.paymentId ?? 0, typed.trim());
  // The requests are wrapped in functions so that looking up the action sends that one alone.
  // Awaiting it lets a failure reject before any success message is returned.
  await {
    cancel: () => salesApi.cancelOrder(row.orderId ?? 0, seenOn('play-orders')),
    waitlist: () => playsApi.cancelPlayWaitlist(row.id, typed.trim()),
    transfer: () => playsApi.transferPlayOrder(row.id),
    cancelTransfer: () => playsApi.cancelPlayTransfer(row.id),
    signed: () => playsApi.signPlayOrder(row.id, SIGN.arrived),
    absent: () => playsApi.signPlayOrder(row.id, SIGN.absent),
    leave: () => playsApi.signPlayOrder(row.id, SIGN.onLeave),
  }[action]();
  // The text depends on `row` as it was before the request. A card-paid order therefore still gets
  // the message about the returned charge.
  return textsOf(action, row).done ?? '';
}
