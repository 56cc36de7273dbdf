/*
 * Lists refunds a page at a time, with filtering left to the server. The date range and the chips
 * live in one `filter` object, which `refundQuery` turns into request fields; the store from the
 * session scope is added to them. The same query object is both sent and serialised as the list's
 * key, so what is asked for and what marks a new list can't drift apart.
 */
import { StyleSheet, View } from 'react-native';

import { spacing } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import {
  type DateRange,
  FinanceRecordRow,
  Hint,
  ReportDateRange,
  ReportFilterBar,
  reportRanges,
  singleFilter,
  useRangeFilter,
  useStaffOptions,
  WorkList,
  WorkScreen,
} from '@/components/work/kit';
import { usePaneNav } from '@/lib/navigation/pane';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import {
  PAGE_SIZE,
  paymentMethodOptions,
  REFUND_STATE_OPTIONS,
  REFUND_TYPE_OPTIONS,
} from '@/lib/work/finance/filters';
import { refundHref } from '@/lib/work/finance/links';
import { initialRefundFilter, refundQuery } from '@/lib/work/finance/listQueries';
import { refundRow } from '@/lib/work/finance/listRows';
import { askPage } from '@/lib/work/kit/paging';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useStadiumParam } from '@/lib/workSession/useWorkScope';
import { useWorkStore } from '@/lib/workSession/workStore';

export default function FinanceRefundsScreen() {
  return (
    <RightsScope>
      <Refunds />
    </RightsScope>
  );
}

function Refunds() {
  const nav = usePaneNav();
  const portal = useWorkStore((s) => s.portal);
  const stadiumId = useStadiumParam();
  const [filter, setFilter] = useRangeFilter(initialRefundFilter, reportRanges);
  // Merges into the filter of the current render, so fields that change together belong in one
  // call; a second call in the same handler would undo the first.
  const change = (changes: Partial<typeof filter>) => setFilter({ ...filter, ...changes });

  const staff = useStaffOptions();
  const types = useWorkQuery(financeReportsApi.paymentTypeOptions, [], { cached: true });
  // A field added here reaches the request and the key at once, with no further wiring.
  const query = { stadiumId, ...refundQuery(filter) };
  const filterKey = JSON.stringify(query);

  // In the sales portal the adviser chip is removed after the list is built, so `filter.advisor`
  // keeps its initial value there. The channel options come from a query, hence the loading hint
  // on that chip.
  const chips = [
    singleFilter('advisor', '全部销售', staff.advisors, filter.advisor, (advisor) => change({ advisor }), {
      hint: staff.hint,
    }),
    singleFilter('refundType', '订单类型', REFUND_TYPE_OPTIONS, filter.refundType, (refundType) =>
      change({ refundType }),
    ),
    singleFilter(
      'channel',
      '退款渠道',
      paymentMethodOptions(types.data),
      filter.channel,
      (channel) => change({ channel }),
      {
        hint: types.loading ? '加载中…' : undefined,
      },
    ),
    singleFilter('state', '退款状态', REFUND_STATE_OPTIONS, filter.state, (state) => change({ state })),
  ].filter(({ key }) => key !== 'advisor' || portal !== 'sales');

  // The page number goes out with the query, so a page holds up to `PAGE_SIZE` refunds that
  // already match. Rows are told whether the portal is head office, because `refundRow` builds its
  // text with that in mind.
  return (
    <WorkScreen raw title="退款记录">
      <WorkList
        fetcher={(page) => askPage(financeReportsApi.refunds, { page, pageSize: PAGE_SIZE, ...query })}
        filters={[filterKey]}
        pageSize={PAGE_SIZE}
        keyExtractor={({ id }) => String(id)}
        renderItem={(refund) => (
          <FinanceRecordRow
            {...refundRow(refund, portal === 'hq')}
            onPress={() => nav.push(refundHref(refund.id))}
          />
        )}
        emptyTitle="暂无退款记录"
        emptyIcon="return-down-back-outline"
        header={(total) => (
          <View style={styles.header}>
            <ReportFilterBar items={chips} />
            <ReportDateRange value={filter.range} onChange={(range: DateRange) => change({ range })} />
            <Hint lines={1}>{`共 ${total} 笔 · 按退款申请日期`}</Hint>
          </View>
        )}
      />
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  header: { gap: spacing.sm },
});
