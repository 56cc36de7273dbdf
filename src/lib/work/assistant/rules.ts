import type { ToolEvent, WorkAssistantMessage, WorkAssistantProposal, WorkAssistantTrace } from './types';

/** The workbench screens of the web console's pages. */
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

/** A start adds a trace. An end closes the tool's last open one, or stands alone. */
export function upsertTrace(
  traces: WorkAssistantTrace[],
  { tool, label, kind, status, error }: ToolEvent,
): WorkAssistantTrace[] {
  if (status === 'start') return [...traces, { tool, label, kind, pending: true }];
  const open = traces.findLast((trace) => trace.tool === tool && trace.pending);
  if (!open) return [...traces, { tool, label, kind, error }];
  return traces.map((trace) => (trace === open ? { ...trace, pending: false, error } : trace));
}

/** A writing tool shows only while it runs: after that its proposal speaks for it. */
export const shownTraces = (traces: WorkAssistantTrace[] = []) =>
  traces.filter(({ kind, pending }) => pending || kind !== 'write');

export function traceText({ label, pending, error }: WorkAssistantTrace): string {
  const sign = error ? '⚠' : pending ? '…' : '✓';
  return `${sign} ${label}${pending ? '中' : ''}${error ? `：${error}` : ''}`;
}

export const isPending = ({ status }: WorkAssistantProposal) => status === 'pending';

export const failureOf = ({ status, error }: WorkAssistantProposal) => (status === 'failed' ? error : '');

/** The message with this proposal, if it holds it, in its state after the decision. */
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
