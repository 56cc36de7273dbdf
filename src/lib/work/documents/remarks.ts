/*
 * Works out who took part in a document, who may remark on it, and which of its events are remarks
 * or returns. Participants are gathered in a map keyed by staff id, and the right to remark is
 * read from that same list. The event lookups share one filter that keeps each event's place in
 * the whole list.
 */
import type { FinanceDocument } from './types';

export interface FinanceParticipant {
  id: number;
  name: string;
}

/** Each person once, at the place where they first appear. */
export function financeParticipants(document: FinanceDocument): FinanceParticipant[] {
  const names = new Map([[document.createdBy, document.applicantName || '申请人']]);
  for (const step of document.steps) {
    // Setting an id that is already in the map keeps its place and replaces its name, so the order
    // of these calls decides the order of the result.
    step.formerAssignees?.forEach((id, index) => names.set(id, step.formerNames?.[index] || '审批人'));
    names.set(step.assigneeId, step.assigneeName || '审批人');
  }
  document.details?.ccIds.forEach((id, index) => names.set(id, document.ccNames[index] || '抄送人'));
  return [...names].map(([id, name]) => ({ id, name }));
}

export const financeCanRemark = (
  document: FinanceDocument,
  staffId: number | null | undefined,
  finance: boolean,
) => finance || financeParticipants(document).some(({ id }) => id === staffId);

/**
 * The index counts all events: for submitted, remark, return, the return has index 2.
 */
const eventsOf = ({ events }: FinanceDocument, action: string) =>
  events.flatMap((event, index) => (event.action === action ? [{ index, event }] : []));

export const financeRemarks = (document: FinanceDocument) => eventsOf(document, 'remark');

export const financeLastReturn = (document: FinanceDocument) => eventsOf(document, 'return').at(-1) ?? null;

/** The return that the applicant has yet to answer. */
export const financeOpenReturn = (document: FinanceDocument) =>
  document.status === 'supplement' ? financeLastReturn(document) : null;

/** The text with "@name" for each name that it does not mention yet. */
export function financeMentionText(text: string, names: readonly string[]): string {
  const mentions = names.filter((name) => name && !text.includes(`@${name}`)).map((name) => `@${name} `);
  if (mentions.length === 0) return text;
  return text + (/\S$/.test(text) ? ' ' : '') + mentions.join('');
}
