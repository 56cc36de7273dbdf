// The list of member operations: what it asks for, and how each is decided.
import { colors } from '@/lib/theme/tokens';
import { OP_STATUS } from '@/lib/work/core/labels';
import type { ReviewDecision } from '@/lib/work/core/types';
import * as membersApi from '@/lib/work/facades/membersApi';
import * as storeApi from '@/lib/work/facades/storeApi';
import { readMoment } from '@/lib/work/kit/dates';
import type { StatusPill } from '@/lib/work/kit/statusTint';

import {
  isRecordType,
  RECORD_STATUS,
  RECORD_TYPE_SHORT,
  RECORD_TYPES,
  type CardOperationRecord,
  type RecordType,
} from './cardOperation';
import { isTransferRefundKind, transferRefundKindLabel } from './refundKinds';

export const OPERATION_TABS = [
  { value: 'all', label: '全部' },
  { value: '1', label: '待审核' },
  { value: '2', label: '已通过' },
  { value: '3', label: '已拒绝' },
] as const;

export interface OperationFilter {
  status: (typeof OPERATION_TABS)[number]['value'];
  type?: RecordType;
  cardId?: number;
}

/**
 * Reads the filter from the page's parameters, ignoring values it does not know. Without a valid
 * status, a single card shows its whole history and the general list shows what waits.
 */
export function initialOperationFilter(params: Partial<Record<string, string>>): OperationFilter {
  // A text that is no number gives NaN, which becomes undefined here, as does 0.
  const cardId = Number(params.cardId) || undefined;
  return {
    status: OPERATION_TABS.find(({ value }) => value === params.status)?.value ?? (cardId ? 'all' : '1'),
    type: isRecordType(params.type) ? params.type : undefined,
    cardId,
  };
}

export const showsWaitingOnly = ({ status }: OperationFilter) => status === '1';

/**
 * Phone changes are not offered for a single card, for which `loadOperations` would find none.
 */
export const typesOffered = ({ cardId }: OperationFilter) =>
  RECORD_TYPES.filter(({ key }) => !cardId || key !== 'change_phone');

/**
 * Without a readable date a record counts as the oldest, and so sinks to the end of the list.
 */
const filedAt = ({ createdAt }: CardOperationRecord) => readMoment(createdAt)?.getTime() ?? 0;

/** Card operations and phone changes as one list, the newest first. */
export async function loadOperations({ type, cardId, ...filter }: OperationFilter, stadiumId?: string) {
  const status = filter.status === 'all' ? undefined : Number(filter.status);
  // A function, so that nothing is requested when only one type of card operation is wanted.
  const phones = () => (cardId ? Promise.resolve([]) : membersApi.phoneOperations({ status, stadiumId }));
  // Card operations are shown even if the phone changes fail to load. Asked for alone, phone changes must not fail
  // silently.
  const found = await Promise.all(
    type === 'change_phone'
      ? [phones()]
      : [
          membersApi.cardOperations({ status, type, stadiumId, cardId }),
          type ? [] : phones().catch(() => []),
        ],
  );
  return found.flat().sort((a, b) => filedAt(b) - filedAt(a));
}

/**
 * Card operations and phone changes may share an id, so the prefix keeps the keys of the merged
 * list apart.
 */
export const operationKey = ({ _phoneOperation, id }: CardOperationRecord) =>
  `${_phoneOperation ? 'phone' : 'card'}:${id}`;

export const isWaiting = ({ status }: CardOperationRecord) => status === RECORD_STATUS.pending;

export const shortTypeText = ({ type }: CardOperationRecord) => RECORD_TYPE_SHORT[type] ?? type;

export const detailTitle = ({ type }: CardOperationRecord) =>
  `${RECORD_TYPES.find(({ key }) => key === type)?.label ?? '会员操作记录'}详情`;

export const holderName = ({ memberRealName, memberName }: CardOperationRecord) =>
  memberRealName || memberName;

const isRefund = ({ type }: CardOperationRecord) => type === 'refund';

const isTransfer = (record: CardOperationRecord) =>
  isRefund(record) && isTransferRefundKind(record.payload.refundKind);

/**
 * The stages of a waiting refund go before the plain status. A transfer is tested first, so it
 * waits for the store manager even if a manager's review is on record. Undefined for a status
 * without a pill.
 */
export function statusPill(record: CardOperationRecord): StatusPill | undefined {
  if (isWaiting(record) && isTransfer(record)) return { text: '待店长审批', tint: colors.amber };
  if (isWaiting(record) && isRefund(record) && record.payload.managerReview) {
    return { text: '主管已审 · 待总负责人', tint: colors.violet };
  }
  return OP_STATUS[record.status];
}

/**
 * Transfers are refunds as well, so they must be tested before the general refund labels.
 */
export function approveLabel(record: CardOperationRecord, isOwner: boolean): string {
  if (isTransfer(record)) return '审批通过';
  if (!isRefund(record)) return '同意';
  return isOwner ? '总负责人终审通过' : '主管审核通过';
}

/**
 * Money left in the wallet matters more than any other tip, so it is tested before the type. Empty
 * when there is nothing to point out.
 */
export function reviewTip(record: CardOperationRecord, isOwner: boolean): string {
  if (record.hasWalletMoney) return '会员的钱包里还有钱：请会员先用原手机号登录并提现，再通过。';
  if (!isRefund(record)) return '';
  if (isTransfer(record)) {
    return `${transferRefundKindLabel(record.payload.refundKind)}：钱不退给会员，审批通过即完成（自动登记已退款），不到财务。`;
  }
  return isOwner
    ? '终审通过后生成退款单，由财务在「退款审核」完成打款。'
    : '主管审核通过后仍需总负责人（超级管理员）终审，再进入财务退款。';
}

export function reviewOperation(record: CardOperationRecord, decision: ReviewDecision, remark: string) {
  const { id, _phoneOperation } = record;
  // The id alone does not say which kind of record it belongs to, so the mark set on phone changes
  // picks the call.
  const send = _phoneOperation ? storeApi.reviewPhoneOperation : storeApi.reviewCardOperation;
  return send(id, decision, remark);
}
