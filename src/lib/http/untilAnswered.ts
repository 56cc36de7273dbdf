import { sleep } from '@/lib/load/sleep';

import { isRefusal } from './refusal';

/** So much later a backend has ended what it was still at when no answer came. */
export const LATE_MS = 4000;

const PAUSES_MS = [2000, 4000];

/**
 * Asks again for as long as a short gap in the network lasts, or the answer does not yet say what is hoped for.
 * Only for what does no harm when it arrives twice.
 */
export async function untilAnswered<T>(
  ask: () => Promise<T>,
  isEnough = (_: T) => true,
  pausesMs = PAUSES_MS,
): Promise<T> {
  for (const pause of pausesMs) {
    try {
      const answer = await ask();
      if (isEnough(answer)) return answer;
    } catch (error) {
      if (isRefusal(error)) throw error;
    }
    await sleep(pause);
  }
  return ask();
}
