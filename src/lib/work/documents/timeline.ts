/*
 * Turns a document's events into timeline entries with a sentence, a note and file links. One
 * helper matches a decision to its step by time and person, and it serves both the wording, when
 * the event carries no step title, and the files, when the event carries none. File references
 * contain positions in the events or steps, so those lists must keep their order between parsing
 * and linking.
 */
import type { FinanceFileMeta } from '@/lib/work/approvals/steps';

import { financeFileRef } from './files';
import { FINANCE_SIGN_MODE_LABELS } from './labels';
import type { FinanceDocument, FinanceDocumentEvent } from './types';

export interface FinanceFileLink {
  name: string;
  size?: FinanceFileMeta['size'];
  ref: string;
}

export interface FinanceTimelineEntry {
  at: string;
  actor: string;
  action: string;
  text: string;
  note: string;
  files: FinanceFileLink[];
}

const PLAIN_TEXTS: Record<string, string> = {
  submitted: '提交申请',
  supplement: '补充材料',
  withdraw: '撤回申请',
  'cost-confirm': '确认成本入报表',
  'cost-revoke': '撤销成本确认',
  paid: '登记实际付款',
  remark: '添加备注',
  skip: '自动跳过',
};

const VERDICT_TEXTS: Record<string, string> = { approve: '同意', reject: '驳回', return: '退回补材料' };

const bracketed = (text?: string) => (text ? `（${text}）` : '');

/**
 * Transfers and added signers name their targets and are handled first. A verdict takes the step
 * title in brackets, such as '同意（财务）' for the title '财务'. An action found in no table is shown as
 * it is.
 */
function eventText({ action, position, mode, targetNames }: FinanceDocumentEvent, stepTitle: string): string {
  const targets = targetNames.join('、');
  if (action === 'transfer') return `把「${stepTitle}」转审给 ${targets}`;
  if (action === 'add-sign') {
    // Any position other than 'before' reads as after.
    const place = position === 'before' ? '之前' : '之后';
    return `在「${stepTitle}」${place}加签 ${targets}${bracketed(FINANCE_SIGN_MODE_LABELS[mode])}`;
  }
  const verdict = VERDICT_TEXTS[action];
  return verdict ? verdict + bracketed(stepTitle) : (PLAIN_TEXTS[action] ?? action);
}

/** The index of the step that a decision belongs to: both have the same time and person. -1 for any other event. */
const placeOfStep = ({ steps }: FinanceDocument, { action, at, actorId }: FinanceDocumentEvent) =>
  action === 'approve' || action === 'reject'
    ? steps.findIndex(({ handledAt, assigneeId }) => handledAt === at && assigneeId === actorId)
    : -1;

const links = (files: FinanceFileMeta[], refOf: (file: FinanceFileMeta) => string): FinanceFileLink[] =>
  files.map((file) => ({ name: file.name, size: file.size, ref: refOf(file) }));

/**
 * The sources are tried in order: the document's own attachments for a submission, the receipt for
 * a payment, the event's files, and last the files of the matching step.
 */
function eventFiles(
  document: FinanceDocument,
  event: FinanceDocumentEvent,
  index: number,
): FinanceFileLink[] {
  // Attachments are referred to by their bare index, while event and step files go through
  // financeFileRef with 'e' or 's' and a position, which tells apart files from the two lists.
  if (event.action === 'submitted') return links(document.attachments, (file) => String(file.index));
  if (event.action === 'paid' && document.payout) return [{ name: '付款凭证', ref: 'receipt' }];
  if (event.files.length > 0) return links(event.files, (file) => financeFileRef('e', index, file));
  const place = placeOfStep(document, event);
  // Place is -1 when no step matches; reading that index gives undefined, and so an empty list.
  return links(document.steps[place]?.files ?? [], (file) => financeFileRef('s', place, file));
}

export const financeTimeline = (document: FinanceDocument): FinanceTimelineEntry[] =>
  document.events.map((event, index) => ({
    at: event.at,
    actor: event.actorName,
    action: event.action,
    text: eventText(event, event.stepTitle || (document.steps[placeOfStep(document, event)]?.title ?? '')),
    note: event.action === 'submitted' ? '' : event.note,
    files: eventFiles(document, event, index),
  }));
