import { sendOnce } from '@/lib/http/sendOnce';

interface History {
  events: readonly { actorId: number }[];
}

const actsIn = (seen: History | null | undefined, staffId: number) =>
  seen?.events.filter(({ actorId }) => actorId === staffId).length ?? 0;

/**
 * Carries out what `staffId` does to a record, of which `shown` is on the screen. When no answer comes, the
 * record's history tells whether it was done all the same.
 */
export const actOn = (
  shown: History | null,
  staffId: number | undefined,
  readAgain: () => Promise<History | null | undefined>,
  act: () => Promise<unknown>,
) => sendOnce(act, async () => actsIn(await readAgain(), staffId ?? 0) > actsIn(shown, staffId ?? 0));
