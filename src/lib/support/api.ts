import { workHttp } from '@/lib/http/workClient';
import { num, record } from '@/lib/read/fields';

export const staffSupport = {
  unread: async () => num(record(await workHttp.get('/api/support/badge')).unread),
};
