import { formatCents } from '@/lib/format/money';
import { formatNumber } from '@/lib/format/number';
import { chinaMoment, hhmmToMin, HOUR_MS, parseDay } from '@/lib/format/time';

import type { WaitlistCard } from './types';

/** How many hours before the lesson an entry that got no place is given up. */
export const WAITLIST_CUTOFF_HOURS: readonly number[] = [1, 2, 4, 12];

const STORED_VALUE = 2;
const TIME_CARD = 3;

/** When a lesson starts, by China's clock; 0 when the texts name no moment. */
export function courseStartAtMs(date: string, time: string): number {
  const minutes = /^\d{1,2}:\d{2}$/.test(time) ? hhmmToMin(time) : null;
  return minutes !== null && parseDay(date) ? chinaMoment(date, minutes) : 0;
}

/** The cut-offs that still lie ahead; all of them when the start is unknown. */
export const waitlistCutoffHours = (startMs: number, now: number) =>
  WAITLIST_CUTOFF_HOURS.filter((hours) => startMs <= 0 || startMs - hours * HOUR_MS > now);

export function waitlistCardBalanceText({ cardType, balance }: WaitlistCard): string {
  if (cardType === STORED_VALUE) return `余额 ${formatCents(balance)}`;
  if (cardType === TIME_CARD) return `剩余 ${Math.max(0, Math.round(balance))} 天`;
  return `剩余 ${formatNumber(balance)} 次`;
}

export function waitlistCardState(
  cards: readonly WaitlistCard[] | null | undefined,
  loadFailed: boolean,
  selectedCardId: number,
): 'failed' | 'loading' | 'ready' | 'choose' | 'none' {
  if (loadFailed) return 'failed';
  if (!cards) return 'loading';
  const usable = cards.filter((card) => card.usable);
  if (usable.length === 0) return 'none';
  return usable.some((card) => card.cardId === selectedCardId) ? 'ready' : 'choose';
}
