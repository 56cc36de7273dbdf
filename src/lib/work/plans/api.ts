import { workHttp } from '@/lib/http/workClient';
import { record } from '@/lib/read/fields';
import type { RangeQuery } from '@/lib/work/core/queries';

import { parseDailyOverview } from './types';

export const getDailyOverview = (query: RangeQuery) =>
  workHttp.getOne('/api/schedules/daily-overview', parseDailyOverview, query);

export const getWaitlist = (query: RangeQuery) => workHttp.getAll('/api/schedules/waitlist', record, query);

export const cancelEnrollment = (id: number) => workHttp.post(`/api/schedules/enrollments/${id}/cancel`);
