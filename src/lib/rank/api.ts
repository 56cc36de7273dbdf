import { getApiBase } from '@/lib/http/apiBase';
import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { num, record, records, text, type Raw } from '@/lib/read/fields';
import { filled } from '@/lib/venue/searchApi';

import type {
  BuddyHotspotMap,
  DistrictQuery,
  RankBoard,
  RankItem,
  RankQuery,
  StadiumDistrictMap,
} from './types';

const parseRankItem = (raw: Raw): RankItem => ({
  rank: num(raw.rank),
  stadiumId: num(raw.stadium_id),
  name: text(raw.name),
  coverImage: text(raw.cover_image),
  clubName: text(raw.club_name),
  clubLogo: text(raw.club_logo),
  sportType: text(raw.sport_type),
  ratingScore: num(raw.rating_score),
  reviewCount: num(raw.review_count),
  distanceKm: num(raw.distance_km),
  address: text(raw.address),
});

const boardQuery = ({ cityCode, sportTypeId, lat, lon, limit }: RankQuery) =>
  qs(filled({ city_code: cityCode, sport_type_id: sportTypeId, lat, lon, limit }));

const parseBoard = (raw: Raw, fallbackTitle: string): RankBoard => ({
  title: text(raw.title, fallbackTitle),
  items: records(raw.items).map(parseRankItem),
});

export const getRatingRank = async (query: RankQuery) =>
  parseBoard(record(await http.get(`/v1/platform/rank/rating${boardQuery(query)}`)), '好评榜');

export const getHeatRank = async (query: RankQuery) =>
  parseBoard(record(await http.get(`/v1/platform/rank/heat${boardQuery(query)}`)), '热门榜');

const imageLink = (address: string) =>
  !address || address.startsWith('http') ? address : getApiBase() + address;

const parsePlace = (raw: Raw) => ({
  name: text(raw.name),
  lat: num(raw.lat),
  lon: num(raw.lon),
  distanceKm: num(raw.distance_km),
});

const parseDistrict = (raw: Raw) => ({
  ...parsePlace(raw),
  code: text(raw.code),
  stadiumCount: num(raw.stadium_count),
});

export async function getStadiumDistricts(query: DistrictQuery): Promise<StadiumDistrictMap> {
  const { lat, lon, cityCode, sportTypeId } = query;
  const fields = filled({ lat, lon, city_code: cityCode, sport_type_id: sportTypeId });
  const reply = record(await http.get(`/v1/platform/stadium/map${qs(fields)}`));
  return {
    imageUrl: imageLink(text(reply.image_url)),
    districts: records(reply.districts).map((raw) => ({
      ...parseDistrict(raw),
      bookableCount: num(raw.bookable_count),
    })),
  };
}

export async function getBuddyHotspots(query: Omit<DistrictQuery, 'cityCode'>): Promise<BuddyHotspotMap> {
  const fields = filled({ lat: query.lat, lon: query.lon, sport_type_id: query.sportTypeId });
  const reply = record(await http.get(`/v1/platform/community/buddy-map${qs(fields)}`));
  return {
    imageUrl: imageLink(text(reply.image_url)),
    districts: records(reply.districts).map((raw) => ({
      ...parseDistrict(raw),
      buddyCount: num(raw.buddy_count),
    })),
    hotspots: records(reply.hotspots).map((raw) => ({
      ...parsePlace(raw),
      stadiumId: num(raw.stadium_id),
      buddyCount: num(raw.buddy_count),
    })),
  };
}
