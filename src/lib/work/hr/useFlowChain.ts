/*
 * Supplies the approval chain for a new hiring request or case and turns it into the payload to
 * submit. The query asks the backend for a plan, while the kept rows and the adjusted flag hold
 * what the user edits by hand. From these, custom decides which of the two chains steps() sends.
 * Call steps() at submit time, since it throws while the chain is still loading or unanswered.
 */
import { isRefusal } from '@/lib/http/refusal';
import { serverNow } from '@/lib/http/serverClock';
import { errorText } from '@/lib/load/errorText';
import { useKept } from '@/lib/load/useKept';
import { editorSteps, flowPayload, newStepRow } from '@/lib/work/approvals/hrFlow';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import type { CreationScope } from './creation';
import { hrApi } from './hrApi';
import type { HrSection } from './sections';

/** The refusal of a chain is an answer too: the approvers are then chosen by hand. */
async function proposedFlow(section: HrSection, type: string, of: number) {
  try {
    const plan = await (section === 'hiring' ? hrApi.hiringFlow(of) : hrApi.caseFlow(type, of));
    return { plan, refusal: '' };
  } catch (error) {
    // Only a refusal becomes an answer. Other failures are rethrown so that they surface as
    // flow.error and steps() goes on blocking the submission.
    if (!isRefusal(error)) throw error;
    return { plan: null, refusal: errorText(error, '加载失败') };
  }
}

export type FlowChain = ReturnType<typeof useFlowChain>;

/** The approval chain of a new hiring request or case: as the backend proposes it, or as edited by hand. */
export function useFlowChain(section: HrSection, { stadiumId, type, staffId }: CreationScope) {
  const enabled = section === 'hiring' ? !!stadiumId : section === 'cases' && !!staffId;
  const flow = useWorkQuery(
    proposedFlow,
    [section, type, Number(section === 'hiring' ? stadiumId : staffId)],
    { enabled, cached: true },
  );
  const [rows, setRows] = useKept('steps', () => [newStepRow('主管审批', serverNow())]);
  const [adjusted, setAdjusted] = useKept('steps adjusted', false);

  const { loading, data: answer } = flow;
  const plan = answer?.plan;
  const planned = plan?.steps ?? [];
  // A refusal leaves plan null and so gives no planned steps, which forces hand editing even
  // though adjusted is still false.
  const custom = adjusted || (!!answer && planned.length === 0);

  return {
    enabled,
    loading,
    isAnswered: !!answer,
    error: answer ? answer.refusal : flow.error,
    reload: flow.reload,
    plan,
    planned,
    adjusted,
    custom,
    rows,
    setRows,
    toggle() {
      // Switching to hand editing starts from the proposed steps and replaces the rows kept
      // before. Switching back leaves the rows alone.
      if (!adjusted) setRows(editorSteps(planned));
      setAdjusted(!adjusted);
    },
    /** Throws words for the user. */
    steps() {
      if (loading) throw new Error('审批链还在加载，请稍等再提交');
      if (enabled && !answer) throw new Error('审批链没有读取成功，请重试后再提交');
      return flowPayload(custom, planned, rows);
    },
  };
}
