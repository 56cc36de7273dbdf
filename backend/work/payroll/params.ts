// The named values that salary templates refer to: a constant, or a metric worked out for each pay month.

import { projectTypeIdOf, stores, storesOf } from '../../core/stores.ts';
import { Table } from '../../core/table.ts';
import { METRICS, STAFF_TYPE, totalOf, type Basis } from './metrics.ts';

export interface SalaryParam {
  id: number;
  businessId: number;
  /** Never changes: templates and payslips know the value by it. */
  key: string;
  name: string;
  staffType: number;
  constant: number;
  /** Replaces the constant. */
  metricKey: string | null;
  regionId: number | null;
  projectTypeId: number | null;
  isCost: boolean;
}

export const salaryParams = new Table<SalaryParam>('模板数值不存在');

export const paramsOf = salaryParams.index(({ businessId }) => businessId);

export const paramByKey = (businessId: number, key: string) =>
  paramsOf(businessId).find((param) => param.key === key);

export const metricOf = ({ metricKey }: Pick<SalaryParam, 'metricKey'>) =>
  METRICS.find(({ key }) => key === metricKey);

/** A value holds only for the stores of its region and project type. */
function storesUnder({ regionId, projectTypeId }: SalaryParam, storeIds: number[]): number[] {
  return storeIds.filter((id) => {
    const store = stores.need(id);
    return (
      (regionId === null || store.regionId === regionId) &&
      (projectTypeId === null || projectTypeIdOf(store) === projectTypeId)
    );
  });
}

/** What the value is for one person and month, by today's records. */
export function measure(param: SalaryParam, basis: Basis) {
  const metric = metricOf(param);
  // People are paid for their own lessons and sales in any store, since they may have changed stores.
  const isOwn = metric && metric.staffType !== STAFF_TYPE.manager;
  const reach = isOwn ? storesOf(param.businessId).map(({ id }) => id) : basis.storeIds;
  const storeIds = storesUnder(param, reach);
  const sources = metric?.sources({ ...basis, storeIds }) ?? [];
  const constant = storeIds.length > 0 ? param.constant : 0;
  return { value: metric ? totalOf(sources) : constant, metric, storeIds, sources };
}
