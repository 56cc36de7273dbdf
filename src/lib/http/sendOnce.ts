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
