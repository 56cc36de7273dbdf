import type { FinanceStaffOption } from '@/lib/work/finance/types';

import type { LabeledOption, OptionKind } from './options';

/** One chip of a report's filter bar. */
export interface ReportFilterItem {
  key: string;
  /** The chip's text while nothing is picked, its sheet's title, and the row that clears it. */
  placeholder: string;
  options: readonly LabeledOption[];
  values: readonly string[];
  onChange(values: string[]): void;
  multiple?: boolean;
  /** A single choice that cannot be cleared. */
  required?: boolean;
  /** Shown under the options, such as why there are none yet. */
  hint?: string;
  kind?: OptionKind;
}

export const CARD_CATEGORY_OPTIONS: readonly LabeledOption[] = [
  { value: '1', label: '培训卡' },
  { value: '2', label: '场地卡' },
  { value: '3', label: '约球卡' },
  { value: '10', label: '通用卡' },
];

/** The chip for a screen that keeps one picked value as a text, empty for none. */
export const singleFilter = (
  key: string,
  placeholder: string,
  options: readonly LabeledOption[],
  value: string,
  setValue: (value: string) => void,
  extra?: Partial<ReportFilterItem>,
): ReportFilterItem => ({
  key,
  placeholder,
  options,
  values: value ? [value] : [],
  onChange: (values) => setValue(values[0] ?? ''),
  ...extra,
});

export const staffLabel = ({ id, name, left }: FinanceStaffOption) =>
  `${name || `员工 #${id}`}${left ? '（已离职）' : ''}`;

/** The staff with the role, or everybody if nobody in the business has it. Those who have left come last. */
export function staffInRole(
  staff: readonly FinanceStaffOption[],
  role: 'isAdvisor' | 'isCoach',
): LabeledOption[] {
  const offered = staff.some((one) => one[role]) ? staff.filter((one) => one[role]) : staff;
  return [...offered.filter((one) => !one.left), ...offered.filter((one) => one.left)].map((one) => ({
    value: String(one.id),
    label: staffLabel(one),
  }));
}
