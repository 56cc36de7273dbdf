/*
 * Shows invoice requests in a paged list, with filters and totals above it, a quota panel and a
 * detail view. One filter state yields the query that both the list and the totals use, so the two
 * describe the same selection. Changes made in the quota panel or the detail view come back
 * through reload, which refreshes list, totals and quota together. RightsScope wraps the inner
 * component, so the hooks and requests belong to what it renders.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { spacing } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { InvoiceCard } from '@/components/work/invoices/InvoiceCard';
import { InvoiceDetail } from '@/components/work/invoices/InvoiceDetail';
import { InvoiceFilters } from '@/components/work/invoices/InvoiceFilters';
import { InvoiceTotals } from '@/components/work/invoices/InvoiceTotals';
import { MonthlyQuota } from '@/components/work/invoices/MonthlyQuota';
import { QueryState, useRangeFilter, WorkList, WorkScreen } from '@/components/work/kit';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import { initialInvoiceFilter, invoiceQuery, rangeSubtitle } from '@/lib/work/invoices/filters';
import { useSellerLabels } from '@/lib/work/invoices/useSellerLabels';
import { askPage } from '@/lib/work/kit/paging';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

const TITLE = '发票查询';
const PAGE_SIZE = 20;

export default function InvoicesScreen() {
  return (
    <RightsScope>
      <Invoices />
    </RightsScope>
  );
}

function Invoices() {
  const [filter, setFilter] = useRangeFilter(initialInvoiceFilter);
  const [revision, setRevision] = useState(0);
  // Null means no detail is open. The id is also the React key of the detail, so opening another
  // invoice mounts a new one instead of reusing its state.
  const [openId, setOpenId] = useState<number | null>(null);
  const [showsQuota, setShowsQuota] = useState(false);
  const labels = useSellerLabels();
  const query = invoiceQuery(filter);
  // The query object is rebuilt on each render, so its JSON text serves for comparison: equal
  // filters give equal text.
  const queryKey = JSON.stringify(query);
  const summary = useWorkQuery(financeReportsApi.invoiceSummary, [query], { cached: true });

  // Key of the filter whose page was requested last. It is a ref because writing it must not cause
  // a render.
  const listedFor = useRef('');
  function loadPage(page: number) {
    // Pulling the list also reloads its totals. Another filter loads them anyway.
    if (page === 1 && listedFor.current === queryKey && !summary.isBusy()) void summary.reload();
    // Must come after the check above. Set earlier, it would match on every first page, and a new
    // filter could request its totals twice.
    listedFor.current = queryKey;
    // page and pageSize follow the spread, so they win over fields of the same name in the query.
    return askPage(financeReportsApi.invoices, { ...query, page, pageSize: PAGE_SIZE });
  }

  // The new revision reaches both the list and the quota panel. The promise returned covers the
  // totals only, so awaiting it does not mean the list has finished. While that request runs, the
  // isBusy check in loadPage keeps the list's own reload from asking for the totals again.
  function reload() {
    setRevision((count) => count + 1);
    return summary.reload();
  }

  return (
    <WorkScreen raw title={TITLE} subtitle={rangeSubtitle(filter)}>
      <WorkList
        fetcher={loadPage}
        filters={[queryKey]}
        reloadKey={revision}
        keyExtractor={({ id }) => String(id)}
        renderItem={(request) => (
          <InvoiceCard request={request} sellerLabel={labels.short} onOpen={() => setOpenId(request.id)} />
        )}
        emptyTitle={filter.mine ? '没有待你办理的开票申请' : '暂无发票申请'}
        emptyIcon="receipt-outline"
        header={
          <View style={styles.header}>
            <InvoiceFilters
              filter={filter}
              sellers={(summary.data?.sellers ?? []).map(({ sellerId, name }) => ({
                value: String(sellerId),
                label: labels.short(sellerId, name),
              }))}
              onChange={(changes) => setFilter((held) => ({ ...held, ...changes }))}
            />
            <QueryState query={summary} />
            {summary.data && (
              <InvoiceTotals
                summary={summary.data}
                sellerLabel={labels.short}
                onQuota={() => setShowsQuota(true)}
              />
            )}
          </View>
        }
      />
      <MonthlyQuota
        visible={showsQuota}
        sellerId={filter.sellerId}
        labels={labels}
        revision={revision}
        onClose={() => setShowsQuota(false)}
        onChanged={reload}
      />
      {openId !== null && (
        <InvoiceDetail
          key={openId}
          id={openId}
          sellerLabel={labels.full}
          onClose={() => setOpenId(null)}
          onChanged={reload}
        />
      )}
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  header: { gap: spacing.sm },
});
