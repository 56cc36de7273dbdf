import { formatCents } from '@/lib/format/money';
import { formatNumber } from '@/lib/format/number';
import type { IconName } from '@/lib/theme/icons';

import type { CardGroupName, CardKind } from './types';

export const CARD_CATEGORY = { training: 1, court: 2, play: 3 } as const;

export const CARD_ITEM_TYPE = { storedValue: 2, days: 3 } as const;

export const CARD_STATUS = {
  deleted: -2,
  cancelled: -1,
  unpaid: 1,
  inUse: 2,
  usedUp: 3,
  expired: 5,
} as const;

export const MEMBER_CARD_STATUS_TEXT: Record<number, string> = {
  [-2]: '已删除',
  [-1]: '已取消',
  1: '待支付',
  2: '使用中',
  3: '已用完',
  4: '已停用',
  5: '已过期',
  6: '退款中',
};

export const CARD_USAGE_TYPE_TEXT: Record<number, string> = {
  1: '课程消费',
  2: '场地消费',
  3: '畅打消费',
  4: '商城消费',
};

const KINDS: Record<number, CardKind> = { 1: '培训卡', 2: '场地卡', 3: '畅打卡' };

export const kindOf = (category: number): CardKind => KINDS[category] ?? '通用卡';

export function formatWorth(value: number, itemType: number, category: number): string {
  if (itemType === CARD_ITEM_TYPE.storedValue) return formatCents(value);
  if (itemType === CARD_ITEM_TYPE.days) return `${formatNumber(Math.round(value))}天`;
  return formatNumber(value, { maxDigits: 1 }) + (category === CARD_CATEGORY.training ? '课时' : '次');
}

/** The part of a top-up that cannot be spent until finance has confirmed the payment. Empty without one. */
export const awaitedText = (cents: number) => (cents > 0 ? `另有 ${formatCents(cents)} 待核验` : '');

export const CARD_GROUP_ORDER: readonly CardGroupName[] = [
  '培训卡',
  '场地卡',
  '畅打卡',
  '通用卡',
  '储值卡',
  '会员卡',
];

export const CARD_FACE_STYLE: Record<
  CardGroupName,
  { gradient: readonly [string, string]; watermark: IconName }
> = {
  培训卡: { gradient: ['#0F9F8C', '#0B6E7A'], watermark: 'school' },
  场地卡: { gradient: ['#2F6BFF', '#1E3FB8'], watermark: 'tennisball' },
  畅打卡: { gradient: ['#F59E0B', '#C2570C'], watermark: 'people' },
  储值卡: { gradient: ['#2B2F3A', '#11131A'], watermark: 'wallet' },
  通用卡: { gradient: ['#7C5CFC', '#4B34B8'], watermark: 'sparkles' },
  会员卡: { gradient: ['#475569', '#1E293B'], watermark: 'card' },
};
