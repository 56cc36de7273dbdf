/*
 * Turns the recruitment part of a request into a checked Recruitment record. recruitmentIn reads
 * what both kinds share and then hands over to interviewIn or offerIn. The small readers either
 * return a valid value or refuse with the field's label.
 */
import { isoText } from '../../../core/clock.ts';
import { refuse } from '../../../core/refusal.ts';
import type { Staff } from '../../../core/staff.ts';
import { sumOf } from '../../../core/sums.ts';
import type { Input } from '../../../http/Input.ts';
import { colleagueOf } from '../flowPlan.ts';
import { codeIn, dayIn, textIn, wholeIn } from '../input.ts';
import type { Offer, Recruitment } from './records.ts';

/**
 * Equal to 1,000,000 yuan.
 */
const MOST_CENTS = 100_000_000;

function instantIn(input: Input, name: string, label: string): string {
  const moment = Date.parse(input.text(name));
  return Number.isNaN(moment) ? refuse(`请选择${label}`) : isoText(moment);
}

/**
 * A missing number becomes NaN, which is not an integer and is refused like a fraction or an
 * amount out of range. The least is 1 for a salary but 0 for a cost.
 */
function centsIn(input: Input, name: string, label: string, least: number): number {
  const cents = input.number(name, NaN);
  return Number.isInteger(cents) && cents >= least && cents <= MOST_CENTS
    ? cents
    : refuse(`请填写有效的${label}`);
}

const scoreIn = (input: Input) => wholeIn(input, 'score', '评分', [0, 100]);

function interviewIn(input: Input, by: Staff): Partial<Recruitment> {
  // An id of 0 counts as no interviewer, so the check on colleagues is skipped.
  const interviewerId = input.int('interviewerId') || undefined;
  if (interviewerId && !colleagueOf(by, ({ id }) => id === interviewerId)) refuse('面试官不可用，请重新选择');
  const evaluation = input
    .records('evaluation')
    .map((row) => ({ dimension: textIn(row, 'dimension', '评分维度'), score: scoreIn(row) }));
  const total = sumOf(evaluation, ({ score }) => score);
  // The evaluation is spread last, so its average replaces a score sent separately: rows of 80, 85
  // and 91 add up to 256 and give 85.
  return {
    interviewerId,
    attended: input.has('attended') ? input.flag('attended') : undefined,
    ...(input.has('score') && { score: scoreIn(input) }),
    ...(evaluation.length > 0 && { evaluation, score: Math.round(total / evaluation.length) }),
  };
}

const offerIn = (input: Input): Offer => ({
  position: textIn(input, 'position', ' Offer 岗位'),
  monthlySalary: centsIn(input, 'monthlySalary', '税前月薪', 1),
  expectedStart: dayIn(input, 'expectedStart', '预计入职日期'),
  sentAt: instantIn(input, 'sentAt', '发送时间'),
  terms: input.text('terms').trim(),
});

/**
 * Fields that were not sent stay undefined instead of being refused, so an appointment can be
 * recorded before its outcome is known.
 */
export function recruitmentIn(input: Input, by: Staff): Recruitment {
  const kind = codeIn(input, 'kind', '记录类型', { interview: true, offer: true });
  return {
    kind,
    result: input.text('result').trim(),
    cost: input.has('cost') ? centsIn(input, 'cost', '招聘费用', 0) : undefined,
    scheduledAt: input.has('scheduledAt') ? instantIn(input, 'scheduledAt', '时间') : undefined,
    ...(kind === 'interview' ? interviewIn(input, by) : { offer: offerIn(input.record('offer')) }),
  };
}
