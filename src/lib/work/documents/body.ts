/*
 * Builds the body that creates a finance document from the draft on screen. Texts are trimmed,
 * amounts become cents, due times become ISO and ids become numbers. What goes along depends on
 * the kind: fields the form does not show are emptied, and the details hold the plan's part plus
 * those of that kind. The fallbacks to 0 or an empty string satisfy the types and report no error,
 * so validation has to come first.
 */
import { firstChars } from '@/lib/format/text';

import { cleanFinanceAccount } from './account';
import { ALL_CHANNEL_DEPARTMENT } from './choices';
import {
  draftStadiumId,
  financeCents,
  financeDueIso,
  financeShares,
  newFinanceSeal,
  newFinanceTransfer,
  type FinanceDraft,
} from './draft';
import { financeFormFields } from './fields';
import { financePlanInput } from './plan';
import type { FinanceDetails } from './types';

/**
 * The channel "all" decides before the kind does. A reimbursement uses the department typed in the
 * form; other kinds use the applicant's, or 未维护 when that is missing or blank.
 */
function departmentOf(kind: string, { details, options }: FinanceDraft): string {
  if (details.channel === 'all') return ALL_CHANNEL_DEPARTMENT;
  return kind === 'reimbursement'
    ? details.department.trim()
    : options?.applicantDepartment.trim() || '未维护';
}

/**
 * The result is spread last in financeDetailsPayload, so what it returns overrides the common
 * values there.
 */
function ownFields(
  kind: string,
  { details, shareInputs }: FinanceDraft,
  content: string,
): Partial<FinanceDetails> {
  const { expenseType, invoice, shared, approvalMode, account } = details;
  // Older or partial details may lack either object, and the defaults keep the trimming below from
  // failing on undefined.
  const { seal = newFinanceSeal(), transfer = newFinanceTransfer() } = details;
  switch (kind) {
    case 'payment':
      return { paymentMethod: details.paymentMethod, expenseType, invoice };
    case 'seal':
      return { seal: { ...seal, fileName: seal.fileName.trim(), note: seal.note.trim() } };
    // The summary is taken from the content, cut to 200 characters, and replaces any summary in
    // the draft.
    case 'transfer':
      return {
        transfer: {
          ...transfer,
          summary: firstChars(content, 200),
          category: transfer.category.trim(),
          payerAccount: transfer.payerAccount.trim(),
          payeeAccount: transfer.payeeAccount.trim(),
          note: transfer.note.trim(),
        },
      };
    // Shares are computed only for a shared cost, and the approved payment's id is sent only in
    // "workflow" mode. A value left over from an earlier choice in the form therefore does not go
    // out.
    default:
      return {
        shared,
        shares: shared ? financeShares(details.costCenters, shareInputs) : [],
        expenseType,
        invoice,
        approvalMode,
        approvedPaymentId: approvalMode === 'workflow' ? details.approvedPaymentId : undefined,
        actualExpenseType: details.actualExpenseType,
        confidentialNote: details.confidentialNote?.trim(),
        account: account && cleanFinanceAccount(account),
        payerCompany: details.payerCompany,
      };
  }
}

/** Only those details of the draft that its kind asks for. */
export function financeDetailsPayload(
  kind: string,
  draft: FinanceDraft,
  content: string,
): FinanceDetails | undefined {
  // An invoice has no details at all, so it also sends no department and no copy recipients.
  if (kind === 'invoice') return undefined;
  // Order matters: the plan's details come first, then the common values, then those of the kind.
  // Copy recipients are sent once each and without the preset ones: [4, 4, 9] with 9 preset gives
  // [4].
  return {
    ...financePlanInput(kind, draft.details).details,
    department: departmentOf(kind, draft),
    shared: false,
    shares: [],
    ccIds: [...new Set(draft.details.ccIds)].filter((id) => !draft.presetCcIds.includes(id)),
    ...ownFields(kind, draft, content),
  };
}

export type FinanceDocumentBody = ReturnType<typeof financeDocumentBody>;

/** Expects a draft that `validateFinanceDraft` has passed. */
export function financeDocumentBody(draft: FinanceDraft) {
  const { form, details } = draft;
  const { kind } = form;
  // The ids are widened to string so that `includes` accepts any of the four keys below.
  const fields = financeFormFields(kind, details).map(({ id }): string => id);
  // The screen's address can fill in fields that the form does not show. They are not sent, since the applicant never
  // saw them.
  const shown = (key: 'title' | 'content' | 'payee' | 'amount') =>
    kind === 'invoice' || fields.includes(key) ? form[key].trim() : '';
  // Worked out once, because a transfer's summary must come from the same text that is sent as the
  // content.
  const content = shown('content');
  return {
    stadiumId: draftStadiumId(draft) ?? 0,
    kind,
    title: shown('title'),
    content,
    payee: shown('payee'),
    amount: financeCents(shown('amount')) ?? 0,
    details: financeDetailsPayload(kind, draft, content),
    steps: draft.steps.map((step) => ({
      title: step.title.trim(),
      assigneeId: Number(step.assigneeId),
      dueAt: financeDueIso(step.dueAt) ?? '',
    })),
    allocations: draft.allocations.map((row) => ({ ...row, amount: financeCents(row.amount) ?? 0 })),
    attachments: draft.attachments,
  };
}
