import { sleep } from '@/lib/load/sleep';

import { isTurnedAway, ReplyError } from './refusal';

const REPEATED_FOR_MS = 30_000;
const PAUSE_MS = 2000;

/** Whatever the backend itself says to a change is an answer, also that it is in trouble. */
const isTold = (error: unknown) => isTurnedAway(error) || (error instanceof ReplyError && error.fromBackend);

/** Asks again until there is an answer, or half a minute has gone. Only for what may arrive twice. */
export async function untilAnswered<T>(
  ask: () => Promise<T>,
  mayRepeat = () => true,
  isAnswer = isTold,
): Promise<T> {
  const endsAt = Date.now() + REPEATED_FOR_MS;
  for (;;) {
    try {
      return await ask();
    } catch (error) {
      if (isAnswer(error) || Date.now() >= endsAt) throw error;
      await sleep(PAUSE_MS);
      if (!mayRepeat()) throw error;
    }
  }
}
