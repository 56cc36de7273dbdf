import { useState } from 'react';

import type { ReportKind } from '@/lib/work/core/financeRights';
import { useStadiumsLoad } from '@/lib/work/core/useSessionLoads';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import { defaultDim, reportDims } from '@/lib/work/reports/dimensions';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useStadiumParam } from '@/lib/workSession/useWorkScope';
import { useWorkStore } from '@/lib/workSession/workStore';

import { staffInRole, staffLabel } from './reportFilters';

export function useStaffOptions(enabled = true) {
  const { data, loading, error } = useWorkQuery(financeReportsApi.staffOptions, [], {
    enabled,
    cached: true,
  });
  const staff = data ?? [];
  const loadingHint = loading ? '加载中…' : undefined;
  return {
    names: new Map(staff.map((one) => [one.id, staffLabel(one)])),
    ready: data !== null && !error,
    advisors: staffInRole(staff, 'isAdvisor'),
    coaches: staffInRole(staff, 'isCoach'),
    hint: error ? `人员加载失败：${error}` : loadingHint,
  };
}

export function useStadiumNames(): Map<number, string> {
  // A screen that is opened by its address may be the first that needs the stores.
  useStadiumsLoad();
  const stadiums = useWorkStore((s) => s.stadiums);
  return new Map(stadiums.map(({ id, name }) => [id, name]));
}

export function useReportScope(kind: ReportKind) {
  const access = useWorkStore((s) => s.access);
  const portal = useWorkStore((s) => s.portal);
  const stadiumId = useStadiumParam();
  const [dim, setDim] = useState(defaultDim(kind, portal));
  return {
    access,
    portal,
    dims: reportDims(kind, portal),
    dim,
    setDim,
    stadiumId,
  };
}
