// Changes whose reply may get lost.
import { sendOnce } from '@/lib/http/sendOnce';

import { salaryAuditApi, salaryWorkflowApi } from './api';
import { HANDOFF } from './rules';
import type { SalaryRecord } from './types';

/**
 * Entries logged as `confirm_self` are left out, so one that arrives in the meantime is not taken
 * for HR's step.
 */
const hrStepsIn = ({ operationLogs }: SalaryRecord) =>
  operationLogs.filter(({ action }) => action !== 'confirm_self').length;

/** One of HR's steps on a record, which its log tells. */
export const sendAuditStep = (shown: SalaryRecord, step: () => Promise<unknown>) =>
  sendOnce(step(), async () => hrStepsIn(await salaryAuditApi.detail(shown.id)) > hrStepsIn(shown));

/**
 * Returns a check to be run later, which reads the month's list afresh. The month must be the
 * record's own: an id that is not in the list counts as not changed.
 */
const hasHandoff = (month: string, id: number, status: number) => async () =>
  (await salaryWorkflowApi.list(month)).some((record) => record.id === id && record.handoffStatus === status);

export const sendToFinance = (month: string, id: number) =>
  sendOnce(salaryWorkflowApi.submit(id), hasHandoff(month, id, HANDOFF.submitted));

export const sendAcceptance = (month: string, id: number) =>
  sendOnce(salaryWorkflowApi.accept(id), hasHandoff(month, id, HANDOFF.accepted));

/**
 * The check looks at the status alone, not at whether the reason was stored.
 */
export const sendBackToHr = (month: string, id: number, reason: string) =>
  sendOnce(salaryWorkflowApi.return(id, reason), hasHandoff(month, id, HANDOFF.returned));
