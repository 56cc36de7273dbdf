import { sleep } from '@/lib/load/sleep';

import { isTurnedAway } from './refusal';
import { scattered } from './send';

const REPEATED_FOR_MS = 30_000;
const FIRST_PAUSE_MS = 2000;

/**
 * Repeats `ask` until it succeeds, `isOver` is true of its failure, or half a minute has gone since the first failure.
 * Only for requests that may arrive twice.
 */
export async function untilAnswered<T>(
  ask: () => Promise<T>,
  isOver: (error: unknown) => boolean = isTurnedAway,
): Promise<T> {
  let endsAt = Infinity;
  for (let pauseMs = FIRST_PAUSE_MS; ; pauseMs *= 2) {
    try {
      return await ask();
    } catch (error) {
      endsAt = Math.min(endsAt, Date.now() + REPEATED_FOR_MS);
      if (isOver(error) || Date.now() >= endsAt) throw error;
      await sleep(Math.min(scattered(pauseMs), endsAt - Date.now()));
      if (isOver(error)) throw error;
    }
  }
}
