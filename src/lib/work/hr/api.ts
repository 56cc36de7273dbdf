import { workHttp } from '@/lib/http/workClient';
import { workRecords } from '@/lib/work/core/api';

import { parseMustConfirmItem } from './mustConfirm';
import { parseMyContracts } from './myContracts';

export const myContractsApi = {
  list: async () => parseMyContracts(await workHttp.get('/api/esign/mine')),
};

export const mustConfirmApi = {
  list: async () => (await workRecords('/api/notifications/must-confirm')).map(parseMustConfirmItem),
  confirm: (id: number) => workHttp.post(`/api/notifications/${id}/confirm`),
  feedback: (id: number, content: string) => workHttp.post(`/api/notifications/${id}/feedback`, { content }),
};
