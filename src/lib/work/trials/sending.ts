// Changes whose reply may get lost.
import { sendOnce } from '@/lib/http/sendOnce';
import * as coachApi from '@/lib/work/facades/coachApi';
import * as trialsApi from '@/lib/work/facades/trialsApi';

import type { TrialPatch, TrialRecord } from './types';

/**
 * `markFailed` has no field of that name in the record, so it is checked against `manualFailed`.
 * `coachName` is taken out and not compared. Every other key of the patch must equal the saved
 * value exactly.
 */
function shows(trial: TrialRecord, { markFailed, coachName: _name, ...fields }: TrialPatch): boolean {
  const saved: Record<string, unknown> = trial;
  return (
    (!markFailed || trial.manualFailed) &&
    Object.entries(fields).every(([name, value]) => saved[name] === value)
  );
}

/**
 * The second function reads the trial again and gives false unless the patch is already there.
 */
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
