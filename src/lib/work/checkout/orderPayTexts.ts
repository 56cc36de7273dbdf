/*
 * Builds the wording that staff read or forward while they collect an order: status lines, the
 * invitation with its payment link, and the questions asked before cancelling, holding, deducting
 * a card or confirming cash. The functions only turn the order, view or batch they are given into
 * text, so sending and collecting are left to the caller. The questions share one private builder
 * and therefore the same cancel label. Amounts come in as cents and are formatted at the last
 * moment.
 */
import type { Question } from '@/lib/dialog/alerts';
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { ORDER } from '@/lib/orders/types';
import { ORDER_STATUS } from '@/lib/work/core/labels';
import { restOfBatchText } from '@/lib/work/courts/orderTexts';
import type { InviteContent } from '@/lib/work/home/invite';
import { formatCents } from '@/lib/work/kit/money';

import { cardQuoteText, orderSharePage, PAY_KIND_LABEL } from './rules';
import { type OrderPayView, type PayKind, type SpaceOrderBatch, type WorkOrder } from './types';

export const DATE_LABEL: Record<PayKind, string> = {
  space: '预定日期',
  schedule: '上课时间',
  play: '约球时间',
};

/**
 * Both conditions are needed: once the order leaves the unpaid status, the arrival flag alone must
 * not label it as waiting for payment at the store.
 */
export const isHeldForArrival = (order: WorkOrder) => order.status === ORDER.unpaid && order.isArrivalPay;

export const orderStatusText = (order: WorkOrder) =>
  `${ORDER_STATUS[order.status]?.text ?? '—'}${isHeldForArrival(order) ? ' · 到店支付' : ''}`;

export const settledHint = ({ status }: WorkOrder) =>
  `这笔订单${ORDER_STATUS[status]?.text ?? '不是待支付状态'}，不需要再收款。`;

/**
 * With an `amount` of 10000 and a `cashAmount` of 8000 the original price follows in brackets;
 * when the two are equal only one price is shown.
 */
export const batchOrderText = ({ cashAmount, amount }: SpaceOrderBatch['orders'][number]) =>
  `${formatCents(cashAmount)}${amount === cashAmount ? '' : `（原价 ${formatCents(amount)}）`}`;

const INVITE_KIND = { space: 'venue', schedule: 'course', play: 'group-play' } as const;

/**
 * The footnote from `restOfBatchText` goes both into the forwarded text and into its own field. An
 * order without a title is headed by its kind's label, while `facts.title` keeps the order's own
 * value.
 */
export function orderInvite(kind: PayKind, view: OrderPayView): InviteContent {
  const { order, member, dateText } = view;
  const priceText = formatCents(order.cashAmount);
  const footnote = restOfBatchText(view);
  return {
    title: order.title || PAY_KIND_LABEL[kind],
    url: orderSharePage(order.id),
    text: joined(
      [
        `【${PAY_KIND_LABEL[kind]}】`,
        `会员：${member?.name ?? ''}`,
        order.title,
        `应付：${priceText}`,
        footnote,
        '请点击链接确认并完成支付。',
      ],
      '\n',
    ),
    footnote,
    facts: {
      kind: INVITE_KIND[kind],
      title: order.title,
      when: dateText,
      priceText,
    },
  };
}

const ask = (title: string, message: string, confirmText: string): Question => ({
  title,
  message,
  confirmText,
  cancelText: '再想想',
});

/**
 * `merging` matters for courts only, where staff must know that the batch's other orders stay. The
 * other kinds give up an enrolment place instead.
 */
export function cancelQuestion(kind: PayKind, merging: boolean): Question {
  const ofCourts = merging
    ? '只取消当前这一笔，占住的场地会释放；这一批其他订单不受影响。'
    : '取消后这笔订单占住的场地会释放。';
  const message = kind === 'space' ? ofCourts : '取消后这次报名作废，名额让给别人。';
  return { ...ask('取消订单', message, '取消订单'), destructive: true };
}

export const ARRIVAL_QUESTION = ask(
  '到店支付',
  '先占住场地，客户到店再收款；超过门店设置的保留时间没付会自动释放。',
  '确定',
);

export const cardQuestion = (cardName: string | undefined, { member }: OrderPayView) =>
  ask('确认扣卡', `用「${cardName || '会员卡'}」为 ${member?.name || '该会员'} 支付这笔订单？`, '确认扣卡');

/**
 * The amount to deduct is named only when the batch carries a card quote; without one the question
 * still states that the batch is paid as a whole or not at all.
 */
export const batchCardQuestion = (cardName: string | undefined, { count, card }: SpaceOrderBatch) =>
  ask(
    '合并扣卡',
    `用「${cardName || '会员卡'}」一次付清这一批 ${formatNumber(count)} 笔订单${card ? `，共扣 ${cardQuoteText(card)}` : ''}？任何一笔扣不了，整批都不扣。`,
    '确认扣卡',
  );

export const batchCashQuestion = ({ count, cashAmount }: SpaceOrderBatch) =>
  ask(
    '合并收款',
    `确认已经收到这一批 ${formatNumber(count)} 笔订单的款项，合计 ${formatCents(cashAmount)}？`,
    '确认收款',
  );
