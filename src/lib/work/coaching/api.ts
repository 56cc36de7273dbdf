import { workHttp } from '@/lib/http/workClient';
import { num, record } from '@/lib/read/fields';
import type { PageQuery, RangeQuery } from '@/lib/work/core/queries';

export const getCoachWorkbench = (query: RangeQuery) =>
  workHttp.getOne('/api/reports/coach', record, { workbench: 1, ...query });

export const getGrowthPending = (query: PageQuery & { date?: string }) =>
  workHttp.getList('/api/growth/pending', record, { pageSize: 50, ...query });

export const getGrowthRecords = (
  query: PageQuery &
    RangeQuery & { status?: number | string; keyword?: string; scheduleId?: number; view?: 'summary' },
) => workHttp.getList('/api/growth/records', record, { pageSize: 20, ...query });

export const getGrowthRecord = (id: number) => workHttp.getOne(`/api/growth/records/${id}`, record);

export const getGrowthTemplates = () => workHttp.getAll('/api/growth/tpl', record);

/** `scheduleOrderId` is the id of the enrollment. */
export const createGrowth = async (body: { scheduleOrderId: number }) => ({
  id: num(record(await workHttp.post('/api/growth/records', body)).id),
});

export const createGrowthBySchedule = (body: { scheduleId: number }) =>
  workHttp.post('/api/growth/records/by-schedule', body);

export const composeGrowth = (growthTplId: number, prompt: string) =>
  workHttp.post('/api/growth/records/ai', { growthTplId, prompt });

export const saveGrowth = (id: number, body: unknown) =>
  workHttp.patch(`/api/growth/records/${id}`, { body });

export const setGrowthStatus = (id: number, status: number) =>
  workHttp.post(`/api/growth/records/${id}/status`, { status });

export const polishGrowth = (id: number, fieldKey: string, text: string) =>
  workHttp.post(`/api/growth/records/${id}/polish`, { fieldKey, text });

export const getReviews = (query: PageQuery & RangeQuery) =>
  workHttp.getList('/api/crm/reviews', record, query);

export const replyReview = (id: number, reply: string) =>
  workHttp.post(`/api/crm/reviews/${id}/reply`, { reply });
