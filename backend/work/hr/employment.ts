// What HR knows of an employee beyond their account. Lifecycle cases write it when they take effect.

import { DAY, dayOf, momentOf } from '../../core/clock.ts';
import type { Staff } from '../../core/staff.ts';

/** Days, "YYYY-MM-DD"; empty while not on record. */
interface Employment {
  hireDate: string;
  probationEnd: string;
  regularDate: string;
  contractStart: string;
  contractEnd: string;
  leftAt: string;
}

const UNKNOWN: Employment = {
  hireDate: '',
  probationEnd: '',
  regularDate: '',
  contractStart: '',
  contractEnd: '',
  leftAt: '',
};

const employments = new Map<number, Employment>();

export const employmentOf = (staff: Staff): Readonly<Employment> => employments.get(staff.id) ?? UNKNOWN;

export function recordEmployment(staff: Staff, changes: Partial<Employment>): void {
  employments.set(staff.id, { ...employmentOf(staff), ...changes });
}

export function contractTermFrom(contractStart: string, years: number) {
  const anniversary = `${Number(contractStart.slice(0, 4)) + years}${contractStart.slice(4)}`;
  return { contractStart, contractEnd: dayOf(momentOf(anniversary) - DAY) };
}

export const homeStoreIdOf = (staff: Staff) => staff.storeIds?.[0] ?? null;
