import { sleep } from '@/lib/load/sleep';

import { isTurnedAway } from './refusal';

const REPEATED_FOR_MS = 30_000;
const PAUSE_MS = 2000;

/** Asks again until it `isOver`, or half a minute has gone. Only for what may arrive twice. */
export async function untilAnswered<T>(
  ask: () => Promise<T>,
  isOver: (error: unknown) => boolean = isTurnedAway,
): Promise<T> {
  const endsAt = Date.now() + REPEATED_FOR_MS;
  for (;;) {
    try {
      return await ask();
    } catch (error) {
      if (isOver(error) || Date.now() >= endsAt) throw error;
      await sleep(PAUSE_MS);
      if (isOver(error)) throw error;
    }
  }
}
