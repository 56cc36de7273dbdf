// What a store costs, month by month: written by documents and payroll, read by the reports.

import { Table } from '../../core/table.ts';

export const LABOR_KINDS = ['labor_coach', 'labor_sales', 'labor_manager', 'labor_operations'] as const;

export type LaborKind = (typeof LABOR_KINDS)[number];
export type CostKind = LaborKind | 'rent' | 'operation' | 'management' | 'marketing' | 'other_cost';

export interface CostLine {
  storeId: number;
  /** "YYYY-MM": the month that bears the cost, whenever it was paid. */
  period: string;
  kind: CostKind;
  amount: number;
}

interface CostEntry extends CostLine {
  id: number;
  /** The record behind it, such as "document 12" or "payslip 7". */
  source: string;
}

const costEntries = new Table<CostEntry>('成本记录不存在');

const ofSource = costEntries.index(({ source }) => source);
const ofMonth = costEntries.index(({ storeId, period }) => `${storeId} ${period}`);

export const costsOf = (storeId: number, period: string) => ofMonth(`${storeId} ${period}`);

export function revokeCosts(source: string): void {
  for (const { id } of ofSource(source)) costEntries.remove(id);
}

/** Replaces what the source booked before, so that nothing counts twice. */
export function bookCosts(source: string, lines: readonly CostLine[]): void {
  revokeCosts(source);
  for (const { storeId, period, kind, amount } of lines) {
    costEntries.add({ source, storeId, period, kind, amount });
  }
}
