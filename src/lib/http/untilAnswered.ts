import { sleep } from '@/lib/load/sleep';

import { isTurnedAway } from './refusal';

const REPEATED_FOR_MS = 30_000;
const PAUSE_MS = 2000;

/**
 * Repeats `ask` until it succeeds, `isOver` is true of its failure, or half a minute has gone since the first failure.
 * Only for requests that may arrive twice.
 */
export async function untilAnswered<T>(
  ask: () => Promise<T>,
  isOver: (error: unknown) => boolean = isTurnedAway,
): Promise<T> {
  let endsAt = Infinity;
  for (;;) {
    try {
      return await ask();
    } catch (error) {
      endsAt = Math.min(endsAt, Date.now() + REPEATED_FOR_MS);
      if (isOver(error) || Date.now() >= endsAt) throw error;
      await sleep(PAUSE_MS);
      if (isOver(error)) throw error;
    }
  }
}
