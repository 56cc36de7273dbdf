// What is to happen by itself: deadlines, payouts, openings. Nothing runs on a timer; every request first catches up.

import { backdated, now } from './clock.ts';

/** Sorted with the next one last, where adding and taking is quick. Work for the same moment keeps its order. */
const waiting: { moment: number; work(): unknown }[] = [];

/** Nothing is ever taken off the queue, so `work` must check whether it is still needed. */
export function at(moment: number, work: () => unknown): void {
  let low = 0;
  let high = waiting.length;
  while (low < high) {
    const middle = (low + high) >> 1;
    if ((waiting[middle]?.moment ?? -Infinity) > moment) low = middle + 1;
    else high = middle;
  }
  waiting.splice(low, 0, { moment, work });
}

/** Runs what has fallen due, each as of its own moment, so that it lands on the right day however late it is noticed. */
export function runDueWork(): void {
  for (let next = waiting.at(-1); next && next.moment <= now(); next = waiting.at(-1)) {
    waiting.pop();
    backdated(next.moment, next.work);
  }
}
