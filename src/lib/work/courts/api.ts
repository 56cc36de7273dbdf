import { workHttp } from '@/lib/http/workClient';
import { record } from '@/lib/read/fields';
import type { PageQuery, RangeQuery } from '@/lib/work/core/queries';

export const getSpaceOrders = (query: RangeQuery & PageQuery) =>
  workHttp.getList('/api/spaces/orders', record, query);
