/*
 * Holds which tab, period, channels and page are in view and loads the records that match. A
 * change through `changeView` becomes state, the state becomes a query, and only the open tab's
 * list is enabled. Options and lists wait until the rights have been read again and allow viewing.
 */
import { useState } from 'react';

import { chinaDay } from '@/lib/format/time';
import { useLoad } from '@/lib/load/useLoad';
import { useNow } from '@/lib/load/useNow';
import * as operationsApi from '@/lib/work/facades/operationsApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

import { canOperations } from './fields';
import { wholeRange, type OperationsRange, type RangeKind } from './ranges';
import { recordsQueryFrom } from './rules';

export interface RecordsView {
  tab: 'daily' | 'target';
  /** The period around today, or picked days. */
  kind: RangeKind | 'custom';
  range: OperationsRange;
  /** None means all. */
  channelIds: number[];
  page: number;
}

/**
 * Used to tell whether another page follows: page 2 of the reports reaches 2 * 20 = 40, so a total
 * of 41 has a next page and 40 has none. The query built here names no size, so these numbers must
 * agree with the pages the calls return.
 */
const PAGE_SIZE = { daily: 20, target: 50 };

/** The reports or targets in view. They load once the rights have been read again. */
export function useOperationsRecords() {
  const accessLoad = useLoad(
    useWorkStore((s) => s.loadAccess),
    [],
  );
  const enabled = useWorkStore((s) => canOperations(s.access, 'view')) && accessLoad.data !== null;

  const today = chinaDay(useNow());
  const [chosen, setChosen] = useState<RecordsView>(() => ({
    tab: 'daily',
    kind: 'day',
    range: wholeRange('day', today),
    channelIds: [],
    page: 1,
  }));
  // A named period is worked out again from today, so it moves on with the day in China, while
  // picked days stay as chosen.
  const view = chosen.kind === 'custom' ? chosen : { ...chosen, range: wholeRange(chosen.kind, today) };
  const { tab, range, channelIds, page } = view;
  const query = { ...range, page, channelId: channelIds };
  const options = useWorkQuery(operationsApi.operationsOptions, [], { enabled, cached: true });
  const reports = useWorkQuery(operationsApi.operationsReports, [query], {
    enabled: enabled && tab === 'daily',
    cached: true,
  });
  // The later `from` replaces the one spread in from `query`.
  const targets = useWorkQuery(
    operationsApi.operationsRecords,
    [{ kind: 'target' as const, ...query, from: recordsQueryFrom('target', range.from) }],
    { enabled: enabled && tab === 'target', cached: true },
  );
  const list = tab === 'daily' ? reports : targets;

  return {
    accessLoad,
    view,
    /** Back to the first page, unless the change names another. */
    changeView: (changes: Partial<RecordsView>) => setChosen({ ...view, page: 1, ...changes }),
    options,
    list,
    reports: reports.data?.list,
    targets: targets.data?.list,
    hasNextPage: page * PAGE_SIZE[tab] < (list.data?.total ?? 0),
  };
}
