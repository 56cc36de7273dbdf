// What each person is paid by. Templates are kept in the web console; the app only changes the values they refer to.

import { ROLES, type SalaryName } from '../../core/roles.ts';
import type { Staff } from '../../core/staff.ts';
import { Table } from '../../core/table.ts';
import type { LaborKind } from '../finance/costs.ts';

/** A measured value times a rate, both named by the keys of template values. */
export interface PayLine {
  name: string;
  field: 'commission' | 'bonus';
  measure: string;
  rate: string;
  rateIs: 'percent' | 'cents';
}

export interface SalaryTemplate {
  id: number;
  businessId: number;
  name: SalaryName;
  costKind: LaborKind;
  baseSalary: number;
  lines: PayLine[];
  /** Paid as a bonus, times the coefficient of the month's assessment. */
  performancePay: number;
  /** The fixed pay goes out in the morning and the rest in the afternoon. */
  paidInParts: boolean;
}

export const salaryTemplates = new Table<SalaryTemplate>('薪资模板不存在');

export const salaryTemplatesOf = salaryTemplates.index(({ businessId }) => businessId);

interface PayTerms {
  template: SalaryTemplate;
  /** Whether social insurance and the housing fund are paid, by the employee and by the company. */
  insured: boolean;
}

/** In the order of their agreement, each with its first month. */
const agreedTerms: (PayTerms & { staffId: number; from: string })[] = [];

function usualTemplateOf({ businessId, role }: Staff): SalaryTemplate {
  const usual = salaryTemplatesOf(businessId).find(({ name }) => name === ROLES[role].salary);
  return salaryTemplates.need(usual?.id ?? 0);
}

export const payTermsOf = (staff: Staff, period: string): PayTerms =>
  agreedTerms.findLast(({ staffId, from }) => staffId === staff.id && from <= period) ?? {
    template: usualTemplateOf(staff),
    insured: true,
  };

export function setPayTerms(
  staff: Staff,
  from: string,
  { templateId, insured }: { templateId: number; insured: boolean },
): void {
  const template = salaryTemplates.need(templateId, ({ businessId }) => businessId === staff.businessId);
  agreedTerms.push({ staffId: staff.id, from, template, insured });
}
