// A card's worth is stored as a count, as cents or as days. Staff read and type yuan for the cents.
import { isYuanText, toCents } from '@/lib/format/money';
import { formatNumber, roundHalfUp, type Numeric } from '@/lib/format/number';

import { ITEM_TYPE } from './labels';
import type { CardKind, WorkMemberCard } from './types';

const TRAINING = 1;

export function cardUnit(itemType: number, category: number): string {
  if (itemType === ITEM_TYPE.amount) return '元';
  if (itemType === ITEM_TYPE.days) return '天';
  return category === TRAINING ? '课时' : '次';
}

export function cardKindWord({ itemType, category }: CardKind): string {
  if (itemType === ITEM_TYPE.amount) return '金额卡';
  return itemType === ITEM_TYPE.days ? '时间卡' : `${cardUnit(itemType, category)}卡`;
}

export const remainingWorth = (card: Pick<WorkMemberCard, 'effectiveSurplusWorth' | 'surplusWorth'>) =>
  card.effectiveSurplusWorth ?? card.surplusWorth;

export const displayCardWorth = (worth: Numeric, itemType: number) =>
  Number(worth) / (itemType === ITEM_TYPE.amount ? 100 : 1);

/** The stored worth of what was typed. Throws in words for the user. */
export function parseCardWorth(typed: string, itemType: number): number {
  const isAmount = itemType === ITEM_TYPE.amount;
  if (isAmount && !isYuanText(typed)) throw new Error('金额须为非负数，最多两位小数');
  if (!/^\d+(\.\d+)?$/.test(typed.trim())) throw new Error('请填写有效的非负数值');
  const worth = isAmount ? toCents(Number(typed)) : Number(typed);
  if (worth > Number.MAX_SAFE_INTEGER) throw new Error('数值超出有效范围');
  return worth;
}

export function worthOrNull(typed: string, itemType: number): number | null {
  try {
    return parseCardWorth(typed, itemType);
  } catch {
    return null;
  }
}

export const worthWithUnit = (worth: Numeric, itemType: number, category: number) =>
  worth == null || worth === ''
    ? '—'
    : `${formatNumber(displayCardWorth(worth, itemType))} ${cardUnit(itemType, category)}`;

/** For an input: at most two decimals, no grouping. */
export function worthInputText(worth: number, itemType: number): string {
  const value = displayCardWorth(worth, itemType);
  return Number.isFinite(value) ? String(roundHalfUp(value * 100) / 100) : '';
}
