import * as salesApi from '@/lib/work/facades/salesApi';

import { isWholePhone, memberLookupNotice } from './memberSearch';

/** The members that match. A whole phone number that none of them has is looked up across the business. */
export async function findMembers(keyword: string) {
  const members = await salesApi.memberOptions(keyword);
  const unlisted = isWholePhone(keyword) && !members.some(({ phone }) => phone === keyword);
  const found = unlisted ? await salesApi.memberByPhone(keyword) : null;
  const notice = found && memberLookupNotice(found);
  return { members: found && !notice ? [...members, found] : members, notice };
}
