/*
 * Sends the requests for the coach workbench, growth records and lesson reviews, and passes most
 * answers through a parser so that callers get typed values. The two signals are only created
 * here: no request announces them, so whoever makes a change has to do it. The calls that compose
 * or polish text hand their result back to the caller, and `saveGrowth` is the one that sends a
 * record's content.
 */
import { serverDate } from '@/lib/http/serverClock';
import { LONG_WAIT } from '@/lib/http/timeLimit';
import { workHttp } from '@/lib/http/workClient';
import { createSignal } from '@/lib/load/signal';
import { num, record, text } from '@/lib/read/fields';
import type { PageQuery, RangeQuery } from '@/lib/work/core/queries';
import { seenOn } from '@/lib/work/core/seenOn';

import type { reviewQuery } from './reviews';
import { parseGrowthRecord, parseGrowthValues, parseLessonReview, parsePendingItem } from './types';
import { parseCoachWorkbenchReport } from './workbench';

export const growthChanged = createSignal();
export const reviewsChanged = createSignal();

export const coachWorkbench = (query: RangeQuery) =>
  workHttp.getOne('/api/reports/coach', parseCoachWorkbenchReport, { workbench: 1, ...query });

/**
 * The page size stands before the spread, so one given in `query` wins. A key that is present but
 * undefined would replace it too.
 */
export const growthPending = (query: PageQuery & { date?: string }) =>
  workHttp.getList('/api/growth/pending', parsePendingItem, { pageSize: 50, ...query });

export const growthRecords = (
  query: PageQuery &
    RangeQuery & {
      todo?: 'writing';
      status?: number | string;
      keyword?: string;
      scheduleId?: number;
      view?: 'summary';
    },
) => workHttp.getList('/api/growth/records', parseGrowthRecord, { pageSize: 20, ...query });

export const growthRecord = (id: number) => workHttp.getOne(`/api/growth/records/${id}`, parseGrowthRecord);

/**
 * Read with the general `record` and no parser of their own, so the caller has to check the fields
 * it uses.
 */
export const growthTemplates = () => workHttp.getAll('/api/growth/tpl', record);

/** `scheduleOrderId` is the id of the enrollment. */
export const createGrowth = async (body: { scheduleOrderId: number }) => ({
  id: num(record(await workHttp.ask('/api/growth/records', body)).id),
});

/**
 * Takes the id of a lesson, where `createGrowth` takes that of a single enrollment.
 */
export const createGrowthBySchedule = (body: { scheduleId: number }) =>
  workHttp.post('/api/growth/records/by-schedule', body);

/**
 * No record id is sent, so the values belong to no record until the caller saves them. `LONG_WAIT`
 * replaces the usual time limit.
 */
export const composeGrowth = async (growthTplId: number, prompt: string) =>
  parseGrowthValues(
    record(await workHttp.ask('/api/growth/records/ai', { growthTplId, prompt }, LONG_WAIT)).body,
  );

/**
 * Wraps its argument in `{ body }`, so pass the content alone, such as the list that `growthBody`
 * builds.
 */
export const saveGrowth = (id: number, body: unknown) =>
  workHttp.patch(`/api/growth/records/${id}`, { body });

/**
 * Names the status to reach and not a step to take, so a repeated request asks for the same
 * result.
 */
export const setGrowthStatus = (id: number, status: number) =>
  workHttp.post(
    `/api/growth/records/${id}/status`,
    { status },
    { repeatable: true, ...seenOn('growth', 'growth-review') },
  );

/**
 * Works on the text passed in, so words that are not saved yet can be polished as well.
 */
export const polishGrowth = async (id: number, fieldKey: string, written: string) =>
  text(
    record(await workHttp.ask(`/api/growth/records/${id}/polish`, { fieldKey, text: written }, LONG_WAIT))
      .text,
  );

/** All that match, at once. */
export const reviews = (query: Partial<ReturnType<typeof reviewQuery>>) =>
  workHttp.getAll('/api/crm/reviews', parseLessonReview, query);

export const review = (id: number) => workHttp.getOne(`/api/crm/reviews/${id}`, parseLessonReview);

/** Answers what was saved; what the backend leaves out is taken to be as it was sent. */
export async function replyReview(id: number, reply: string) {
  // An answer of `{}` to the reply 'ok' gives 'ok', a `handleStatus` of 2 and the present time by
  // the server's clock.
  const saved = record(await workHttp.post(`/api/crm/reviews/${id}/reply`, { reply }, { repeatable: true }));
  return {
    reply: text(saved.reply, reply),
    handleStatus: num(saved.handleStatus, 2),
    replyTime: text(saved.replyTime, serverDate().toISOString()),
  };
}

export const markReview = (id: number, status: number) =>
  workHttp.post(`/api/crm/reviews/${id}/status`, { status }, { repeatable: true });
