import { getActive } from '@/lib/workSession/savedWorkSession';

import { forThisMember } from './sender';

/** What requests say of where staff work. Only at a store's own desk do they name the store. */
function placeNow() {
  const { businessId, workspace, portal, stadiumId } = getActive();
  return JSON.stringify([businessId, workspace, portal, portal === 'store' && stadiumId]);
}

/**
 * Like `forThisMember`, and fails once staff have switched their post or store meanwhile: what follows would be sent
 * there.
 */
export async function forThisPlace<T>(work: Promise<T>): Promise<T> {
  const place = placeNow();
  const outcome = await forThisMember(work);
  if (place !== placeNow()) throw new Error('工作身份或门店已切换，请切换回去再提交');
  return outcome;
}
