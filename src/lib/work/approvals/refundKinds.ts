/*
 * Names the kinds of card refund and tells which of them pay the member and which only move the
 * card's value elsewhere. Kinds come in as plain text, so unknown ones are allowed for.
 */
import type { FinanceRefund } from '@/lib/work/finance/refund';

export const CARD_REFUND_KINDS = [
  { value: 'actual', label: '实际退款' },
  { value: 'none', label: '无需实际退款' },
  { value: 'transfer_stadium', label: '转店' },
  { value: 'transfer_project', label: '转项目' },
  { value: 'special', label: '特殊退费' },
] as const;

/** These end with the store manager's approval, and never reach finance. */
export const isTransferRefundKind = (kind: string) =>
  kind === 'transfer_stadium' || kind === 'transfer_project';

export const transferRefundKindLabel = (kind: string) =>
  (isTransferRefundKind(kind) && CARD_REFUND_KINDS.find(({ value }) => value === kind)?.label) || '';

/**
 * A refund without a kind counts as one that pays.
 */
export const refundKindPaysMember = (kind?: string | null) =>
  !kind || kind === 'actual' || kind === 'special';

export function refundKindText({
  refundKind,
  requestedPayout,
}: Pick<FinanceRefund, 'refundKind' | 'requestedPayout'>) {
  const paysOut = requestedPayout?.route === 'original' || requestedPayout?.route === 'company';
  // The refund's own kind wins over the requested one; a known route alone implies an actual
  // payout.
  const kind = refundKind || requestedPayout?.kind || (paysOut && 'actual');
  return CARD_REFUND_KINDS.find(({ value }) => value === kind)?.label ?? '—';
}
