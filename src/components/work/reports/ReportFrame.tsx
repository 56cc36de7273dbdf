// What the eight reports share. A screen brings its filters, its request and its table builder.
import type { ReactNode } from 'react';

import { Hint, WorkScreen, type useReportScope } from '@/components/work/kit';
import type { DaySpan } from '@/lib/format/daySpan';
import type { Load } from '@/lib/load/useLoad';
import type { ReportKind } from '@/lib/work/core/financeRights';
import { REPORTS, summaryItems } from '@/lib/work/reports/descriptions';
import { countsLessons, REPORT_METRICS, type ReportMetric } from '@/lib/work/reports/metrics';
import { fillTimeRows, type ReportTable } from '@/lib/work/reports/table';

import { ReportPivot } from './ReportPivot';
import { ReportSummaryCard } from './ReportSummaryCard';

interface ReportFrameProps {
  kind: ReportKind;
  scope: ReturnType<typeof useReportScope>;
  report: Load<unknown>;
  /** Built from `report.data`, also while there is none. */
  table: ReportTable;
  /** The range whose days or months are all listed. */
  range?: DaySpan;
  /** Replaces the metrics of the kind. */
  metrics?: readonly ReportMetric[];
  /**
   * Left undefined, the note of the kind is shown; an empty string shows none.
   */
  note?: string;
  right?: ReactNode;
  /** The filters. */
  children: ReactNode;
}

/**
 * Joins what a screen brings with the fixed description of its kind, then lays out filters,
 * summary, pivot and note in that order.
 */
export function ReportFrame(props: ReportFrameProps) {
  const { kind, scope, report, table, range, right, children } = props;
  const description = REPORTS[kind];
  // A second destructuring, because these defaults depend on `kind`. They apply only to undefined
  // values.
  const { metrics = REPORT_METRICS[kind], note = description.note } = props;
  const { data, loading, error, reload, refresh, refreshing } = report;

  const dimension = scope.dims.find(({ key }) => key === scope.dim);
  const metricKeys = metrics.map(({ key }) => key);
  // The filled rows go to the pivot alone. The summary uses `table.totals`, so added rows cannot
  // change it.
  const rows = fillTimeRows(table.rows, dimension, range, metricKeys);
  // The first item becomes the large figure and the rest stand below it. After a failure without
  // data the totals are withheld, since the table built from nothing would pass for a real result.
  const [main, ...items] = summaryItems(description, metrics, error && !data ? null : table.totals);

  // The pivot is keyed by whether the metrics count lessons, so a switch between the two remounts
  // it and drops its local state. It gets null and not an empty table while there is no data.
  return (
    <WorkScreen title={description.title} right={right} onRefresh={refresh} refreshing={refreshing}>
      {children}
      {main && <ReportSummaryCard title={main.label} value={main.value} items={items} loading={loading} />}
      <ReportPivot
        key={String(countsLessons(metrics))}
        dims={scope.dims}
        dim={scope.dim}
        onDim={scope.setDim}
        metrics={metrics}
        table={data ? { ...table, rows } : null}
        loading={loading}
        error={error}
        onRetry={reload}
        totalFirst={description.totalFirst}
      />
      {!!note && <Hint lines={0}>{note}</Hint>}
    </WorkScreen>
  );
}
