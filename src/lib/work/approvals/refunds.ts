// The list of refunds to approve: what it asks for, and what each card offers.
import { REFUND } from '@/lib/work/finance/labels';
import type { FinanceRefund } from '@/lib/work/finance/refund';
import type { RefundQuery } from '@/lib/work/finance/refundApi';
import type { RefundAction } from '@/lib/work/finance/refundDecision';
import { customRange, monthToDateRange, type DateRange } from '@/lib/work/kit/ranges';

export const REFUND_TABS: readonly { value: number; label: string }[] = [
  { value: REFUND.awaitingReview, label: '待审核' },
  { value: REFUND.payingOut, label: '处理中' },
  { value: REFUND.paidOut, label: '已退款' },
  { value: REFUND.refusedOrFailed, label: '拒绝/失败' },
];

export const REFUND_DATE_BASES = [
  { value: 'legacy', label: '申请日期' },
  { value: 'review', label: '审核日期' },
  { value: 'completed', label: '退款完成日期' },
] as const;

export interface ApprovalFilter {
  status: number;
  allDates: boolean;
  /** Not used while `allDates` is on, but kept for when it is switched off. */
  range: DateRange;
  basis: (typeof REFUND_DATE_BASES)[number]['value'];
}

export function initialApprovalFilter(
  { status, dateStart, dateEnd, dateBasis }: Partial<Record<string, string>>,
  now: Date,
): ApprovalFilter {
  const given = dateStart && dateEnd ? customRange(dateStart, dateEnd) : null;
  return {
    status: REFUND_TABS.find(({ value }) => String(value) === status)?.value ?? REFUND.awaitingReview,
    allDates: !given,
    range: given ?? monthToDateRange(now),
    basis: REFUND_DATE_BASES.find(({ value }) => value === dateBasis)?.value ?? 'legacy',
  };
}

export const isWaitingTab = ({ status }: ApprovalFilter) => status === REFUND.awaitingReview;

/** Refunds that still wait have only one date, that of their application. */
export const offersDateBasis = (filter: ApprovalFilter) => !filter.allDates && !isWaitingTab(filter);

export const approvalQuery = (filter: ApprovalFilter): RefundQuery => ({
  dateBasis: offersDateBasis(filter) ? filter.basis : 'legacy',
  dateStart: filter.allDates ? undefined : filter.range.start,
  dateEnd: filter.allDates ? undefined : filter.range.end,
  status: filter.status,
});

/** Whose review a refund waits for. */
export function waitingStage({ status, managerReview }: FinanceRefund): 'store' | 'finance' | null {
  if (status !== REFUND.awaitingReview) return null;
  return managerReview?.pending ? 'store' : 'finance';
}

/** Finance's buttons are offered to every viewer: the backend decides who may use them. */
export function refundButtons(refund: FinanceRefund, role: string): [RefundAction, title: string][] {
  if (refund.status === REFUND.refusedOrFailed) return [['approve', '重试退款']];
  const stage = waitingStage(refund);
  if (stage === 'finance') {
    return [
      ['refuse', '拒绝'],
      ['approve', '通过并退款'],
    ];
  }
  if (stage === null || (role !== 'owner' && role !== 'manager')) return [];
  return [
    ['store-refuse', '门店驳回'],
    ['store-approve', '门店通过'],
  ];
}
