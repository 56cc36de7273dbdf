// Changes whose reply may get lost.
import { isRefusal } from '@/lib/http/refusal';
import { sendOnce } from '@/lib/http/sendOnce';
import { UnknownOutcome } from '@/lib/work/checkout/collectOnce';
import * as coachApi from '@/lib/work/facades/coachApi';
import * as salesApi from '@/lib/work/facades/salesApi';
import * as trialsApi from '@/lib/work/facades/trialsApi';

import type { TrialBooking } from './api';
import type { TrialPatch, TrialRecord } from './types';

const BOOKING_UNKNOWN =
  '暂时无法确认是否已经预约。网络恢复后不改内容再点一次「确定」即可，不会重复预约或重复收款。';

/** Its request key makes asking again safe, and that is how the first answer is found. */
export async function sendBooking(body: TrialBooking) {
  try {
    return await salesApi.bookTrial(body);
  } catch (error) {
    if (isRefusal(error)) throw error;
    return salesApi.bookTrial(body).catch((cause: unknown) => {
      throw isRefusal(cause) ? cause : new UnknownOutcome(BOOKING_UNKNOWN, { cause });
    });
  }
}

function shows(trial: TrialRecord, { markFailed, coachName: _name, ...fields }: TrialPatch): boolean {
  const saved: Record<string, unknown> = trial;
  return (
    (!markFailed || trial.manualFailed) &&
    Object.entries(fields).every(([name, value]) => saved[name] === value)
  );
}

export const sendTrialPatch = (id: number, patch: TrialPatch) =>
  sendOnce(trialsApi.update(id, patch), async () => {
    const trial = await trialsApi.get(id);
    return shows(trial, patch) && { ...trial, markedFailed: !!patch.markFailed };
  });

export const sendTrialSign = (id: number, enrollmentId: number, signStatus: number) =>
  sendOnce(
    coachApi.sign(enrollmentId, { signStatus }),
    async () => (await trialsApi.get(id)).signStatus === signStatus,
  );
