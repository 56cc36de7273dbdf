/*
 * Reads the lead named by the screen's parameters, once as a cached query for display and once as
 * `read`, a direct call made on demand. Both pass the same id, phone and scope.
 */
import { forThisPlace } from '@/lib/http/workSender';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import * as salesApi from '@/lib/work/facades/salesApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { scopeFrom } from './rules';

/** The lead that the screen's address names. */
export function useCustomer() {
  const params = useScreenParams();
  // An unusable id becomes 0, which keeps the query disabled.
  const id = routeId(params.id) ?? 0;
  const scope = scopeFrom(params.scope);
  const read = () => forThisPlace(salesApi.customerDetail(id, params.phone, scope));
  const query = useWorkQuery(salesApi.customerDetail, [id, params.phone, scope], {
    enabled: id > 0,
    cached: true,
  });
  return {
    id,
    scope,
    read,
    query,
    lead: query.data,
    notFound: !query.loading && !query.error && !query.data,
  };
}
