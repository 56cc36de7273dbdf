import { readEnvelope, send } from '@/lib/http/send';
import { withTimeLimit } from '@/lib/http/timeLimit';
import { singleFlight } from '@/lib/load/singleFlight';
import { firstText, list, num, record, records, text, type Raw } from '@/lib/read/fields';
import { settings } from '@/lib/settings';

import { cityCodeOf } from './cities';
import type { CityEntry, DistrictEntry, Fix, PlaceSuggestion, Position, RegionProvince } from './types';

// The map service is asked directly, not through the backend. Nothing here fails: no answer is an empty one.

/** Provinces that are their own and only city: the municipalities, Hong Kong and Macau. */
const SINGLE_CITY_REGIONS = ['110000', '120000', '310000', '500000', '810000', '820000'];

const KEY = `key=${encodeURIComponent(settings.mapKey)}`;

/** Shorter than the limit for records: people wait less long for a place. */
const MAP_LIMIT_MS = 10_000;

async function askMap(path: string): Promise<Raw | null> {
  try {
    const reply = await withTimeLimit(MAP_LIMIT_MS, async (signal) =>
      readEnvelope(await send(settings.mapBase + path, { method: 'GET', signal })),
    );
    return reply?.status === 0 ? reply : null;
  } catch {
    return null;
  }
}

/** Keeps each answer for the rest of the run. A failure (null) is not kept, so the next call asks again. */
function remembered<T>(): (key: string, load: () => Promise<T[] | null>) => Promise<T[]> {
  const known = new Map<string, T[]>();
  const flights = singleFlight<T[] | null>();
  return async (key, load) => {
    const found = known.get(key) ?? (await flights(key, load));
    if (found) known.set(key, found);
    return found ?? [];
  };
}

const areaOf = (raw: Raw) => ({ name: firstText(raw.fullname, raw.name), code: text(raw.id) });
const positionOf = (raw: Raw) => ({ lat: num(record(raw.location).lat), lon: num(record(raw.location).lng) });
const isNamed = (area: { name: string; code: string }) => area.name !== '' && area.code !== '';

function citiesOf(province: Raw, allCities: Raw[]): CityEntry[] {
  const [first, last] = list(province.cidx);
  const own = SINGLE_CITY_REGIONS.includes(text(province.id))
    ? [province]
    : allCities.slice(num(first), num(last, -1) + 1);
  return own.map((city) => ({ ...areaOf(city), pinyin: list(city.pinyin).join('') })).filter(isNamed);
}

const provinces = remembered<{ name: string; code: string; cities: CityEntry[] }>();

const getProvinces = () =>
  provinces('all', async () => {
    const [top, cities] = list((await askMap(`/ws/district/v1/list?${KEY}`))?.result);
    if (!Array.isArray(cities)) return null;
    const tree = records(top)
      .map((raw) => ({
        name: firstText(raw.name, raw.fullname),
        code: text(raw.id),
        cities: citiesOf(raw, records(cities)),
      }))
      .filter((province) => isNamed(province) && province.cities.length > 0);
    return tree.length > 0 ? tree : null;
  });

export const getRegionTree: () => Promise<RegionProvince[]> = getProvinces;

export const getAllCities = async (): Promise<CityEntry[]> =>
  (await getProvinces()).flatMap((province) => province.cities);

const districts = remembered<DistrictEntry>();

export async function getDistricts(cityCode: string): Promise<DistrictEntry[]> {
  if (!cityCode) return [];
  return districts(cityCode, async () => {
    const reply = await askMap(`/ws/district/v1/getchildren?id=${encodeURIComponent(cityCode)}&${KEY}`);
    if (!reply) return null;
    const [first] = list(reply.result);
    return records(Array.isArray(first) ? first : reply.result)
      .map((raw) => ({ ...areaOf(raw), ...positionOf(raw) }))
      .filter(isNamed);
  });
}

/** Places within `region` come first, but others are found too. */
export async function searchPlaces(keyword: string, region = '全国'): Promise<PlaceSuggestion[]> {
  const wanted = keyword.trim();
  if (!wanted) return [];
  const query = `keyword=${encodeURIComponent(wanted)}&region=${encodeURIComponent(region)}`;
  const reply = await askMap(`/ws/place/v1/suggestion?${query}&region_fix=0&page_size=20&${KEY}`);
  return records(reply?.data)
    .map((raw) => ({
      id: text(raw.id),
      title: text(raw.title),
      address: text(raw.address),
      cityCode: text(raw.adcode),
      cityName: text(raw.city),
      ...positionOf(raw),
    }))
    .filter((place) => place.title !== '');
}

export async function tencentReverseGeocode({ lat, lon }: Position): Promise<Fix | null> {
  const result = record((await askMap(`/ws/geocoder/v1/?location=${lat},${lon}&${KEY}&get_poi=0`))?.result);
  const area = record(result.ad_info);
  const address = record(result.address_component);
  const city = firstText(area.city, area.province);
  if (!city) return null;
  return {
    city,
    cityCode: cityCodeOf(text(area.adcode), city),
    district: text(area.district),
    districtCode: text(area.adcode),
    street: firstText(address.street_number, address.street),
    lat,
    lon,
  };
}
