import type { ToolEvent, WorkAssistantMessage, WorkAssistantProposal, WorkAssistantTrace } from './types';

/** The workbench screen for each page of the web console. */
const ASSISTANT_WEB_ROUTES = new Map([
  ['/customers', '/work/sales/customers'],
  ['/members', '/work/sales/members'],
  ['/member-cards', '/work/sales/member-cards'],
  ['/member-recharge', '/work/sales/recharge'],
  ['/schedules', '/work/sales/schedules'],
  ['/space-grid', '/work/sales/spaces'],
  ['/plays', '/work/sales/plays'],
  ['/tournaments', '/work/sales/tournaments'],
  ['/trials', '/work/sales/trials'],
  ['/approvals', '/work/approvals'],
  ['/salary-records', '/work/salary'],
  ['/sales-console', '/work/sales/review'],
  ['/finance', '/work/hq/finance'],
]);

export const linkedRoute = (navigate = '') => ASSISTANT_WEB_ROUTES.get(navigate.split('?')[0] ?? '');

/** The start of a tool adds a trace. Its end closes the last open trace of that tool, or adds one if there is none. */
export function upsertTrace(
  traces: WorkAssistantTrace[],
  { tool, label, kind, status, error }: ToolEvent,
): WorkAssistantTrace[] {
  if (status === 'start') return [...traces, { tool, label, kind, pending: true }];
  const open = traces.findLast((trace) => trace.tool === tool && trace.pending);
  if (!open) return [...traces, { tool, label, kind, error }];
  return traces.map((trace) => (trace === open ? { ...trace, pending: false, error } : trace));
}

/** A tool that changes data is shown only while it runs. After that its proposal is shown instead. */
export const shownTraces = (traces: WorkAssistantTrace[] = []) =>
  traces.filter(({ kind, pending }) => pending || kind !== 'write');

export function traceText({ label, pending, error }: WorkAssistantTrace): string {
  const sign = error ? '⚠' : pending ? '…' : '✓';
  return `${sign} ${label}${pending ? '中' : ''}${error ? `：${error}` : ''}`;
}

export const isPending = ({ status }: WorkAssistantProposal) => status === 'pending';

export const failureOf = ({ status, error }: WorkAssistantProposal) => (status === 'failed' ? error : '');

/** Puts the decided proposal into the message, if the message holds it. */
export function withDecision(
  message: WorkAssistantMessage,
  id: WorkAssistantProposal['id'],
  decided: WorkAssistantProposal,
): WorkAssistantMessage {
  const { proposals } = message.meta;
  if (!proposals?.some((proposal) => proposal.id === id)) return message;
  const after = proposals.map((old) => (old.id === id ? { ...decided, messageId: old.messageId } : old));
  return { ...message, meta: { ...message.meta, proposals: after } };
}
