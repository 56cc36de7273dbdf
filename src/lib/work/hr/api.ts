import { workHttp } from '@/lib/http/workClient';

import { parseMyContracts } from './myContracts';

export const myContractsApi = {
  list: async () => parseMyContracts(await workHttp.get('/api/esign/mine')),
};
