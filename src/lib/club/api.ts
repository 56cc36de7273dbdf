/*
 * Reads clubs and their stadiums one page at a time, and binds the member to a business of origin.
 * Replies go through the tolerant field readers and then the parsers, so callers get typed pages
 * rather than raw fields. Both lists share one page size, which also decides whether more follows,
 * so the size sent and the size counted with must stay the same.
 */
import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { isRecord, num, record, records, text, type Raw } from '@/lib/read/fields';

import { parseClub, parseClubStadium } from './parse';
import type { ClubPage, ClubStadiumPage, OriginBinding } from './types';

const PAGE_SIZE = 20;

/**
 * A coordinate of 0 stands for an unknown position and is handed on as null.
 */
const from = (lat: number, lon: number) => ({ user_lat: lat || null, user_lon: lon || null });

/**
 * Pages count from 1: with a total of 41, page 2 ends at row 40 and one more follows. A missing
 * total reads as 0 and ends the list.
 */
const hasMoreAfter = (page: number, reply: Raw) => page * PAGE_SIZE < num(reply.total);

export async function getClubs(
  cityCode: string,
  page: number,
  lat = 0,
  lon = 0,
  keyword = '',
): Promise<ClubPage> {
  const query = qs({ city_code: cityCode, page, page_size: PAGE_SIZE, keyword, ...from(lat, lon) });
  const reply = record(await http.get(`/v1/platform/clubs${query}`));
  return { items: records(reply.list).map(parseClub), hasMore: hasMoreAfter(page, reply) };
}

export async function getClubDetail(
  clubId: number,
  page: number,
  lat = 0,
  lon = 0,
): Promise<ClubStadiumPage> {
  const query = qs({ page, page_size: PAGE_SIZE, sort_by: 'distance', ...from(lat, lon) });
  const reply = record(await http.get(`/v1/platform/clubs/${clubId}/stadiums${query}`));
  // Null when the reply carries no club, so that `useClubDetail` keeps the one it has instead of
  // an empty one.
  return {
    club: isRecord(reply.club) ? parseClub(reply.club) : null,
    stadiums: records(reply.list).map(parseClubStadium),
    hasMore: hasMoreAfter(page, reply),
  };
}

export async function bindOriginClub(businessId: number): Promise<OriginBinding> {
  const body = { business_id: businessId };
  const reply = record(await http.post('/v1/user/origin-binding', body, { repeatable: true }));
  return {
    businessId: num(reply.origin_business_id),
    businessName: text(reply.origin_business_name),
    alreadyBound: Boolean(reply.already_bound),
  };
}
