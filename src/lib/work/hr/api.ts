import { workHttp } from '@/lib/http/workClient';
import { parseNamed } from '@/lib/read/fields';

import { parseMustConfirmItem } from './mustConfirm';

export const mustConfirmApi = {
  list: () => workHttp.getAll('/api/notifications/must-confirm', parseMustConfirmItem),
  confirm: (id: number) => workHttp.post(`/api/notifications/${id}/confirm`),
  feedback: (id: number, content: string) => workHttp.post(`/api/notifications/${id}/feedback`, { content }),
};

/** The stores that the user may address or look into. */
export const getHrCampuses = () => workHttp.getAll('/api/hr/campuses', parseNamed);
