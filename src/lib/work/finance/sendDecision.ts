import { isRefusal, Unconfirmed } from '@/lib/http/refusal';

/** Sends a decision. When no answer comes it may have been recorded all the same, so the record is asked. */
export async function sendDecision(
  send: () => Promise<unknown>,
  isRecorded: () => Promise<boolean>,
): Promise<void> {
  try {
    await send();
  } catch (error) {
    if (isRefusal(error)) throw error;
    const recorded = await isRecorded().catch(() => null);
    if (recorded === null) {
      throw new Unconfirmed('暂时无法确认是否已经生效，请稍后刷新查看', { cause: error });
    }
    if (!recorded) throw error;
  }
}
