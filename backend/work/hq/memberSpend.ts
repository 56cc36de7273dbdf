// The members, ranked by what they paid less what they were paid back.

import { channels } from '../../core/channels.ts';
import { isoText } from '../../core/clock.ts';
import { fileOf } from '../../core/memberFiles.ts';
import { staffName } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import { sumOf, totalOf } from '../../core/sums.ts';
import { listPage } from '../../http/paging.ts';
import type { Call } from '../../http/subject.ts';
import { phoneOf } from '../members/records.ts';
import { isAsked, requireReport } from '../reports/access.ts';
import { paidBack, receipts, type Figure, type Span } from '../reports/figures.ts';

/**
 * Figures are grouped by the file object itself, so receipts and refunds meet only if fileOf
 * returns the same object for both. Those without a file share the key undefined, which spendersIn
 * drops.
 */
const buyerFileOf = ({ order }: Figure) => fileOf(order.memberId ?? 0, order.businessId);

/**
 * Starts from receipts: a member who was only paid back within the span is not listed, and that
 * refund is missing from the summary too. With 5000 paid and 2000 returned, the net amount is
 * 3000.
 */
function spendersIn(span: Span) {
  const refunded = Map.groupBy(paidBack(span), buyerFileOf);
  return [...Map.groupBy(receipts(span), buyerFileOf)].flatMap(([file, paid]) => {
    if (!file || file.state === 'deleted') return [];
    const paidAmount = totalOf(paid);
    const refundAmount = totalOf(refunded.get(file) ?? []);
    return { file, paid, paidAmount, refundAmount, netAmount: paidAmount - refundAmount };
  });
}

type Spender = ReturnType<typeof spendersIn>[number];

/**
 * A group holds at least one receipt, so Math.max has a value to work with.
 */
const spenderToWire = ({ file, paid, ...amounts }: Spender) => ({
  memberId: file.id,
  memberName: file.name,
  memberPhone: phoneOf(file),
  channelName: channels.get(file.channelId ?? 0)?.name,
  advisorName: staffName(file.advisorId),
  stadiumName: stores.get(file.storeId ?? 0)?.name,
  ...amounts,
  paymentCount: paid.length,
  lastPaidAt: isoText(Math.max(...paid.map(({ payment }) => payment.paidAt))),
});

export function memberSpendRanking(call: Call) {
  const { span, advisorId } = requireReport(call, 'card');
  const minAmount = call.int('minAmount');
  const channelIds = call.ints('channelIds');
  const keyword = call.text('keyword').trim();
  // At least one cent net is required even when no minimum is asked for. An empty keyword matches
  // everyone. Equal amounts are ordered by file id, so members keep their places from page to
  // page.
  const ranked = spendersIn(span)
    .filter(
      ({ file, netAmount }) =>
        netAmount >= Math.max(1, minAmount) &&
        isAsked(advisorId, file.advisorId) &&
        (channelIds.length === 0 || channelIds.includes(file.channelId ?? 0)) &&
        (file.name.includes(keyword) || phoneOf(file).includes(keyword)),
    )
    .sort((a, b) => b.netAmount - a.netAmount || a.file.id - b.file.id);

  // Ranks are fixed before the list is cut into pages: with two rows a page, the second starts at
  // rank 3. The summary covers everyone who passed the filters, not just the page.
  return {
    ...listPage(call, [...ranked.entries()], ([index, one]) => ({ rank: index + 1, ...spenderToWire(one) })),
    minAmount: minAmount || null,
    summary: {
      memberCount: ranked.length,
      paidAmount: sumOf(ranked, ({ paidAmount }) => paidAmount),
      refundAmount: sumOf(ranked, ({ refundAmount }) => refundAmount),
      netAmount: sumOf(ranked, ({ netAmount }) => netAmount),
    },
  };
}
