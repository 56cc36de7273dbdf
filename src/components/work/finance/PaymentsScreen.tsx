/*
 * Lists payments page by page under a set of filters, with the pending total beside the count. The
 * filter state is turned into one query, which serves both as the request and, as a string, as the
 * key that identifies the list. Each chip, the date range and the search field write to the same
 * filter, and a pressed row opens that payment's page.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { spacing } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import {
  type DateRange,
  FilterRow,
  FinanceRecordRow,
  Hint,
  ReportDateRange,
  ReportFilterBar,
  type ReportFilterItem,
  reportRanges,
  SearchField,
  singleFilter,
  useRangeFilter,
  useStaffOptions,
  WorkList,
  WorkScreen,
} from '@/components/work/kit';
import { usePaneNav, useScreenParams } from '@/lib/navigation/pane';
import { DATE_BASES } from '@/lib/work/core/workflow';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import {
  CHANNEL_OPTIONS,
  methodNameOptions,
  PAGE_SIZE,
  PAYMENT_ORDER_TYPE_OPTIONS,
  PAYMENT_STATE_OPTIONS,
  paymentMethodOptions,
  REVIEW_OPTIONS,
} from '@/lib/work/finance/filters';
import { paymentHref } from '@/lib/work/finance/links';
import {
  asksForUnreviewed,
  initialPaymentFilter,
  paymentQuery,
  type PaymentFilter,
} from '@/lib/work/finance/listQueries';
import { paymentRow } from '@/lib/work/finance/listRows';
import { askPage } from '@/lib/work/kit/paging';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useStadiumParam } from '@/lib/workSession/useWorkScope';
import { useWorkStore } from '@/lib/workSession/workStore';

import { PendingPayments } from './PendingPayments';

/**
 * Keeps `Payments` beneath `RightsScope`, so that its hooks run inside that scope and not beside
 * it.
 */
export function PaymentsScreen() {
  return (
    <RightsScope>
      <Payments />
    </RightsScope>
  );
}

function Payments() {
  const params = useScreenParams();
  const nav = usePaneNav();
  const portal = useWorkStore((s) => s.portal);
  const stadiumId = useStadiumParam();
  // The screen's parameters and the current time give the first filter, so a link can open the
  // list already narrowed.
  const [filter, setFilter] = useRangeFilter((now) => initialPaymentFilter(params, now), reportRanges);
  // Kept apart from `filter.keyword` so that typing does not change the query. The text is copied
  // over, trimmed, when the search is submitted: ' 138 ' becomes '138'.
  const [searchText, setSearchText] = useState('');
  const change = (changes: Partial<PaymentFilter>) => setFilter({ ...filter, ...changes });

  const staff = useStaffOptions();
  const types = useWorkQuery(financeReportsApi.paymentTypeOptions, [], { cached: true });
  const names = useWorkQuery(financeReportsApi.paymentMethodNames, [], { cached: true });
  // The flag tells `paymentQuery` whether the method names have loaded, which is the same
  // condition that selects the method chip below. The two must agree, or the chip would edit a
  // field that the query does not use. An empty list of names counts as loaded.
  const query = { stadiumId, ...paymentQuery(filter, names.data !== null) };
  // A string compares by content, so the query object that is rebuilt on each render does not look
  // like a new filter.
  const filterKey = JSON.stringify(query);

  // With the names loaded, several methods can be picked by name. Until then, or if they cannot be
  // read, a single pick by payment type stands in and writes to `method` instead of `methodNames`.
  const methodChip: ReportFilterItem = names.data
    ? {
        key: 'methodNames',
        placeholder: '收款方式',
        multiple: true,
        options: methodNameOptions(names.data),
        values: filter.methodNames,
        onChange: (methodNames) => change({ methodNames }),
      }
    : singleFilter(
        'method',
        '收款方式',
        paymentMethodOptions(types.data),
        filter.method,
        (method) => change({ method }),
        {
          hint: types.loading || names.loading ? '加载中…' : undefined,
        },
      );
  // A value that matches no entry of `DATE_BASES`, such as an empty string, falls back to
  // 'legacy', so the basis is never undefined.
  const pickBasis = (picked: string) =>
    change({ basis: DATE_BASES.find(({ value }) => value === picked)?.value ?? 'legacy' });
  // The review pick also sets `allDates`: asking for unreviewed payments drops the date limit, and
  // another pick restores the range still held in `filter.range`. The advisor chip is removed at
  // the end for the sales portal, which leaves the order of the others unchanged.
  const chips = [
    singleFilter('advisor', '全部销售', staff.advisors, filter.advisor, (advisor) => change({ advisor }), {
      hint: staff.hint,
    }),
    singleFilter('orderType', '订单类型', PAYMENT_ORDER_TYPE_OPTIONS, filter.orderType, (orderType) =>
      change({ orderType }),
    ),
    singleFilter('provider', '收款渠道', CHANNEL_OPTIONS, filter.provider, (provider) =>
      change({ provider }),
    ),
    methodChip,
    singleFilter('state', '支付状态', PAYMENT_STATE_OPTIONS, filter.state, (state) => change({ state })),
    singleFilter('review', '审核状态', REVIEW_OPTIONS, filter.review, (review) =>
      change({ review, allDates: asksForUnreviewed({ review }) }),
    ),
    singleFilter('basis', '日期口径', DATE_BASES, filter.basis, pickBasis, { required: true }),
  ].filter(({ key }) => key !== 'advisor' || portal !== 'sales');

  // While `allDates` is on, the date field gets null although the filter keeps its range, and the
  // count is prefixed to say so. Picking a range turns `allDates` off but leaves the review filter
  // as it was, so unreviewed payments can still be narrowed by date.
  return (
    <WorkScreen raw title="收款记录">
      <WorkList
        fetcher={(page) => askPage(financeReportsApi.payments, { page, pageSize: PAGE_SIZE, ...query })}
        filters={[filterKey]}
        pageSize={PAGE_SIZE}
        keyExtractor={({ id }) => String(id)}
        renderItem={(payment) => (
          <FinanceRecordRow
            {...paymentRow(payment, portal === 'hq')}
            onPress={() => nav.push(paymentHref(payment.id, payment.reviewStaffIds))}
          />
        )}
        emptyTitle={asksForUnreviewed(filter) ? '没有待审核的收款' : '暂无收款记录'}
        emptyIcon="wallet-outline"
        header={(total) => (
          <View style={styles.header}>
            <ReportFilterBar items={chips} />
            <ReportDateRange
              value={filter.allDates ? null : filter.range}
              onChange={(range: DateRange) => change({ range, allDates: false })}
            />
            <SearchField
              placeholder="订单号 / 会员 / 手机号"
              value={searchText}
              onChangeText={setSearchText}
              onSearch={() => change({ keyword: searchText.trim() })}
            />
            <FilterRow style={styles.counts}>
              <PendingPayments />
              <Hint>{`${filter.allDates ? '全部日期 · ' : ''}共 ${total} 笔`}</Hint>
            </FilterRow>
          </View>
        )}
      />
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  header: { gap: spacing.sm },
  counts: { justifyContent: 'space-between' },
});
