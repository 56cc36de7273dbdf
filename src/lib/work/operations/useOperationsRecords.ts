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
  /** Around today, but for picked days. */
  kind: RangeKind | 'custom';
  range: OperationsRange;
  /** None means all. */
  channelIds: number[];
  page: number;
}

const PAGE_SIZE = { daily: 20, target: 50 };

/** The reports or targets in view. The rights are read again at every return to the screen, and then the list. */
export function useOperationsRecords() {
  const [visits, setVisits] = useState(0);
  const accessLoad = useLoad(
    useWorkStore((s) => s.loadAccess),
    [],
    {
      onLoaded: () => setVisits((count) => count + 1),
    },
  );
  const enabled = useWorkStore((s) => canOperations(s.access, 'view')) && visits > 0;

  const today = chinaDay(useNow());
  const [chosen, setChosen] = useState<RecordsView>(() => ({
    tab: 'daily',
    kind: 'day',
    range: wholeRange('day', today),
    channelIds: [],
    page: 1,
  }));
  const view = chosen.kind === 'custom' ? chosen : { ...chosen, range: wholeRange(chosen.kind, today) };
  const { tab, range, channelIds, page } = view;
  const query = { ...range, page, channelId: channelIds };
  const deps = [range.from, range.to, page, channelIds.join(), visits];

  const options = useWorkQuery(operationsApi.operationsOptions, [], {
    enabled,
    cacheKey: 'app/work/operations:options',
  });
  const reports = useWorkQuery(() => operationsApi.operationsReports(query), deps, {
    enabled: enabled && tab === 'daily',
    cacheKey: 'app/work/operations:reports',
  });
  const targets = useWorkQuery(
    () =>
      operationsApi.operationsRecords({
        kind: 'target',
        ...query,
        from: recordsQueryFrom('target', range.from),
      }),
    deps,
    { enabled: enabled && tab === 'target', cacheKey: 'app/work/operations:list' },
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
