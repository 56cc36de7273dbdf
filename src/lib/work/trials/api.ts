import { workHttp } from '@/lib/http/workClient';
import { record } from '@/lib/read/fields';
import type { PageQuery } from '@/lib/work/core/queries';
import { parseMemberOption } from '@/lib/work/members/types';

export const getTrials = (query: PageQuery & { lifecycle?: string; keyword?: string }) =>
  workHttp.getList('/api/trials', record, { pageSize: 30, ...query });

export const updateTrial = (id: number, patch: object) => workHttp.patch(`/api/trials/${id}`, patch);

export const getTrialMemberOptions = (scheduleId: number, keyword: string) =>
  workHttp.getAll('/api/trials/member-options', parseMemberOption, { scheduleId, keyword });

export const bookTrial = (body: object) => workHttp.post('/api/trials/book', body);

export const getTrialStudent = (id: number) => workHttp.getOne(`/api/trials/${id}/student`, record);
