// What each person is paid by. Templates are kept in the web console; the app only changes the values they refer to.

import type { Role, Staff } from '../../core/staff.ts';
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
  name: string;
  /** Who is paid by it until HR says otherwise. */
  roles: Role[];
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

export interface PayTerms {
  template: SalaryTemplate;
  /** Whether the company withholds income tax. */
  taxed: boolean;
}

const agreedTerms = new Map<number, PayTerms>();

function usualTemplateOf({ businessId, role }: Staff): SalaryTemplate {
  const usual = salaryTemplatesOf(businessId).find(({ roles }) => roles.includes(role));
  return salaryTemplates.need(usual?.id ?? 0);
}

export const payTermsOf = (staff: Staff): PayTerms =>
  agreedTerms.get(staff.id) ?? { template: usualTemplateOf(staff), taxed: true };

export function setPayTerms(
  staff: Staff,
  { templateId, taxed }: { templateId: number; taxed: boolean },
): void {
  const template = salaryTemplates.need(templateId, ({ businessId }) => businessId === staff.businessId);
  agreedTerms.set(staff.id, { template, taxed });
}
