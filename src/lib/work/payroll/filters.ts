/*
 * Offers the chips that filter payslips, and checks a filter named in an address against all of
 * them, whoever is looking.
 */
import { hrOptions, type LabeledOption } from '@/lib/work/kit/options';

import { PAYROLL_STATUS_TEXT } from './labels';
import type { SalaryRecord } from './types';

const EVERYONES = [
  { value: '', label: '全部' },
  ...hrOptions(PAYROLL_STATUS_TEXT),
  ...hrOptions({ feedback: '待处理异议', late: '逾期异议', handoff: '待财务接收' }),
];
const HRS = hrOptions({ submit: '可交财务' });
const BY_PART = hrOptions({ am: '待发上午那笔', pm: '待发下午那笔' });

/**
 * One record with `payoutParts` is enough to bring in both payout chips, and an empty array counts
 * too.
 */
export const filterChips = (records: readonly SalaryRecord[], hrSide: boolean): LabeledOption[] => [
  ...EVERYONES,
  ...(hrSide ? HRS : []),
  ...(records.some(({ payoutParts }) => payoutParts) ? BY_PART : []),
];

/** The filter that the screen's address names, if there is one. */
export const openingFilter = (filter: string | undefined) =>
  [...EVERYONES, ...HRS, ...BY_PART].find(({ value }) => value === filter)?.value ?? '';
