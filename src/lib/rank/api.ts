import { getApiBase } from '@/lib/http/apiBase';
import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { num, record, records, text, type Raw } from '@/lib/read/fields';
import { filled } from '@/lib/venue/searchApi';

import type { DistrictQuery, StadiumDistrict, StadiumDistrictMap } from './types';

const imageLink = (address: string) =>
  !address || address.startsWith('http') ? address : getApiBase() + address;

const parseDistrict = (raw: Raw): StadiumDistrict => ({
  code: text(raw.code),
  name: text(raw.name),
  lat: num(raw.lat),
  lon: num(raw.lon),
  stadiumCount: num(raw.stadium_count),
  bookableCount: num(raw.bookable_count),
  distanceKm: num(raw.distance_km),
});

export async function getStadiumDistricts(query: DistrictQuery): Promise<StadiumDistrictMap> {
  const { lat, lon, cityCode, sportTypeId } = query;
  const fields = filled({ lat, lon, city_code: cityCode, sport_type_id: sportTypeId });
  const reply = record(await http.get(`/v1/platform/stadium/map${qs(fields)}`));
  return {
    imageUrl: imageLink(text(reply.image_url)),
    districts: records(reply.districts).map(parseDistrict),
  };
}
