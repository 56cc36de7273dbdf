/*
 * Answers map requests from the local lists of areas and places. The routes under /ws wrap their
 * results in the map service's own form with a status, while the two platform routes return plain
 * objects or refuse. Each search starts from the full list of places, filters it and ranks what is
 * left. The sorts are stable, so ties keep the order of that list.
 */
import { refuse } from '../../core/refusal.ts';
import { kmBetween } from '../../http/distance.ts';
import type { Call, Subject } from '../../http/subject.ts';
import { areasByCode, provinces, shortName, type Area, type District } from './areas.ts';
import { allPlaces, likeness, type Place } from './places.ts';

// The map service has a reply form of its own. This one takes any key.

const SAME_STREET_KM = 2;

const found = (fields: object) => Response.json({ status: 0, message: 'Success', ...fields });
/**
 * A refusal also goes out as HTTP 200; only the status in the body tells it from a result.
 */
const refused = (status: number, message: string) => Response.json({ status, message });

const pointToWire = ({ lat, lon }: { lat: number; lon: number }) => ({ lat, lng: lon });

/**
 * Only districts have a position, so the presence of `lat` tells them apart. Provinces and cities
 * carry their pinyin instead.
 */
const areaToWire = (area: Area | District) => ({
  id: area.code,
  name: shortName(area),
  fullname: area.name,
  ...('lat' in area ? { location: pointToWire(area) } : { pinyin: area.pinyin }),
});

/** Level by level; `cidx` is the first and the last index of a province's children in the second level. */
function listAreas() {
  // Counts through the second level. Provinces with 3 and 2 children get [0, 2] and [3, 4]; one
  // without children gets a last index below its first. The flat list below must keep the order of
  // the provinces, or the indexes point at the wrong children.
  let next = 0;
  const top = provinces.map((province) => {
    const first = next;
    next += province.children.length;
    return { ...areaToWire(province), cidx: [first, next - 1] };
  });
  return found({ result: [top, provinces.flatMap((province) => province.children).map(areaToWire)] });
}

function listChildren(call: Call) {
  const area = areasByCode.get(call.text('id'));
  return area ? found({ result: [area.children.map(areaToWire)] }) : refused(363, '错误的id');
}

const addressOf = ({ district, street }: Place) => district.city.name + district.name + street;

function suggest(call: Call) {
  const words = call.text('keyword').split(/\s+/).filter(Boolean);
  if (words.length === 0) return refused(310, '请求参数信息有误');

  // The right city weighs 2 and a word in the title 1, so a place in the region goes before any
  // outside it. The region must be the city's full name to count.
  const rank = (place: Place) =>
    (place.district.city.name === call.text('region') ? 2 : 0) +
    (words.some((word) => place.title.includes(word)) ? 1 : 0);
  // Every word must occur, but each may be in the address or in the title.
  const matches = allPlaces()
    .filter((place) => words.every((word) => (addressOf(place) + place.title).includes(word)))
    .toSorted((a, b) => rank(b) - rank(a));

  const data = matches.slice(0, call.int('page_size', 10)).map((place) => ({
    id: `${place.district.code}-${place.title}`,
    title: place.title,
    address: addressOf(place),
    adcode: Number(place.district.code),
    province: place.district.province.name,
    city: place.district.city.name,
    district: place.district.name,
    location: pointToWire(place),
  }));
  // `count` covers all matches, not just those that fit on the page.
  return found({ count: matches.length, data });
}

/** A position lies in the district of the nearest known place. */
function nameLocation(call: Call) {
  const [lat, lon] = call.list('location').map(Number);
  // Refuses missing or unreadable numbers, and also a coordinate of exactly 0.
  if (!lat || !lon) return refused(310, '请求参数信息有误');

  const kmTo = (place: Place) => kmBetween({ lat, lon }, place);
  const nearest = allPlaces().reduce((best, place) => (kmTo(place) < kmTo(best) ? place : best));
  // Further away than this the place still gives its district, but its street would be misleading.
  const street = kmTo(nearest) <= SAME_STREET_KM ? nearest.street : '';

  const { province, city, name, code } = nearest.district;
  const names = { nation: '中国', province: province.name, city: city.name, district: name };
  // `street` drops the house number, so "月坛南街甲1号" becomes "月坛南街", while `street_number` keeps the
  // whole text.
  return found({
    result: {
      location: pointToWire({ lat, lon }),
      address: addressOf({ ...nearest, street }),
      address_component: { ...names, street: street.replace(/\s*甲?\d.*$/, ''), street_number: street },
      ad_info: { ...names, adcode: code },
    },
  });
}

/** The places with this word within a boundary "nearby(lat,lon,metres)": the best match first, then the nearest. */
function searchNearby(call: Call) {
  // Reads the numbers in the order they stand. Without a boundary the radius is 0.
  const [lat = 0, lon = 0, metres = 0] =
    call
      .text('boundary')
      .match(/-?[\d.]+/g)
      ?.map(Number) ?? [];
  const kmTo = (place: Place) => kmBetween({ lat, lon }, place);
  const keyword = call.text('keyword');
  const data = allPlaces()
    .filter((place) => (place.title + place.street).includes(keyword) && kmTo(place) * 1000 <= metres)
    .toSorted((a, b) => likeness(b, keyword) - likeness(a, keyword) || kmTo(a) - kmTo(b))
    .map((place) => ({ title: place.title, address: addressOf(place), location: pointToWire(place) }));
  return { count: data.length, data };
}

/** An address is a city's name, followed by that of a place, a street or a district in it. */
function geocode(call: Call) {
  const address = call.text('address');
  // Strips the city even if it is repeated: "北京市北京朝阳公园" leaves "朝阳公园" for a place in that city.
  // For places in other cities the address stays whole.
  const nameIn = ({ district }: Place) =>
    address.replace(new RegExp(`^(${shortName(district.city)}市?)+`), '');
  const [place] = allPlaces()
    .filter((found) => {
      const name = nameIn(found);
      // An unchanged address means that it does not begin with this place's city, so the place is
      // passed over. A city alone leaves an empty name, which every place there contains; the
      // first in the list then wins.
      return name !== address && [found.title, found.street].some((known) => known.includes(name));
    })
    .toSorted((a, b) => likeness(b, nameIn(b)) - likeness(a, nameIn(a)));
  return { result: { location: pointToWire(place ?? refuse('查询无结果')) } };
}

export const location: Subject = {
  routes: {
    'GET /ws/district/v1/list': listAreas,
    'GET /ws/district/v1/getchildren': listChildren,
    'GET /ws/place/v1/suggestion': suggest,
    'GET /ws/geocoder/v1/': nameLocation,
    // The platform passes these two on, inside its own reply form.
    'GET /v1/platform/map/search': searchNearby,
    'GET /v1/platform/map/geocode': geocode,
  },
};
