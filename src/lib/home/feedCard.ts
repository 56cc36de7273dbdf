// What a card of the home feed says, and how tall it will be before it is drawn.

import { friendlyDate } from '@/lib/format/display';
import { yuan } from '@/lib/format/money';
import { clamp } from '@/lib/format/number';
import { joined } from '@/lib/format/text';

import type { HomeFeedItem } from './types';

/** Width over height. */
const COVER_RATIOS = [0.75, 0.62, 0.86] as const;

/**
 * These sizes feed estimateBodyHeight, so a change here shifts the estimates.
 */
export const CARD_BODY = { padding: 10, gap: 6, titleLine: 20, line: 18, footer: 24 } as const;

const CHARACTER_WIDTH = 13;

/**
 * The type is part of the key because a post and a venue may share an id.
 */
export const feedKeyOf = ({ type, id }: HomeFeedItem) => `${type}:${id}`;

/**
 * A post record on an item of another type is ignored.
 */
export const postOf = (item: HomeFeedItem) => (item.type === 'post' ? item.post : undefined);

export const reviewOf = (item: HomeFeedItem) => (item.type === 'comment' ? item.comment : undefined);

/** The shape of an item's cover stays the same on every load, whatever the shape of its picture. */
export function coverRatioFor(id: string): number {
  // Math.imul keeps the product to 32 bits, and >>> 0 makes the sum unsigned, so the remainder
  // below cannot be negative. For '12': 49 * 31 + 50 = 1569, remainder 0, ratio 0.75.
  const hash = id.split('').reduce((sum, unit) => (Math.imul(sum, 31) + unit.charCodeAt(0)) >>> 0, 0);
  return COVER_RATIOS[hash % COVER_RATIOS.length] ?? COVER_RATIOS[0];
}

export const coverHeight = (item: HomeFeedItem, width: number) => width / coverRatioFor(String(item.id));

export function estimateBodyHeight(item: HomeFeedItem, width: number): number {
  const { padding, gap, titleLine, line, footer } = CARD_BODY;
  // The floor of 6 keeps a very narrow card from dividing by zero or by a negative number.
  const perLine = Math.max(6, Math.floor((width - 2 * padding) / CHARACTER_WIDTH));
  // Empty text still takes one line.
  const lines = (text: string, most: number) => clamp(Math.ceil(text.length / perLine), 1, most);
  const frame = 2 * padding + gap + footer;

  const post = postOf(item);
  const review = reviewOf(item);
  if (post) return frame + lines(item.title || post.content, 3) * titleLine;
  // A post item without its post record ends up here as well.
  if (!review) return frame + lines(item.title || item.stadiumName, 2) * titleLine + gap + line;
  return (
    frame +
    (item.stadiumName ? line + gap + lines(review.content, 2) * line : lines(review.content, 3) * line)
  );
}

export function availabilityText({ type, spaceCount, surplusCount }: HomeFeedItem): string {
  if (type === 'space') return spaceCount > 0 ? `${spaceCount}片可订` : '';
  return surplusCount > 0 ? `余${surplusCount}` : '';
}

export function timeText({ type, date, startTime, endTime }: HomeFeedItem, now: Date): string {
  // Only these types have a set time; an item without a start says nothing, even if it has a date.
  if (!startTime || !['schedule', 'group_play', 'space'].includes(type)) return '';
  return joined([friendlyDate(date, now), joined([startTime, endTime], '-')], ' ');
}

export function priceText({ type, price }: HomeFeedItem): string {
  // A price of 0 is skipped, while a negative one still goes to yuan, which words it as
  // negotiable.
  if (price) return yuan(price);
  return type === 'group_play' ? 'AA' : '';
}
