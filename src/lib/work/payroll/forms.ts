// What HR and finance type. The functions that make a body throw words for the user.

import { centsToInput, isYuanText, yuanToCents } from '@/lib/format/money';
import { chinaDateTime, localInput } from '@/lib/work/core/workflow';
import type { EvidenceFile } from '@/lib/work/finance/evidence';

import { PAYOUT_PART_TEXT } from './labels';
import type { PayoutTarget } from './rules';
import type { AmountField, SalaryPayoutPart, SalaryRecord } from './types';

/** The instant of a typed minute in China time. */
export function chinaMinute(text: string): string {
  // The pattern only picks the message; `chinaDateTime` does the judging. "2024-02-30 10:00" has
  // the right shape, so a refusal speaks of the date and not of the format.
  const wellFormed = /^\d{4}-\d{2}-\d{2} \d{2}:\d{2}$/.test(text);
  return chinaDateTime(text, wellFormed ? '请输入有效日期' : '时间格式为 YYYY-MM-DD HH:mm');
}

/** The fields that were typed into, in that order. */
type AmountEdits = Partial<Record<AmountField, string>>;

export interface AuditDraft {
  edits: AmountEdits;
  remark: string;
  /** The answer to the staff member's objection. */
  reply: string;
}

export const NOTHING_TYPED: AuditDraft = { edits: {}, remark: '', reply: '' };

/**
 * A typed text wins even when it is empty, so a cleared field does not jump back to the stored
 * amount.
 */
export const amountText = (record: SalaryRecord, edits: AmountEdits, field: AmountField) =>
  edits[field] ?? centsToInput(record[field] ?? 0);

function centsOf(text: string): number {
  // Spaces around the number are refused, not trimmed away. "12.5" becomes 1250 cents.
  if (!isYuanText(text) || text !== text.trim()) throw new Error('金额应为非负数，最多两位小数');
  const cents = yuanToCents(text);
  if (cents === null) throw new Error('金额超出范围');
  return cents;
}

/**
 * Only fields that were typed into are sent, so `{ bonus: '12.5' }` adds just `bonus: 1250` to the
 * remark. The first bad amount, in typing order, stops the whole body.
 */
export function amountsBody(edits: AmountEdits, remark: string) {
  if (!remark.trim()) throw new Error('请填写调整说明');
  return {
    remark,
    ...Object.fromEntries(Object.entries(edits).map(([field, text]) => [field, centsOf(text)])),
  };
}

/**
 * Without a part, the title speaks of the whole wage.
 */
export const payoutTitle = (part?: SalaryPayoutPart) =>
  `登记${PAYOUT_PART_TEXT[part?.part ?? ''] ?? '工资'}发放结果`;

export const PAYOUT_OUTCOMES = { success: '发放成功', failed: '发放失败' };

interface PayoutDraft {
  outcome: string;
  paidAt: string;
  bankReference: string;
  receipts: EvidenceFile[];
  /** The note of a success, or why it failed. */
  reason: string;
}

export const newPayoutDraft = (): PayoutDraft => ({
  outcome: 'success',
  paidAt: localInput(),
  bankReference: '',
  receipts: [],
  reason: '',
});

export const isSuccess = ({ outcome }: PayoutDraft) => outcome === 'success';

/**
 * The reason is needed for both outcomes. A success also needs a receipt and a bank reference,
 * which a failure has no use for.
 */
export const isPayoutComplete = (draft: PayoutDraft) =>
  !!draft.reason.trim() && (!isSuccess(draft) || (draft.receipts.length > 0 && !!draft.bankReference.trim()));

/**
 * Spreading `undefined` or `false` adds nothing, so an undivided wage has no `part` key and a
 * failed payout has no time, reference or receipt. The time is read as China time, and a bad one
 * throws here.
 */
export const payoutBody = ({ row, part }: PayoutTarget, draft: PayoutDraft) => ({
  id: row.id,
  outcome: draft.outcome,
  reason: draft.reason,
  ...(part && { part: part.part }),
  ...(isSuccess(draft) && {
    paidAt: chinaDateTime(draft.paidAt),
    bankReference: draft.bankReference,
    receiptUrl: draft.receipts[0]?.url,
  }),
});
