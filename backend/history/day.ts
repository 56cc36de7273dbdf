// A day of the seeded past, and the luck that tells one from the next.

import { backdated, DAY, dayOf, MINUTE, momentOf, now, weekdayOf } from '../core/clock.ts';
import { at } from '../core/queue.ts';
import { scatter } from '../core/scatter.ts';
import type { Store } from '../core/stores.ts';

/** On earlier days only cards were sold. That is enough to compare a year with the one before. */
export const FULL_DAYS = 120;

export interface PastDay {
  date: string;
  /** 0 for today. */
  ago: number;
  /** 0 for a Sunday. */
  weekday: number;
  isWeekend: boolean;
  /** How busy the stores were: about 1, and a little more with every day. */
  growth: number;
}

/** Where the past ends. */
export const PRESENT = now();

export function pastDayOf(ago: number): PastDay {
  const date = dayOf(PRESENT - ago * DAY);
  const weekday = weekdayOf(date);
  return {
    date,
    ago,
    weekday,
    isWeekend: weekday % 6 === 0,
    growth: 1.2 - 0.4 * Math.min(1, ago / FULL_DAYS),
  };
}

/** Draws that are the same at every start for the same store, day and `stream`. */
export class Luck {
  #seed: number;

  constructor(store: Store, day: PastDay, stream: number) {
    this.#seed = day.ago * 131.7 + store.id * 17.3 + stream * 0.613;
  }

  /** From 0 to 1. */
  next(): number {
    this.#seed += 0.377;
    return scatter(this.#seed);
  }

  chance(odds: number): boolean {
    return this.next() < odds;
  }

  /** A whole number that is `mean` on average. */
  count(mean: number): number {
    return Math.floor(mean + this.next());
  }

  pick<T>(choices: readonly T[]): T {
    return choices[Math.floor(this.next() * choices.length)] as T;
  }

  /** A moment between two hours of the day, or of the day so many days after it. */
  moment({ date }: PastDay, from: number, to: number, daysLater = 0): number {
    return Math.round(momentOf(date, (daysLater * 24 + from) * 60) + this.next() * (to - from) * 60 * MINUTE);
  }
}

/** Queues a later step, such as a refund. One that would lie in the future is left to the staff. */
export function later(moment: number, work: () => unknown): void {
  if (moment < PRESENT) at(moment, work);
}

/** During the desk's hours; today, before the present, however early that is. */
export function duringDay<T>(day: PastDay, luck: Luck, work: () => T): T {
  const moment = luck.moment(day, 9, 21);
  const sinceMidnight = PRESENT - momentOf(day.date);
  return backdated(
    moment < PRESENT ? moment : PRESENT - Math.ceil(sinceMidnight * (0.05 + luck.next() * 0.1)),
    work,
  );
}
