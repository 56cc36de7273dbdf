import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { record, records } from '@/lib/read/fields';

import { parseCommunityMember, parseMemberProfile } from './memberParse';
import type { CommunityMember, MemberPage } from './types';

const PAGE_SIZE = 20;

export async function getCommunityMember(memberId: number): Promise<CommunityMember> {
  const reply = record(await http.get(`/v1/platform/community/members/${memberId}/profile`));
  return parseMemberProfile(reply, memberId);
}

export async function searchCommunityMembers(typed: string, page = 1): Promise<MemberPage> {
  const keyword = typed.trim();
  if (!keyword) return { members: [], hasMore: false };
  const query = qs({ keyword, page, page_size: PAGE_SIZE });
  const items = records(record(await http.get(`/v1/platform/community/members/search${query}`)).items);
  return {
    members: items.map(parseCommunityMember).filter((member) => member.memberId > 0),
    hasMore: items.length >= PAGE_SIZE,
  };
}

/** Follows the member, or stops following them. Answers whether they are followed now. */
export async function followCommunityMember(memberId: number): Promise<boolean> {
  const reply = record(
    await http.post(`/v1/platform/community/members/${memberId}/follow`, {}, { repeatable: 'by hand' }),
  );
  return Boolean(reply.active ?? reply.followed);
}

const setsBlock = (memberId: number) => ({ repeatable: true, sets: `block of ${memberId}` });

export async function blockMember(memberId: number, reason = ''): Promise<void> {
  await http.post(`/v1/platform/community/members/${memberId}/block`, { reason }, setsBlock(memberId));
}

export async function unblockMember(memberId: number): Promise<void> {
  await http.post(`/v1/platform/community/members/${memberId}/unblock`, {}, setsBlock(memberId));
}
