import { isDay, momentOf } from '../../core/clock.ts';
import { yuanText } from '../../core/money.ts';
import { refuse } from '../../core/refusal.ts';
import type { Input } from '../../http/Input.ts';
import { ITEM_TYPE, type HeldCard } from '../../platform/cards/records.ts';
import { unitOf } from '../../platform/cards/standing.ts';
import type { CardOperation } from './records.ts';

/** What an operation would do to the card as it stands now. */
export interface Plan {
  payload: CardOperation['payload'];
  /** For the card's log and for its holder. */
  summary: string;
  /** Answers what is known only afterwards, such as the id of a new card. */
  carryOut(operation: CardOperation, by: number): CardOperation['payload'] | void;
}

/** Refuses what cannot be done. `filed` is given when an application is looked at again, for its approval. */
export type Planner = (card: HeldCard, args: Input, filed?: CardOperation) => Plan;

export const yuan = (cents: number) => `¥${yuanText(cents)}`;

export const worthText = (card: HeldCard, worth: number) =>
  card.terms.itemType === ITEM_TYPE.value ? yuan(worth) : `${worth} ${unitOf(card)}`;

export function wholeIn(args: Input, name: string, fault: string): number {
  const value = args.number(name, NaN);
  return Number.isSafeInteger(value) && value >= 0 ? value : refuse(fault);
}

/** Cents and days are whole; uses and lessons may have two decimals. */
export function worthIn(args: Input, name: string, itemType: number): number {
  if (itemType !== ITEM_TYPE.count) return wholeIn(args, name, '数量须为整数');
  const worth = args.number(name, NaN);
  return worth >= 0 && Number(worth.toFixed(2)) === worth ? worth : refuse('数量最多保留两位小数');
}

/** The start of the day that a date or a date with a time names. */
export function dayIn(args: Input, name: string): number {
  const day = args.text(name).slice(0, 10);
  return isDay(day) ? momentOf(day) : refuse('日期格式不正确');
}
