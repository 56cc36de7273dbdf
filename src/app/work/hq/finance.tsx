/*
 * Shows the finance dashboard for the current store scope, filled by five independent queries. The
 * business report, membership fees and large orders follow the chosen date range. The totals
 * depend on the store alone and the reconciliation takes no parameters, so a new range leaves the
 * arguments of both unchanged.
 */
import { RightsScope } from '@/components/work/core/ScreenGate';
import {
  FeeSection,
  LargeOrderSection,
  RangeSection,
  TotalsSection,
} from '@/components/work/hq/FinanceSections';
import { DateQuick, monthToDateRange, type QuickRangeKey, useRange, WorkScreen } from '@/components/work/kit';
import { daysQuery } from '@/lib/work/core/queries';
import { useHqScopeLabel } from '@/lib/work/core/useHqScope';
import * as storeApi from '@/lib/work/facades/storeApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useHqStadiumParam } from '@/lib/workSession/useWorkScope';

/**
 * These are only the choices offered; the starting range comes from monthToDateRange, not from the
 * first key.
 */
const RANGE_KEYS: readonly QuickRangeKey[] = ['yesterday', 'today', 'week7', 'month'];

const TITLE = '财务看板';

export default function FinanceScreen() {
  return (
    <RightsScope title={TITLE}>
      <Dashboard />
    </RightsScope>
  );
}

function Dashboard() {
  const stadiumId = useHqStadiumParam();
  const scopeLabel = useHqScopeLabel();
  const [range, setRange] = useRange(monthToDateRange);

  const query = { ...daysQuery(range), stadiumId };
  const report = useWorkQuery(storeApi.businessReport, [query], { cached: true });
  // Asks for a page of one row, since this screen does not list the fees. The membership fee
  // screen pages through the same call.
  const fees = useWorkQuery(storeApi.membershipFees, [{ ...query, pageSize: 1 }], { cached: true });
  const totals = useWorkQuery(storeApi.financeDashboard, [{ stadiumId }], { cached: true });
  const books = useWorkQuery(storeApi.reconcile, [], { cached: true });
  const orders = useWorkQuery(storeApi.highValueOrders, [query], { cached: true });

  // Starts all five without waiting for one another. The pull indicator follows the report alone,
  // so it can stop while other sections are still loading.
  function refresh() {
    for (const load of [report, fees, totals, books, orders]) void load.refresh();
  }

  return (
    <WorkScreen
      title={TITLE}
      subtitle={`${scopeLabel} · ${range.start} ~ ${range.end}`}
      onRefresh={refresh}
      refreshing={report.refreshing}
    >
      <DateQuick value={range} onChange={setRange} keys={RANGE_KEYS} />
      <RangeSection report={report} />
      <FeeSection fees={fees} range={range} />
      <TotalsSection totals={totals} books={books} scopeLabel={scopeLabel} />
      <LargeOrderSection orders={orders} />
    </WorkScreen>
  );
}
