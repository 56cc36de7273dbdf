import { Unanswered } from './change';
import { untilAnswered } from './untilAnswered';

/**
 * For a change whose record tells whether it was made. When no answer comes, `find` looks: what it finds
 * stands in for the reply; if it finds nothing, the change has failed; if it cannot look, the outcome stays open.
 */
export async function sendOnce<Reply, Found>(
  request: Promise<Reply>,
  find: () => Promise<Found | false | null | undefined>,
): Promise<Reply | Found> {
  try {
    return await request;
  } catch (error) {
    if (!(error instanceof Unanswered)) throw error;
    const found = await untilAnswered(find).catch(() => {
      throw error;
    });
    error.settle();
    if (!found) throw error.cause;
    return found;
  }
}

/** Remembers what `list` holds before something is sent, and answers how to read what has come since. */
export async function newIn<Item extends { id: number | string }>(list: () => Promise<Item[]>) {
  const before = await list().catch(() => null);
  return async function readNew(): Promise<Item[]> {
    if (!before) throw new Error('What was there before is not known');
    return (await list()).filter((item) => !before.some(({ id }) => id === item.id));
  };
}

/** For an addition that may equal an earlier one: finds it only among what has come since. */
export async function watchList<Item extends { id: number | string }>(list: () => Promise<Item[]>) {
  const readNew = await newIn(list);
  return async (isMade: (item: Item) => boolean) => (await readNew()).find(isMade);
}
