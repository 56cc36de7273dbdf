/*
 * Turns a person's pay terms, the month's metrics, the assessment and the adjustments into payslip
 * amounts in whole cents. `calculate` prices each template line through `workOut`, adds the
 * performance bonus, sums the lines by field and takes contributions from the base salary. Income
 * tax comes last, because it depends on everything else. The result is returned rather than
 * stored, and a later run may differ, since the records are read afresh.
 */
import { storeIdsOf, type Staff } from '../../core/staff.ts';
import { sumOf } from '../../core/sums.ts';
import type { Basis } from './metrics.ts';
import { measure, paramByKey, salaryParams } from './params.ts';
import { netOf, type Amounts, type Calculation, type Payslip } from './payslips.ts';
import { payTermsOf, type PayLine } from './templates.ts';

/** Of the base salary, in per cent. */
const CONTRIBUTIONS = { socialPersonal: 10.5, housingFund: 7, employerSocial: 26.5, employerFund: 7 };

/**
 * In cents, so 5,000 yuan a month.
 */
const TAX_FREE = 500_000;

/** The monthly table: each band's rate in per cent, and its quick deduction. */
const TAX_BANDS = [
  [3, 0],
  [10, 21_000],
  [20, 141_000],
  [25, 266_000],
] as const;

const percent = (cents: number, rate: number) => Math.round((cents * rate) / 100);

/**
 * Trying every band and keeping the highest result finds the right one, as the quick deductions
 * make the bands meet at their limits. Pay of 2,000,000 leaves 1,500,000 to tax: the bands give
 * 45,000, 129,000, 159,000 and 109,000, so 159,000 is due. The 0 covers pay below the allowance.
 */
const incomeTaxOn = (cents: number) =>
  Math.max(0, ...TAX_BANDS.map(([rate, less]) => percent(cents - TAX_FREE, rate) - less));

function workOut(line: PayLine, businessId: number, basis: Basis) {
  const valueOf = (key: string) => {
    const param = salaryParams.need(paramByKey(businessId, key)?.id ?? 0);
    const { value, metric } = measure(param, basis);
    return {
      key,
      name: param.name,
      value,
      unit: metric?.unit ?? (line.rateIs === 'percent' ? 'amount' : 'count'),
    };
  };
  // Measure and rate are both looked up as params, so a rate may itself follow a metric.
  const measured = valueOf(line.measure);
  const { value: rate } = valueOf(line.rate);
  // At 5 per cent, sales of 1,000,000 cents give 50,000. Otherwise the rate is cents per unit: 12
  // lessons at 8,000 give 96,000, shown as 80 yuan each.
  const [cents, rateText] =
    line.rateIs === 'percent'
      ? [percent(measured.value, rate), `${rate}%`]
      : [Math.round(measured.value * rate), `单价 ${rate / 100} 元`];
  // Refunds can outweigh a month's sales, but take nothing off the fixed pay.
  return { field: line.field, name: `${line.name}（${rateText}）`, value: Math.max(0, cents), measured };
}

/** The month's pay by the person's template and today's records. */
export function calculate(
  staff: Staff,
  { period, assessment, adjustments }: Pick<Payslip, 'period' | 'assessment' | 'adjustments'>,
): Calculation {
  const { template, insured } = payTermsOf(staff, period);
  const { baseSalary, performancePay } = template;
  const basis = { staffId: staff.id, storeIds: storeIdsOf(staff), period };

  const earned = template.lines.map((line) => workOut(line, staff.businessId, basis));
  // Without an assessment the full performance pay is due. A coefficient of 0 is kept as 0 and
  // leaves no bonus line.
  const performance = Math.round(performancePay * (assessment?.coefficient ?? 1));
  const lines = [
    ...earned,
    ...(performance > 0 ? [{ field: 'bonus', name: '绩效奖金', value: performance }] : []),
  ];
  const sumFor = (field: string) => sumOf(lines, (line) => (line.field === field ? line.value : 0));
  // Splits adjustments by sign without netting them: +500 and -200 become a reward of 500 and a
  // deduction of 200.
  const adjusted = (sign: 1 | -1) => sumOf(adjustments, ({ amount }) => Math.max(0, sign * amount));

  const insuredPay = insured ? baseSalary : 0;
  // Tax starts at 0 so that `netOf` yields the pay before tax, from which the tax is then worked
  // out.
  const untaxed: Amounts = {
    baseSalary,
    commission: sumFor('commission'),
    bonus: sumFor('bonus'),
    reward: adjusted(1),
    deduction: adjusted(-1),
    socialPersonal: percent(insuredPay, CONTRIBUTIONS.socialPersonal),
    housingFund: percent(insuredPay, CONTRIBUTIONS.housingFund),
    incomeTax: 0,
    employerSocial: percent(insuredPay, CONTRIBUTIONS.employerSocial),
    employerFund: percent(insuredPay, CONTRIBUTIONS.employerFund),
  };
  return {
    template,
    storeIds: basis.storeIds,
    amounts: { ...untaxed, incomeTax: incomeTaxOn(netOf(untaxed)) },
    lines: lines.map(({ name, value }) => ({ name, value })),
    measured: earned.map(({ measured }) => measured),
  };
}
