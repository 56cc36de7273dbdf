// How a business has its staff confirm their pay.

import { now } from '../../core/clock.ts';
import type { Payslip } from './payslips.ts';

interface ConfirmPolicy {
  /** The prompt cannot be put off. */
  forcePrompt: boolean;
  /** Staff may still object once their pay is settled. */
  settledFeedback: boolean;
}

const policies = new Map<number, ConfirmPolicy>();

export const policyOf = (businessId: number) => ({
  configured: policies.has(businessId),
  forcePrompt: false,
  settledFeedback: false,
  ...policies.get(businessId),
});

export const setPolicy = (businessId: number, { forcePrompt, settledFeedback }: ConfirmPolicy) =>
  void policies.set(businessId, { forcePrompt, settledFeedback });

type Month = Pick<Payslip, 'businessId' | 'period'>;

const promptStarts = new Map<string, number | null>();

const keyOf = ({ businessId, period }: Month) => `${businessId} ${period}`;

/** From when the month's payslips prompt their owners; null when they do not. */
export const promptStartOf = (month: Month) => promptStarts.get(keyOf(month)) ?? null;

export const schedulePrompt = (month: Month, startsAt: number | null) =>
  void promptStarts.set(keyOf(month), startsAt);

export const isPrompting = (month: Month) => (promptStartOf(month) ?? Infinity) <= now();
