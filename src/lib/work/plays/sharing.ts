/*
 * Builds what is shared to invite people to a play or to have an enrollment paid. `canSharePlay`
 * limits invitations to open plays with places left, and the content builders don't check this
 * themselves, so it has to be asked first.
 */
import { formatNumber } from '@/lib/format/number';
import { minToHHMM } from '@/lib/format/time';
import { orderSharePage } from '@/lib/work/checkout/rules';
import type { InviteContent } from '@/lib/work/home/invite';

import { isPlayOpen, playVacancy } from './rules';
import { playPriceText, playWhen } from './texts';
import type { PlayPlan } from './types';

export const canSharePlay = (plan: PlayPlan) => isPlayOpen(plan) && playVacancy(plan) > 0;

/**
 * Time, vacancy and price are worked out once and used in both `text` and `facts`, so the message
 * and the structured details agree. The vacancy is that of the loaded plan, hence the closing
 * words that places are settled at enrollment.
 */
export function playShareContent(plan: PlayPlan, stadiumName: string): InviteContent {
  const { id, name: title, stadiumId } = plan;
  const when = playWhen(plan);
  const vacancy = playVacancy(plan);
  const priceText = playPriceText(plan);
  return {
    title,
    url: `/v1/platform/share/page/group-play/${id}?stadium_id=${stadiumId}`,
    target: { type: 'group-play', id, stadiumId },
    text: `${when}，${title}还差${formatNumber(vacancy)}人成局，${priceText}，欢迎联系我报名（名额以报名时为准）。`,
    facts: { kind: 'group-play', title, when, stadiumName, vacancy, priceText },
  };
}

export const payLinkContent = (
  { name, date, startMin, endMin }: PlayPlan,
  orderId: number,
): InviteContent => ({
  title: `${name} 报名付款`,
  url: orderSharePage(orderId),
  text: `【约球报名】${name}\n${date} ${minToHHMM(startMin)}–${minToHHMM(endMin)}\n请点击链接完成支付。`,
});
