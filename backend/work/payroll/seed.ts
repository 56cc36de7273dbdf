/*
 * Fills the tables of template values and salary templates, with a separate set for each business.
 * The values come first in two kinds, metrics and constants, and the templates' lines then refer
 * to them by key. That key is the value's name, so a name changed in one list has to be changed in
 * the other, or the line points to nothing.
 */
import { BUSINESS } from '../../core/cast.ts';
import { STAFF_TYPE } from './metrics.ts';
import { salaryParams } from './params.ts';
import { salaryTemplates, type SalaryTemplate } from './templates.ts';

const { sales, coach, manager } = STAFF_TYPE;

/** A text names a metric. */
const PARAMS: [name: string, staffType: number, value: string | number][] = [
  ['售卡净额', sales, 'card_sales'],
  ['售卡提成比例（%）', sales, 4],
  ['新客办卡数', sales, 'new_customer_cards'],
  ['新客奖金单价', sales, 5000],
  ['授课课时', coach, 'lesson_units'],
  ['课时单价', coach, 9000],
  ['门店净收款', manager, 'store_takings'],
  ['门店提成比例（%）', manager, 1],
];

/**
 * Only these three must be given. Whatever else a template leaves out is filled in by
 * seedTemplates.
 */
type Terms = Pick<SalaryTemplate, 'name' | 'costKind' | 'baseSalary'> & Partial<SalaryTemplate>;

// prettier-ignore
const TEMPLATES: Terms[] = [
  { name: '销售顾问薪资', costKind: 'labor_sales', baseSalary: 450_000, lines: [
    { name: '售卡提成', field: 'commission', measure: '售卡净额', rate: '售卡提成比例（%）', rateIs: 'percent' },
    { name: '新客奖金', field: 'bonus', measure: '新客办卡数', rate: '新客奖金单价', rateIs: 'cents' },
  ] },
  { name: '全职教练薪资', costKind: 'labor_coach', baseSalary: 400_000, paidInParts: true, lines: [
    { name: '课时费', field: 'commission', measure: '授课课时', rate: '课时单价', rateIs: 'cents' },
  ] },
  { name: '店长薪资', costKind: 'labor_manager', baseSalary: 700_000, performancePay: 100_000, lines: [
    { name: '门店提成', field: 'commission', measure: '门店净收款', rate: '门店提成比例（%）', rateIs: 'percent' },
  ] },
  { name: '前台与教务薪资', costKind: 'labor_operations', baseSalary: 480_000, performancePay: 60_000 },
  { name: '总部职能薪资', costKind: 'labor_operations', baseSalary: 850_000, performancePay: 150_000 },
];

export function seedTemplates(): void {
  for (const businessId of Object.values(BUSINESS)) {
    for (const [name, staffType, value] of PARAMS) {
      // 'card_sales' becomes a metric key with a constant of 0, while 4 becomes a constant with no
      // metric.
      const source =
        typeof value === 'string' ? { metricKey: value, constant: 0 } : { metricKey: null, constant: value };
      // Null sets no limit, so the value holds in each store of the business.
      const everywhere = { regionId: null, projectTypeId: null };
      salaryParams.add({ businessId, key: name, name, staffType, isCost: false, ...source, ...everywhere });
    }
    for (const terms of TEMPLATES) {
      // The terms come last, so they win over the defaults: a store manager's performance pay is
      // 100,000 cents, not 0.
      salaryTemplates.add({ businessId, lines: [], performancePay: 0, paidInParts: false, ...terms });
    }
  }
}
