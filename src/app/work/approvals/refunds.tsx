/*
 * Lists refunds for review, page by page, and opens a review sheet for the action pressed on a
 * card. The filter starts from the route parameters and the current time, is turned into query
 * fields, and is joined with the stadium before each request. A finished review raises the counter
 * that reloads the list.
 */
import { useState } from 'react';

import { RefundCard } from '@/components/work/approvals/RefundCard';
import { RefundFilters } from '@/components/work/approvals/RefundFilters';
import { RefundReview } from '@/components/work/approvals/RefundReview';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { usePending, useRangeFilter, WorkList, WorkScreen } from '@/components/work/kit';
import { useScreenParams } from '@/lib/navigation/pane';
import { approvalQuery, initialApprovalFilter, isWaitingTab } from '@/lib/work/approvals/refunds';
import { useScopeText } from '@/lib/work/core/useScopeText';
import * as storeApi from '@/lib/work/facades/storeApi';
import type { FinanceRefund } from '@/lib/work/finance/refund';
import type { RefundAction } from '@/lib/work/finance/refundDecision';
import { askPage } from '@/lib/work/kit/paging';
import { useStadiumParam } from '@/lib/workSession/useWorkScope';
import { useWorkStore } from '@/lib/workSession/workStore';

const TITLE = '退款审核';
const PAGE_SIZE = 20;

export default function RefundsApprovalScreen() {
  return (
    <RightsScope title={TITLE}>
      <Refunds />
    </RightsScope>
  );
}

function Refunds() {
  const params = useScreenParams();
  const stadiumId = useStadiumParam();
  const scopeText = useScopeText();
  // Takes the effective role, then the base role, then an empty string. Because of `||`, an empty
  // effective role also falls through to the base role.
  const role = useWorkStore(({ access }) => access?.effectiveRole || access?.baseRole || '');
  const [filter, setFilter] = useRangeFilter((now) => initialApprovalFilter(params, now));
  const [decisions, setDecisions] = useState(0);
  const review = usePending<{ refund: FinanceRefund; action: RefundAction } | null>(null);
  // Kept here rather than in the review sheet, which is keyed by refund id and loses its state
  // when another refund is chosen. A payout date picked for one refund is therefore still there
  // for the next.
  const [payoutDate, setPayoutDate] = useState<string>();
  // The stadium is spread last, so it wins over a field of the same name from the filter.
  const query = { ...approvalQuery(filter), stadiumId };
  // `query` is a new object on each render, so its text is used for comparison: equal filters give
  // equal text, and a change of any serialised field, the stadium included, gives a different one.
  const filterKey = JSON.stringify(query);

  return (
    <WorkScreen raw title={TITLE} subtitle={scopeText}>
      <WorkList
        fetcher={(page) => askPage(storeApi.refunds, { page, pageSize: PAGE_SIZE, ...query })}
        filters={[filterKey]}
        reloadKey={decisions}
        keyExtractor={({ id }) => String(id)}
        renderItem={(refund) => (
          <RefundCard refund={refund} role={role} onAction={(action) => review.open({ refund, action })} />
        )}
        emptyTitle={isWaitingTab(filter) ? '没有待审核的退款' : '暂无记录'}
        emptyIcon="return-down-back-outline"
        header={(total) => (
          <RefundFilters
            filter={filter}
            totalText={total}
            onChange={(changes) => setFilter({ ...filter, ...changes })}
          />
        )}
      />
      {review.choice && (
        <RefundReview
          key={review.choice.refund.id}
          {...review.choice}
          visible={review.visible}
          payoutDate={payoutDate}
          onPayoutDate={setPayoutDate}
          onClose={review.close}
          onDone={() => setDecisions((count) => count + 1)}
        />
      )}
    </WorkScreen>
  );
}
