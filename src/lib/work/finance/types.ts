import { num, records, strictFlag, text } from '@/lib/read/fields';

export interface FinanceStaffOption {
  id: number;
  name: string;
  /** No longer with the business. */
  left: boolean;
  isAdvisor: boolean;
  isCoach: boolean;
}

export const parseStaffOptions = (reply: unknown): FinanceStaffOption[] =>
  records(reply).map((raw) => ({
    id: num(raw.id),
    name: text(raw.name),
    left: strictFlag(raw.left),
    isAdvisor: strictFlag(raw.isAdvisor),
    isCoach: strictFlag(raw.isCoach),
  }));
