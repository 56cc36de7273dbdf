import { workHttp } from '@/lib/http/workClient';

import { parseMustConfirmItem } from './mustConfirm';
import { parseMyContracts } from './myContracts';

export const myContractsApi = {
  list: async () => parseMyContracts(await workHttp.get('/api/esign/mine')),
};

export const mustConfirmApi = {
  list: () => workHttp.getAll('/api/notifications/must-confirm', parseMustConfirmItem),
  confirm: (id: number) => workHttp.post(`/api/notifications/${id}/confirm`),
  feedback: (id: number, content: string) => workHttp.post(`/api/notifications/${id}/feedback`, { content }),
};
