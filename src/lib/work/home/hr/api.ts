import { workHttp } from '@/lib/http/workClient';
import { numberOrNull, record, type Raw } from '@/lib/read/fields';

function parseCaseMetrics(raw: Raw) {
  const { review, overdue, active } = record(raw.metrics);
  return { review: numberOrNull(review), overdue: numberOrNull(overdue), active: numberOrNull(active) };
}

/** The figures come with every page of the list, so the smallest page is requested. */
export const caseMetrics = () => workHttp.getOne('/api/hr/cases/page', parseCaseMetrics, { pageSize: 1 });

export const hrToday = () =>
  workHttp.getOne('/api/workbench/hr-today', (raw) => ({ hiring: numberOrNull(record(raw.counts).hiring) }));
