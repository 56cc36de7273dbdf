import { isRefusal } from '@/lib/http/refusal';
import { forThisPlace } from '@/lib/http/workSender';
import * as salesApi from '@/lib/work/facades/salesApi';
import type { Portal } from '@/lib/workSession/workspaces';

import { isWholePhone, memberLookupNotice, mergePickerOptions } from './memberSearch';

/** Staff who may collect but not see leads simply get none. */
const findLeads = (keyword: string) =>
  salesApi.cardOptions(keyword).catch((error: unknown) => {
    if (isRefusal(error) && error.status === 403) return [];
    throw error;
  });

/** The rows that match. A whole phone number that none of them has is looked up across the business. */
export async function findMembers(keyword: string, transaction: boolean, portal: Portal | null) {
  const [members, leads] = await Promise.all([
    transaction ? salesApi.memberTxSearch(keyword) : salesApi.memberOptions(keyword),
    transaction ? findLeads(keyword) : [],
  ]);
  const rows = mergePickerOptions(members, leads, portal);
  const unlisted = isWholePhone(keyword) && !rows.some(({ phone }) => phone === keyword);
  const found = unlisted ? await salesApi.memberByPhone(keyword) : null;
  const notice = found && memberLookupNotice(found, { transaction });
  return { rows: found && !notice ? [...rows, found] : rows, notice, unregistered: unlisted && !found };
}

interface Newcomer {
  phone: string;
  name: string;
  stadiumId: number;
}

/**
 * Creates a member, unless somebody already has the number: then it answers that member, with the reason if they cannot
 * be picked. Null when the result is no longer wanted after the number was looked up.
 */
export async function registerMember(
  { name, ...body }: Newcomer,
  transaction: boolean,
  isWanted: () => boolean,
) {
  const found = await forThisPlace(salesApi.memberByPhone(body.phone));
  if (!isWanted()) return null;
  const member =
    found ?? (await salesApi.createMember({ ...body, ...(name && { nickname: name, realName: name }) }));
  const isDoubtful = found !== null || (member.reused && member.outOfOwnership);
  return { member, notice: isDoubtful ? memberLookupNotice(member, { transaction }) : null };
}
