import { workHttp } from '@/lib/http/workClient';

import type { CommonMenuRemote } from './commonMenuSync';

export const commonMenuRemote: CommonMenuRemote = {
  get: () => workHttp.get('/api/staff/me/common-menu'),
  save: (workspace, keys) => workHttp.put('/api/staff/me/common-menu', { workspace, keys }),
};
