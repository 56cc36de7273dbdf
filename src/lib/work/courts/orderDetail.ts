// The words of a booking's detail.
import { joined } from '@/lib/format/text';
import { ORDER } from '@/lib/orders/types';
import { num, trimmedText } from '@/lib/read/fields';
import { ORDER_STATUS } from '@/lib/work/core/labels';
import { paymentChannelLabel } from '@/lib/work/finance/labels';
import { orderSharePage } from '@/lib/work/checkout/rules';
import type { InviteContent } from '@/lib/work/home/invite';
import { centsWithUnit, formatCents } from '@/lib/work/kit/money';
import type { StatusPill } from '@/lib/work/kit/statusTint';

import { SPACE_LOG_TITLES } from './labels';
import { type SpaceOrder, type SpaceOrderLog } from './order';
import { restOfBatchText } from './orderTexts';

/**
 * The two fields needed to judge payment, so a full order and a list row both fit.
 */
interface Standing {
  status: number;
  isArrivalPay: boolean;
}

export const isPending = ({ status }: { status: number }) => status === ORDER.unpaid;

export const awaitsArrival = (order: Standing) => isPending(order) && order.isArrivalPay;

/**
 * An unknown status gives undefined. The pill is copied before its text is extended, because
 * ORDER_STATUS is shared and must keep its own words.
 */
export function orderPill(order: Standing): StatusPill | undefined {
  const pill = ORDER_STATUS[order.status];
  return pill && awaitsArrival(order) ? { ...pill, text: `${pill.text} · 到店支付` } : pill;
}

export const isOneDay = (resourceDate: string) => !resourceDate.includes('、');

/**
 * The date is put in front only when the resources cover more than one day.
 */
export function resourceLines({ resources }: SpaceOrder): string[] {
  const spansDays = new Set(resources.map(({ date }) => date)).size > 1;
  return resources.map(({ date, spaceName, timeText }) =>
    joined([spansDays && date, spaceName, timeText], ' '),
  );
}

/**
 * A card is tested first, so a card booking names its card even while unpaid. After that an unpaid
 * order shows how it will be paid, and a paid one prefers the name stored with the payment to the
 * general channel label.
 */
export function collectionText({ order, card, payment }: SpaceOrder): string {
  if (card) return `会员卡 · ${card.name}`;
  if (isPending(order)) return order.isArrivalPay ? '到店支付（未付）' : '待支付';
  return payment ? payment.paymentTypeNameSnapshot || paymentChannelLabel(payment.provider) : '';
}

/**
 * A coupon takes precedence: with both discounts set, only the coupon's amount is named.
 */
export function offerText({
  couponId,
  couponDiscountAmount,
  manualDiscountAmount,
}: SpaceOrder['order']): string {
  if (couponId) return `是（优惠券 -${centsWithUnit(couponDiscountAmount)}）`;
  return manualDiscountAmount > 0 ? `是（立减 ${centsWithUnit(manualDiscountAmount)}）` : '否';
}

/**
 * `||` is used because a missing name arrives as empty text, which `??` would keep instead of
 * trying the phone.
 */
export const customerName = ({ member }: Pick<SpaceOrder, 'member'>) => member?.name || member?.phone || '';

/**
 * Without a store name the title uses a general word, while the facts keep the empty name. The
 * footnote goes into the text and is also returned by itself.
 */
export function paymentInvite(booking: SpaceOrder): InviteContent {
  const { order, resourceDate, bookingTimeText } = booking;
  const stadiumName = booking.stadium?.name ?? '';
  const title = `${stadiumName || '场地'} 场地预约`;
  const priceText = formatCents(order.cashAmount);
  const footnote = restOfBatchText(booking);
  return {
    title,
    url: orderSharePage(order.id),
    text: joined(
      [
        '【场地预约信息】',
        `会员：${customerName(booking)}`,
        `日期：${resourceDate}`,
        `时段：${bookingTimeText}`,
        `应付：${priceText}`,
        footnote,
        '请点击链接确认并完成支付。',
      ],
      '\n',
    ),
    footnote,
    facts: {
      kind: 'venue',
      title,
      when: `${resourceDate} ${bookingTimeText}`.trim(),
      stadiumName,
      priceText,
    },
  };
}

const yuan = (cents: unknown) => centsWithUnit(num(cents));

/**
 * Parts that do not apply are false or empty, and joined receives them as they are. An action
 * without a case has no parts, so its log line has a title alone.
 */
function noteParts({ action, detail }: SpaceOrderLog) {
  const remark = trimmedText(detail.remark) && `备注：${trimmedText(detail.remark)}`;
  // Tested against null, not for truth, so a due amount of 0 is still written.
  const due = detail.cashAmount != null && `应收 ${yuan(detail.cashAmount)}`;
  switch (action) {
    case 'space.book':
      return [
        !!detail.batch && '批量定场',
        !!detail.arrivalPay && '到店支付',
        num(detail.manualDiscountAmount) > 0 && `立减 ${yuan(detail.manualDiscountAmount)}`,
      ];
    case 'space.cancel':
      return [remark, !!detail.batch && '同批订单一起取消'];
    case 'space.coupon':
      return [detail.after ? '使用优惠券' : '取消优惠券', due];
    case 'space.discount':
      return [`${yuan(detail.before)} → ${yuan(detail.after)}`, due];
    case 'space.change': {
      const before = trimmedText(detail.before);
      const after = trimmedText(detail.after);
      // One missing side is drawn as a dash; with both missing the part is left out.
      return [(before || after) && `${before || '—'} → ${after || '—'}`, remark];
    }
    case 'space.collect':
      return [trimmedText(detail.providerTxnId) && `流水号 ${trimmedText(detail.providerTxnId)}`, remark];
    default:
      return [];
  }
}

export const spaceLogLine = (log: SpaceOrderLog) => ({
  title: SPACE_LOG_TITLES[log.action] ?? log.action,
  note: joined(noteParts(log)),
});

/**
 * Takes the first cancel entry whose remark is not blank, in the order of the logs given, and
 * gives empty text when there is none.
 */
export const cancelRemarkOf = (logs: readonly SpaceOrderLog[]) =>
  logs.map(({ action, detail }) => action === 'space.cancel' && trimmedText(detail.remark)).find(Boolean) ||
  '';
