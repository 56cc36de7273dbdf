/*
 * Fetches a coach's detail, searches coaches and sends matching requests. Search criteria are
 * renamed from the app's names to the backend's on the way out, whereas a matching request already
 * has the backend's names and goes out as it is.
 */
import { http } from '@/lib/http/client';
import { num, record, records, text } from '@/lib/read/fields';
import { areaFields, filled, SEARCH_PAGE_SIZE, type SearchPage } from '@/lib/venue/searchApi';

import { parseCoachDetail, parseCoachListing } from './parse';
import type { CoachDetail, CoachListing, CoachMatchRequest, CoachSearchQuery } from './types';

/**
 * The id asked for is passed along, to stand in where the reply has none.
 */
export async function getCoachDetail(coachId: number): Promise<CoachDetail> {
  const reply = record(await http.get(`/v1/platform/tennis_coach/${coachId}`));
  return parseCoachDetail(record(reply.coach), coachId);
}

/** The wishes about a coach that a search and a matching request have in common. */
export const coachWishFields = (query: CoachSearchQuery) =>
  filled({
    ntrp_min: query.ntrpMin,
    ntrp_max: query.ntrpMax,
    price_min: query.priceMin,
    price_max: query.priceMax,
    age_min: query.ageMin,
    age_max: query.ageMax,
    height_min: query.heightMin,
    height_max: query.heightMax,
    gender: query.gender,
    tags: query.tags,
    teaching_styles: query.teachingStyles,
  });

/** Unlike the other searches, its reply prefers `list` to `items` and knows no total. */
export async function searchCoaches(query: CoachSearchQuery): Promise<SearchPage<CoachListing>> {
  const body = {
    ...filled({ keyword: query.keyword }),
    ...areaFields(query),
    sort: query.sort,
    ...coachWishFields(query),
    page: query.page ?? 1,
    page_size: SEARCH_PAGE_SIZE,
  };
  const reply = record(await http.ask('/v1/platform/tennis_coach/search', body));
  // The first of the two that is an array is taken, even an empty one. With neither, the result
  // has no items.
  const items = records([reply.list, reply.items].find(Array.isArray)).map(parseCoachListing);
  // An explicit `has_more` wins, even when false. Without it a full page is taken to mean that
  // more follows, so the last page may turn out empty.
  return { items, hasMore: Boolean(record(reply.page).has_more ?? items.length >= SEARCH_PAGE_SIZE) };
}

export async function createCoachMatch(request: CoachMatchRequest) {
  const reply = record(await http.ask('/v1/platform/tennis_coach_match/create', request));
  return { requestId: num(reply.request_id), status: text(reply.status) };
}
