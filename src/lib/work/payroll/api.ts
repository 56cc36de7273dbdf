/*
 * Gathers the payroll requests to the backend, grouped by who makes them: staff for their own
 * payslips, auditors, the handoff to finance, and the upkeep of salary parameters. Reads pass
 * through a parser, so callers get typed records and not raw answers. Writes differ in their
 * options, which say whether a request may be repeated and what it is about. Choose these with
 * care for a new call, since a repeated payout or confirmation is not harmless.
 */
import { workHttp } from '@/lib/http/workClient';
import { createSignal } from '@/lib/load/signal';
import { num, record, text } from '@/lib/read/fields';
import { seenOn } from '@/lib/work/core/seenOn';

import type { amountsBody, payoutBody } from './forms';
import { parseParamMetric, parseSalaryParam, type paramBody } from './params';
import { parseConfirmPolicy, parseSalaryRecord } from './parse';
import { parseSourceReport } from './sources';
import { parseStoreSalaryPage, STORE_SALARY_PAGE_SIZE } from './storeSalary';
import type { SalaryConfirmPolicy, SalaryPromptSetting } from './types';

/** Sent when the staff member confirmed one of their payslips, or objected to it. */
export const myPayslipsChanged = createSignal();

/**
 * `sets` is the same text for submitting, accepting and returning one payslip, such as `payslip
 * 5`, and stays undefined for the audit calls.
 */
const decided = (sets?: string) => ({ repeatable: true, sets, ...seenOn('hr-payroll') });

export const salaryApi = {
  mine: (period?: string) => workHttp.getAll('/api/salary/records/mine', parseSalaryRecord, { period }),
  detail: (id: number) => workHttp.getOne(`/api/salary/records/mine/${id}`, parseSalaryRecord),
  /**
   * Never repeated unasked: a payslip is confirmed twice, before and after tax, and a late repeat could count as the
   * second.
   */
  confirm: (id: number) =>
    workHttp.post(`/api/salary/records/${id}/confirm-mine`, undefined, seenOn('salary')),
  // The text itself goes along as `about`, so two different objections to one payslip are told
  // apart.
  feedback: (id: number, content: string) =>
    workHttp.post(
      `/api/salary/records/${id}/feedback-mine`,
      { content },
      { ...seenOn('salary'), about: content },
    ),
  sources: (recordId: number, key: string) =>
    workHttp.getOne(`/api/salary/records/${recordId}/sources`, parseSourceReport, { key }),
  confirmPolicy: () => workHttp.getOne('/api/salary-workflow/confirm-policy', parseConfirmPolicy),
  // `configured` is read with the policy but not sent back; only the two switches are.
  saveConfirmPolicy: ({ forcePrompt, settledFeedback }: SalaryConfirmPolicy) =>
    workHttp.post(
      '/api/salary-workflow/confirm-policy',
      { forcePrompt, settledFeedback },
      { repeatable: true },
    ),
};

export const salaryAuditApi = {
  detail: (id: number) => workHttp.getOne(`/api/salary/records/${id}`, parseSalaryRecord),
  // The body holds the remark and just the amounts that were typed into, so the others are not
  // named in the patch.
  edit: (id: number, body: ReturnType<typeof amountsBody>) =>
    workHttp.patch(`/api/salary/records/${id}`, body),
  calculate: (id: number) => workHttp.post(`/api/salary/records/${id}/calculate`, undefined, decided()),
  // Unlike `confirm`, this names the status that the caller expects the payslip to have, and it is
  // marked repeatable.
  advance: (id: number, expectedStatus: number) =>
    workHttp.post(`/api/salary/records/${id}/advance`, { expectedStatus }, decided()),
  reconfirm: (id: number) => workHttp.post(`/api/salary/records/${id}/reconfirm`, undefined, decided()),
  reply: (id: number, reply: string) =>
    workHttp.post(`/api/salary/records/${id}/feedback-reply`, { reply }, decided()),
};

export const salaryWorkflowApi = {
  list: (period: string) => workHttp.getAll('/api/salary-workflow', parseSalaryRecord, { period }),
  // The route takes a list of ids, but one payslip is sent at a time, which lets `sets` name it.
  submit: (id: number) =>
    workHttp.post('/api/salary-workflow/submit', { ids: [id] }, decided(`payslip ${id}`)),
  accept: (id: number) =>
    workHttp.post('/api/salary-workflow/accept', { ids: [id] }, decided(`payslip ${id}`)),
  return: (id: number, reason: string) =>
    workHttp.post('/api/salary-workflow/return', { ids: [id], reason }, decided(`payslip ${id}`)),
  // Not marked repeatable, since it records money paid. `about` combines payslip, part and
  // outcome, so the morning and afternoon payouts of one payslip differ, as do a failure and a
  // later success.
  payout: (body: ReturnType<typeof payoutBody>) =>
    workHttp.post('/api/salary-workflow/payout', body, {
      // Puts the request's id into the body. A receipt is later fetched by such an id.
      withKey: (requestId) => ({ ...body, requestId }),
      about: [body.id, body.part, body.outcome],
      ...seenOn('hr-payroll'),
    }),
  // The id becomes one segment of the path, so a slash in it must be encoded.
  receipt: (id: number, requestId: string) =>
    workHttp.fileData(`/api/salary-workflow/${id}/receipt/${encodeURIComponent(requestId)}`),

  prompt: (period: string): Promise<SalaryPromptSetting> =>
    workHttp.getOne('/api/salary-workflow/prompt', (raw) => ({ startsAt: text(raw.startsAt) }), { period }),
  // A null `startsAt` stays in the body as null and is not left out.
  schedulePrompt: (period: string, startsAt: string | null) =>
    workHttp.post('/api/salary-workflow/prompt', { period, startsAt }, { repeatable: true }),
  setDeadline: (period: string, deadline: string) =>
    workHttp.post('/api/salary-workflow/deadline', { period, deadline }, { repeatable: true }),
  /** Answers how many were reminded. */
  remind: async (period: string, overdueOnly: boolean) =>
    num(
      record(
        await workHttp.post(
          '/api/salary-workflow/remind',
          { period, overdueOnly },
          { repeatable: 'by hand' },
        ),
      ).sent,
    ),
};

export const salaryParamsApi = {
  list: () => workHttp.getAll('/api/salary/params', parseSalaryParam),
  metrics: (paramType: string) =>
    workHttp.getAll('/api/salary/param-metrics', parseParamMetric, { paramType }),
  // A new value has no id yet, so its whole body serves as `about`.
  create: (body: ReturnType<typeof paramBody>) =>
    workHttp.post('/api/salary/params', body, { ...seenOn('hr-payroll'), about: body }),
  update: (id: number, body: ReturnType<typeof paramBody>) =>
    workHttp.patch(`/api/salary/params/${id}`, body),
};

/**
 * Reads one page as a single object, unlike the lists above, which go through `getAll`.
 */
export const fetchStoreSalary = (period: string, stadiumId: number, status: number | null, page: number) =>
  workHttp.getOne('/api/salary/records', parseStoreSalaryPage, {
    period,
    stadiumId,
    status,
    page,
    pageSize: STORE_SALARY_PAGE_SIZE,
  });
