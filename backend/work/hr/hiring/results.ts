// A hiring request ends with a result that passes a chain of its own.

import { dayOf } from '../../../core/clock.ts';
import { refuse } from '../../../core/refusal.ts';
import { staffName, type Staff } from '../../../core/staff.ts';
import { newChain, submitChain, type Chain, type PlannedStep } from '../../approvals/chain.ts';
import { stepWire } from '../../approvals/chainWire.ts';
import { addEvent, wordedEventWire } from '../../approvals/events.ts';
import { candidatesOfRequest, STAGE_NAMES } from '../candidates/records.ts';
import {
  hiredCountOf,
  HIRING_STATUS,
  linkOf,
  remainingOf,
  RESULT_TYPES,
  titleOf,
  type HiringRequest,
  type HiringResult,
} from './records.ts';
import { checkAtWork, closeRequest, hiringApproversAt } from './requesting.ts';

/**
 * The chain is split off and sent in reduced form, as state, submitter and steps. An approved
 * chain is shown as confirmed; other states keep their names.
 */
export function resultWire({ result, headcount }: HiringRequest) {
  if (!result) return null;
  const { chain, ...outcome } = result;
  return {
    ...outcome,
    target: headcount,
    state: chain.state === 'approved' ? 'confirmed' : chain.state,
    submittedBy: chain.applicantId,
    steps: chain.steps.map(stepWire),
  };
}

/** Does something to the result's chain, and keeps the result as it then stands in the request's history. */
export function changeResult(request: HiringRequest, change: (chain: Chain) => void): void {
  // A request without a result is refused here, before the change runs. If the change throws,
  // nothing is written to the history.
  const { chain } = request.result ?? refuse('尚未提交招聘结果');
  change(chain);
  // Copies just the newest event of the result's chain, so a change that adds several leaves one
  // entry. The snapshot is built after the change and shows the new state.
  for (const { actorId, note } of chain.events.slice(-1).map(wordedEventWire)) {
    addEvent(request.chain.events, actorId, 'result', `招聘结果 · ${note}`, {
      detail: { hiringResult: resultWire(request) },
    });
  }
}

export function submitResult(
  request: HiringRequest,
  by: Staff,
  { type, summary }: Pick<HiringResult, 'type' | 'summary'>,
  steps: PlannedStep[],
): void {
  // While no recruiter is assigned, this check stops nobody.
  if (request.recruiterId && request.recruiterId !== by.id && by.role !== 'owner') {
    refuse('仅执行专员或企业管理员可以提交招聘结果', 403);
  }
  checkAtWork(request);
  // With headcount 2 and 1 hired, one place remains and filled is refused; terminated is accepted
  // with any number of hires.
  if (type === 'filled' && remainingOf(request) > 0) refuse('尚未招满，不能核销；如不再招聘请选择提前终止');
  // Must be set before changeResult, which reads the chain from it. It replaces an earlier result
  // that was turned down or withdrawn; one still in review was already stopped by checkAtWork.
  request.result = {
    type,
    summary,
    hired: hiredCountOf(request),
    chain: newChain(by, steps, { note: RESULT_TYPES[type] }),
  };
  changeResult(request, (chain) =>
    submitChain(chain, {
      title: `${titleOf(request)}的结果复核`,
      storeId: request.storeId,
      link: linkOf(request),
      candidates: () => hiringApproversAt(request),
      // Counts anew at each call, while the hired field above stays as it was at submission.
      basis: () => hiredCountOf(request),
      // Only approval closes the request. After any other outcome it stays open, and a new result
      // can be submitted.
      onEnd(outcome) {
        if (outcome === 'approved') {
          closeRequest(request, type === 'filled' ? HIRING_STATUS.done : HIRING_STATUS.cancelled);
        }
      },
    }),
  );
}

/**
 * Builds the plain text of the export. It also works on a request that is still open: missing
 * recruiter, result or closing date each get a fallback wording.
 */
export function reviewText(request: HiringRequest): string {
  const { chain, closed, recruiterId, result } = request;
  const applicants = candidatesOfRequest(request.id);
  // Counts who ever reached a stage, not who stands there now. A candidate whose reached has
  // applied, interview and offer set adds one to each of those three numbers.
  const funnel = (['applied', 'interview', 'offer', 'hired'] as const).map(
    (stage) => `${STAGE_NAMES[stage]} ${applicants.filter(({ reached }) => reached[stage]).length}`,
  );
  return [
    `招聘复盘：${titleOf(request)}`,
    `需求原因：${request.reason}`,
    `周期：${dayOf(chain.createdAt)} 至 ${closed ? dayOf(closed.at) : '今'}`,
    `执行专员：${recruiterId ? staffName(recruiterId) : '未分配'}`,
    `各环节累计人数：${funnel.join(' · ')}`,
    `结果：${result ? `${RESULT_TYPES[result.type]}，${result.summary}` : '尚未提交'}`,
  ].join('\n');
}
