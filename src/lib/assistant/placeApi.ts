/*
 * Turns the words for a place into coordinates and remembers the answers for as long as the module
 * lives. With a position it searches around that first; without one, or if that finds nothing, it
 * geocodes the name within the city. On both paths askMap replaces a failed request with an empty
 * record and placeAt turns a reply without coordinates into null, so callers handle one kind of
 * miss.
 */
import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { firstNumber, firstText, record, records } from '@/lib/read/fields';

import type { Place } from './types';

const NEARBY_METRES = 30_000;

const known = new Map<string, Place | null>();

const askMap = (path: string) => http.get(path).then(record, () => record(null));

function placeAt(location: unknown, title: string): Place | null {
  const { lat, lng, lon } = record(location);
  const place = { lat: firstNumber(lat), lon: firstNumber(lng, lon), title };
  // Zero counts as missing here, just as the zero defaults of geocodePlace mean that there is no
  // position.
  return place.lat && place.lon ? place : null;
}

async function findNearby(keyword: string, lat: number, lon: number) {
  const boundary = `nearby(${lat.toFixed(6)},${lon.toFixed(6)},${NEARBY_METRES})`;
  const [first] = records((await askMap(`/v1/platform/map/search${qs({ keyword, boundary })}`)).data);
  return placeAt(first?.location, firstText(first?.title, keyword));
}

async function findInCity(name: string, city: string) {
  // The city is put in front only if the name lacks it, so that it does not stand there twice.
  const address = name.includes(city) ? name : city + name;
  const reply = await askMap(`/v1/platform/map/geocode${qs({ address })}`);
  return placeAt(record(reply.result).location ?? reply.location, name);
}

/** Of several places with one name, the one near the position. Never fails. Every answer is remembered, even null. */
export async function geocodePlace(words: string, city = '', lat = 0, lon = 0): Promise<Place | null> {
  const name = words.trim();
  if (!name) return null;
  // Two decimals let positions within roughly a kilometre share an answer: 31.234 and 31.2301 both
  // become 31.23.
  const key = `${name}|${city}|${[lat, lon].map((degrees) => (degrees ? degrees.toFixed(2) : '')).join()}`;
  const remembered = known.get(key);
  // Undefined means never asked, while null is a remembered miss and is returned without a new
  // request.
  if (remembered !== undefined) return remembered;

  const place = (lat && lon ? await findNearby(name, lat, lon) : null) ?? (await findInCity(name, city));
  known.set(key, place);
  return place;
}
