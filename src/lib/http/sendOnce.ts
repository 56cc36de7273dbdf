import { isRefusal } from './refusal';

/**
 * For a change that its user would repeat if it seemed to fail. Only the reply may have been lost, so after a
 * failure that is no refusal `findDone` looks for its effect, and what that finds stands in for the reply.
 */
export async function sendOnce<Reply, Found>(
  request: Promise<Reply>,
  findDone: () => Promise<Found | false | undefined>,
): Promise<Reply | Found> {
  try {
    return await request;
  } catch (error) {
    const found = !isRefusal(error) && (await findDone().catch(() => undefined));
    if (!found) throw error;
    return found;
  }
}

/**
 * For an addition that may equal an earlier one: remembers what `list` holds before it is sent, and finds what has
 * come since.
 */
export async function watchList<Item extends { id: number | string }>(list: () => Promise<Item[]>) {
  const before = await list().catch(() => null);
  return async function findNew(isMade: (item: Item) => boolean): Promise<Item | undefined> {
    if (!before) throw new Error('What was there before is not known');
    return (await list()).find((item) => isMade(item) && !before.some(({ id }) => id === item.id));
  };
}
