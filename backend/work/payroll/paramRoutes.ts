/*
 * Serves the template values that pay is calculated from, along with the metrics they can follow.
 * Each route first goes through `businessOf`, which demands HR's payroll right for the action and
 * yields the business to work in. Creating and editing share `readParam`, which checks every field
 * before anything is stored.
 */
import { refuse } from '../../core/refusal.ts';
import { projectTypesOf, regions } from '../../core/stores.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { METRICS, STAFF_TYPE } from './metrics.ts';
import { metricOf, paramByKey, paramsOf, salaryParams, type SalaryParam } from './params.ts';
import { requirePayroll } from './rights.ts';

/**
 * Up to ten digits and two decimals, with an optional minus: "-0.25" passes, ".5" and "1.234" do
 * not.
 */
const CONSTANT = /^-?\d{1,10}(\.\d{1,2})?$/;

const businessOf = (call: Call, action: string) =>
  requirePayroll(call, 'hr', `salary_params.${action}`).businessId;

function toWire(param: SalaryParam) {
  const { id, key, name, staffType, constant, regionId, projectTypeId, isCost } = param;
  const metric = metricOf(param);
  // The same nesting that `readMetricKey` takes apart, so the two must change together.
  const calculations = metric && [{ type: 'param', key: metric.key, znkey: metric.name }];
  const formula = calculations ? { then: { calculations } } : null;
  return {
    id,
    key,
    name,
    paramType: staffType,
    value: String(constant),
    formula,
    regionId,
    projectTypeId,
    isCost,
  };
}

/**
 * Without a formula the param is a plain constant. With one, only the first calculation is read,
 * and it must name a metric of the same staff type.
 */
function readMetricKey(call: Call, staffType: number): string | null {
  if (!call.has('formula')) return null;
  const metricKey = call.record('formula').record('then').records('calculations')[0]?.text('key') ?? null;
  return metricOf({ metricKey })?.staffType === staffType ? metricKey : refuse('系统指标不存在');
}

/**
 * Reads the full set of fields, so an edit replaces them all: leaving out the formula drops the
 * metric. An id of 0 means no region or project.
 */
function readParam(call: Call, businessId: number, staffType: number) {
  const regionId = call.int('regionId') || null;
  const projectTypeId = call.int('projectTypeId') || null;
  if (regionId) regions.need(regionId, (region) => region.businessId === businessId);
  if (projectTypeId && !projectTypesOf(businessId).some(({ id }) => id === projectTypeId)) {
    refuse('项目不存在');
  }
  return {
    name: call.text('name').trim() || refuse('请填写数值名称'),
    constant: CONSTANT.test(call.text('value')) ? call.number('value') : refuse('常量格式不正确'),
    metricKey: readMetricKey(call, staffType),
    regionId,
    projectTypeId,
    isCost: call.flag('isCost'),
  };
}

export const paramRoutes: Routes = {
  'GET /api/salary/params': (call) => paramsOf(businessOf(call, 'view')).map(toWire),

  'GET /api/salary/param-metrics'(call) {
    businessOf(call, 'view');
    return METRICS.filter(({ staffType }) => staffType === call.int('paramType')).map(
      ({ key, name, unit }) => ({
        key,
        name,
        unit,
      }),
    );
  },

  'POST /api/salary/params'(call) {
    const businessId = businessOf(call, 'create');
    const staffType =
      Object.values(STAFF_TYPE).find((type) => type === call.int('paramType')) ?? refuse('请选择类型');
    const key = call.text('key').trim() || refuse('请填写数值名称');
    // Pay lines find their params by key within a business, so a key has to be unique there.
    if (paramByKey(businessId, key)) refuse('已有同名的模板数值');
    salaryParams.add({ businessId, key, staffType, ...readParam(call, businessId, staffType) });
  },

  'PATCH /api/salary/params/:id'(call) {
    const businessId = businessOf(call, 'edit');
    const param = salaryParams.need(call.int('id'), (own) => own.businessId === businessId);
    // The type comes from the stored param, not the request, and the key is not read at all, so
    // both stay as created.
    salaryParams.update(param, readParam(call, businessId, param.staffType));
  },
};
