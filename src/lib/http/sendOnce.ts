import { MINUTE_MS } from '@/lib/format/time';

import { askToRepeat, isRepeat, Unanswered, withLookUp } from './change';
import { forThisMember, holdSender } from './sender';
import { serverNow } from './serverClock';
import { untilAnswered } from './untilAnswered';

/**
 * For a change whose record tells whether it was made. When no answer comes, `find` looks for some seconds: what it
 * finds stands in for the reply. If it finds nothing, the outcome stays open, since the backend may still be at work.
 * The same sent again is looked for first, with what was `before` the first time, and then asked about. Much later
 * it may be a new wish, also where the first is found.
 */
export async function sendOnce<Reply, Found, Before>(
  request: () => Promise<Reply>,
  find: (before: Before) => Promise<Found | false | null | undefined>,
  before?: Before,
): Promise<Reply | Found> {
  const checkSender = holdSender();

  async function lookFor({ sent }: Unanswered) {
    const look = async () => {
      checkSender();
      const found = await find(sent.before as Before);
      checkSender();
      return found;
    };
    // The backend has long ended what it was sent a minute ago.
    const found = serverNow() - sent.at > MINUTE_MS ? look() : untilAnswered(look, Boolean);
    return found.catch(() => null);
  }

  async function attempt(again: boolean): Promise<Reply | Found> {
    try {
      return await withLookUp({ before, again }, request);
    } catch (error) {
      if (!(error instanceof Unanswered)) throw error;
      const found = await forThisMember(lookFor(error));
      if (found) await error.settle();
      if (found && (!error.wasSentBefore || isRepeat(error.sent))) return found;
      if (!error.wasSentBefore) throw error;
      checkSender();
      await askToRepeat(error.sent, !!found);
      checkSender();
      return attempt(true);
    }
  }
  return attempt(false);
}

/** For an addition that may equal an earlier one: `find` sees only what `list` did not hold before it. */
export async function sendNew<Reply, Item extends { id: number | string }, Found>(
  list: () => Promise<Item[]>,
  request: () => Promise<Reply>,
  find: (added: Item[]) => Found | Promise<Found>,
): Promise<Reply | NonNullable<Exclude<Found, false>>> {
  const checkSender = holdSender();
  const idsOf = (items: Item[]) => items.map(({ id }) => id);
  const before = await list().then(idsOf, () => null);
  checkSender();
  return sendOnce(
    request,
    async (known) => {
      if (!known) throw new Error('What was there before is not known');
      return find((await list()).filter(({ id }) => !known.includes(id)));
    },
    before,
  ) as Promise<Reply | NonNullable<Exclude<Found, false>>>;
}
