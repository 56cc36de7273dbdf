import { workHttp } from '@/lib/http/workClient';

import { parseComplaint } from './types';

/** All that match, at once. */
export const complaints = (query: { phone?: string; memberName?: string; start?: string; end?: string }) =>
  workHttp.getAll('/api/crm/complaints', parseComplaint, query);

export const complaint = (id: number) => workHttp.getOne(`/api/crm/complaints/${id}`, parseComplaint);

export const processComplaint = (
  id: number,
  body: { action: string; content?: string; imgs?: string[]; status: number },
) =>
  workHttp.post(`/api/crm/complaints/${id}/process`, body, {
    seenIn: '投诉详情',
    seenAt: `/work/store/complaint-detail?id=${id}`,
    // A picture that is uploaded again has a new address.
    about: { ...body, imgs: undefined },
  });

/** Pictures are replaced only when they are sent, so an empty list is sent too. */
export const updateComplaintProcess = (
  id: number,
  processId: number,
  body: { content: string; imgs: string[] },
) => workHttp.patch(`/api/crm/complaints/${id}/processes/${processId}`, body);
