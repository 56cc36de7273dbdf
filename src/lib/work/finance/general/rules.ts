/*
 * Decides what can still be done with a general receipt and how it reads in a list. The functions
 * work on a parsed receipt alone, with the type list and the staff names passed in where an id has
 * to become a name. A receipt's status and its refund status move separately, so the state text,
 * the cancel rule and the row each look at both. A type list that is still null counts as empty.
 */
import type { Question } from '@/lib/dialog/alerts';
import { STATUS_TINT } from '@/lib/work/kit/statusTint';
import { maskPhone } from '@/lib/work/leads/phone';

import { dateTimeText } from '../dateTimeText';
import { amountText, generalStatusText, RECEIPT, REFUND, refundProgressText } from '../labels';
import type { GeneralReceipt, GeneralType } from './types';

/** What the collect sheet collects. */
export interface CollectTarget {
  receiptId?: number;
  orderId: number;
  stadiumId: number | null;
  title: string;
  /** In cents. */
  amount: number;
}

/** Null for an old record that was entered by hand: it has no order to pay. */
export const collectTargetOf = ({
  id,
  orderId,
  stadiumId,
  title,
  amount,
}: GeneralReceipt): CollectTarget | null =>
  orderId ? { receiptId: id, orderId, stadiumId, title, amount } : null;

export const enabledTypes = (types: readonly GeneralType[] | null) =>
  (types ?? []).filter(({ enabled }) => enabled);

/**
 * Disabled types stay on offer, marked as such, so that receipts made under them can still be
 * filtered.
 */
export const typeFilterOptions = (types: readonly GeneralType[] | null) =>
  (types ?? []).map(({ id, name, enabled }) => ({
    value: String(id),
    label: enabled ? name : `${name}（已停用）`,
  }));

export const advisorOptions = (advisors: readonly { id: number; name: string }[] | null) =>
  (advisors ?? []).map(({ id, name }) => ({ value: id, label: name || `员工 #${id}` }));

/**
 * The name on the receipt wins over the type list, and the result is empty when neither has one.
 */
export const typeNameOf = (receipt: GeneralReceipt, types: readonly GeneralType[] | null) =>
  receipt.generalTypeName || types?.find(({ id }) => id === receipt.generalTypeId)?.name || '';

/**
 * A refused or failed refund is not under way, which lets the receipt be cancelled again.
 */
export const isRefundUnderWay = ({ refundStatus }: GeneralReceipt) =>
  refundStatus === REFUND.payingOut || refundStatus === REFUND.awaitingReview;

/** Until its refund is paid out, a receipt still counts as collected. */
const progressOf = ({ status, refundStatus }: GeneralReceipt) =>
  status === RECEIPT.paid ? refundProgressText(refundStatus) : '';

/**
 * A paid receipt with refund status 1 reads 成功（退款处理中）. Without progress the empty text also drops
 * the brackets.
 */
export function receiptStateText(receipt: GeneralReceipt): string {
  const progress = progressOf(receipt);
  return `${generalStatusText(receipt)}${progress && `（${progress}）`}`;
}

export const isWaiting = ({ status }: GeneralReceipt) => status === RECEIPT.waiting;

/** What the cancel button would do; null when there is nothing to cancel. */
export function cancelKindOf(receipt: GeneralReceipt): 'refund' | 'revoke' | null {
  // A receipt whose refund is under way is still marked paid, so without this test the line below
  // would offer a second refund.
  if (receipt.status === RECEIPT.cancelled || isRefundUnderWay(receipt)) return null;
  // A refund needs a payment to give back. A paid record without one, such as an old manual entry,
  // is revoked instead.
  return receipt.status === RECEIPT.paid && receipt.paymentId ? 'refund' : 'revoke';
}

export const revokeQuestion = ({ orderId }: GeneralReceipt): Question => ({
  title: orderId ? '撤销这笔待支付的收款单？' : '撤销这条历史手工记录？',
  message: orderId ? '撤销后不能再收款。' : '这条记录没有关联支付，只会撤销记录本身。',
  cancelText: '再想想',
  confirmText: '确认撤销',
  destructive: true,
});

/**
 * Indexed by receipt status: 0 is pending and 1 is done. Statuses 2 and -1 find nothing here and
 * take the canceled tint in the row.
 */
const TINTS = [STATUS_TINT.pending, STATUS_TINT.done];

/**
 * The payer shows as the name, else the masked phone. 散客 stands only for a receipt without a
 * member id; a member known by id alone leaves the place blank.
 */
export function receiptRow(
  receipt: GeneralReceipt,
  types: readonly GeneralType[] | null,
  staffNames: ReadonlyMap<number, string>,
) {
  const { title, amount, createdAt, receiptNo, memberId, memberName, memberPhone, advisorId, status } =
    receipt;
  const progress = progressOf(receipt);
  return {
    title,
    left: [typeNameOf(receipt, types) || '通用收款', `金额：${amountText(amount)}`, dateTimeText(createdAt)],
    code: receiptNo,
    right: [
      memberName || (memberPhone && maskPhone(memberPhone)) || (memberId ? '' : '散客'),
      staffNames.get(advisorId ?? 0) ?? '',
    ],
    pills: [
      { text: generalStatusText(receipt), tint: TINTS[status] ?? STATUS_TINT.canceled },
      ...(progress ? [{ text: progress, tint: STATUS_TINT.pending }] : []),
    ],
  };
}
