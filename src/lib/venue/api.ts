import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { num, record, records, type Raw } from '@/lib/read/fields';

import { parseAvailableSpaceVenue, parseReview, parseStadiumDetail, parseVenue } from './parse';
import { filled, matchFields, postSearch, SEARCH_PAGE_SIZE, type SearchPage } from './searchApi';
import type { AvailableSpaceVenue, SpaceSearchQuery, StadiumDetail, Venue, VenueSearchQuery } from './types';

/** The record as the backend sends it, for details that borrow from their venue. */
export const getStadiumReply = async (stadiumId: number): Promise<Raw> =>
  record(await http.get(`/v1/stadium/${stadiumId}`));

export const getStadiumDetail = async (stadiumId: number): Promise<StadiumDetail> =>
  parseStadiumDetail(await getStadiumReply(stadiumId), stadiumId);

export async function listStadiumReviews(stadiumId: number, page = 1, pageSize = 20) {
  const reply = record(
    await http.get(`/v1/stadium/${stadiumId}/reviews${qs({ page, page_size: pageSize })}`),
  );
  const total = num(reply.total);
  return { items: records(reply.items).map(parseReview), total, hasMore: page * pageSize < total };
}

/** `bookableOnly` removes venues from the page after the search, so a page may be empty while there are more. */
export async function searchVenues(query: VenueSearchQuery): Promise<SearchPage<Venue>> {
  const { keyword, lat, lon, distance } = query;
  const fields = {
    ...filled({ city_code: query.cityCode, district_code: query.districtCode }),
    sport_type_id: query.sportTypeId,
    ...filled({ keyword, lat, lon, distance, sort_by: query.sortBy }),
  };
  const { items, hasMore } = await postSearch('/v1/platform/stadium/search', fields, parseVenue, query.page);
  return { items: query.bookableOnly ? items.filter((venue) => venue.isAuthorized) : items, hasMore };
}

export function searchAvailableSpaces(query: SpaceSearchQuery): Promise<SearchPage<AvailableSpaceVenue>> {
  const fields = {
    ...filled({ mode: query.mode, city_code: query.cityCode }),
    ...matchFields(query),
    ...filled({
      sort_by: query.sortBy,
      court_type: query.courtType,
      floor_material: query.floorMaterial,
      amenities: query.amenities,
      smart_devices: query.smartDevices,
      live_equipment: query.liveEquipment,
    }),
  };
  return postSearch('/v1/platform/space/search', fields, parseAvailableSpaceVenue, query.page);
}

export async function getFavoriteVenues(page = 1): Promise<SearchPage<Venue>> {
  const reply = record(await http.get(`/v1/member/follows${qs({ page, page_size: SEARCH_PAGE_SIZE })}`));
  return {
    items: records(reply.list)
      .map(parseVenue)
      .filter((venue) => venue.stadiumId > 0),
    hasMore: page * SEARCH_PAGE_SIZE < num(reply.total),
  };
}

export async function followStadium(stadiumId: number, follow: boolean): Promise<void> {
  await http.post(
    '/v1/stadium/follow',
    { stadium_id: stadiumId, action: follow ? 'follow' : 'unfollow' },
    { repeatable: true, sets: `follow ${stadiumId}` },
  );
}
