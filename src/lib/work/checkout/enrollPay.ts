/*
 * Prepares what is needed to get a seat in a lesson or a play paid: the query for the member's
 * usable cards, the text for what a card has left, and an invitation with a link to the payment
 * page. It sends no request itself; the caller passes the query on and skips the request when it
 * is null.
 */
import { awaitedText } from '@/lib/cards/labels';
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { ITEM_TYPE } from '@/lib/work/cards/labels';
import { cardUnit } from '@/lib/work/cards/worth';
import type { InviteContent } from '@/lib/work/home/invite';
import { bareCents, formatCents } from '@/lib/work/kit/money';

import type { CandidateQuery } from './api';
import { orderSharePage } from './rules';
import type { PaymentCandidate } from './types';

/** The unpaid order of a seat in a lesson or a play. */
export interface EnrollTarget {
  orderId: number;
  /** Whom the seat is for. */
  who: string;
  /** In cents. */
  amount: number;
  scheduleName: string;
  /**
   * Ready to display: it goes into the invitation unchanged.
   */
  when: string;
  stadiumId?: number | null;
  memberId?: number | null;
  courseId?: number | null;
  /** "play"; anything else is a lesson. */
  orderType?: string;
  playTypeId?: number | null;
}

export const CARD_CATEGORY_OF = { schedule: 1, play: 3 } as const;

type Seat = Pick<EnrollTarget, 'stadiumId' | 'memberId' | 'courseId' | 'playTypeId'>;

/** Null when no card can be looked for. */
export function candidateQuery(kind: 'schedule' | 'play', seat: Seat): CandidateQuery | null {
  // Member and stadium are both required, and 0 counts as missing just like null. The seat's other
  // id is left out: a play is narrowed by `playTypeId` and a lesson by `courseId`.
  const { memberId, stadiumId, courseId, playTypeId } = seat;
  if (!memberId || !stadiumId) return null;
  const asked = { memberId, stadiumId, requiredCategory: CARD_CATEGORY_OF[kind] };
  return kind === 'play' ? { ...asked, playTypeId } : { ...asked, courseId };
}

/** "余 8课时" */
export function worthLeftText(
  card: Pick<PaymentCandidate, 'itemType' | 'category' | 'effectiveSurplusWorth' | 'awaitedWorth'>,
) {
  const { itemType, category, effectiveSurplusWorth: worth } = card;
  // The worth of an amount card is in cents and has to become yuan; any other card holds a count
  // that is shown as it is.
  const left = itemType === ITEM_TYPE.amount ? bareCents(worth) : formatNumber(worth);
  return joined([`余 ${left}${cardUnit(itemType, category)}`, awaitedText(card.awaitedWorth)]);
}

export function enrollInvite({
  orderId,
  who,
  amount,
  scheduleName,
  when,
  orderType,
}: EnrollTarget): InviteContent {
  const isPlay = orderType === 'play';
  const [kind, role] = isPlay ? ['约球', '会员'] : ['课程', '学员'];
  // Formatted once, so that the message and the facts cannot show different prices.
  const priceText = formatCents(amount);
  return {
    title: `${scheduleName} 报名`,
    url: orderSharePage(orderId),
    text: [
      `【${kind}报名】`,
      `${role}：${who}`,
      `${kind}：${scheduleName}`,
      `时间：${when}`,
      `应付：${priceText}`,
      '请点击链接完成支付。',
    ].join('\n'),
    facts: { kind: isPlay ? 'group-play' : 'course', title: scheduleName, when, priceText },
  };
}
