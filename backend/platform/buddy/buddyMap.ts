// Where members have played lately. Only stores and districts are placed, never a person.

import { publicMembers } from '../../core/people.ts';
import { stores, type Store } from '../../core/stores.ts';
import { centreOf, distanceKm } from '../../http/distance.ts';
import type { Input } from '../../http/Input.ts';
import type { Routes } from '../../http/subject.ts';
import { mapPicture } from '../../services/location/mapPicture.ts';
import { playersOf } from './records.ts';
import { visitsOf } from './visits.ts';

/**
 * Used for the route and for the image_url, so the link cannot drift from what is served.
 */
const PICTURE_PATH = '/v1/platform/community/buddy-map/picture';
const COUNTED_DAYS = 90;
const NEARBY_KM = 50;

interface Hotspot {
  store: Store;
  /**
   * Ids rather than a number, since districtsOf has to join the visitors of several stores without
   * counting anybody twice.
   */
  visitorIds: Set<number>;
}

/** The busiest first. For a sport, its players count at the stores that offer it. */
function hotspotsOf(query: Input): Hotspot[] {
  // With a sport id of 0 the public members are taken, and stores are not filtered by sport.
  const sportId = query.int('sport_type_id');
  const memberIds = sportId ? playersOf(sportId) : publicMembers().map(({ id }) => id);
  // Visits are not filtered by sport. A badminton player's visit counts at any store that offers
  // badminton, whatever was played there.
  const visits = memberIds.flatMap((id) => visitsOf(id, COUNTED_DAYS));
  // Three visits by one member to a store count as one visitor. Stores that are closed, lack the
  // sport or lie more than 50 km away drop out after the grouping.
  return [...Map.groupBy(visits, ({ storeId }) => storeId)]
    .map(([id, own]) => ({
      store: stores.need(id),
      visitorIds: new Set(own.map(({ memberId }) => memberId)),
    }))
    .filter(({ store }) => !store.closed && (!sportId || store.sportIds.includes(sportId)))
    .filter(({ store }) => distanceKm(query, store) <= NEARBY_KM)
    .sort((a, b) => b.visitorIds.size - a.visitorIds.size);
}

/** Somebody who plays at two stores of a district counts once there. */
const districtsOf = (hotspots: Hotspot[]) =>
  [...Map.groupBy(hotspots, ({ store }) => store.districtCode)]
    .map(([code, spots]) => ({
      code,
      name: spots[0]?.store.district ?? '',
      ...centreOf(spots.map(({ store }) => store)),
      buddy_count: new Set(spots.flatMap(({ visitorIds }) => [...visitorIds])).size,
      stadium_count: spots.length,
    }))
    .sort((a, b) => b.buddy_count - a.buddy_count);

function buddyMap(query: Input) {
  const hotspots = hotspotsOf(query);
  // Repeats the parameters that hotspotsOf works from, so the picture shows the same area and
  // sport as the lists. A new filter there has to be passed on here too. Without hotspots the
  // image_url stays empty.
  const area = new URLSearchParams({
    lat: query.text('lat'),
    lon: query.text('lon'),
    sport_type_id: query.text('sport_type_id'),
  });
  return {
    image_url: hotspots.length > 0 ? `${PICTURE_PATH}?${area}` : '',
    districts: districtsOf(hotspots).map((district) => ({
      ...district,
      distance_km: distanceKm(query, district),
    })),
    hotspots: hotspots.map(({ store, visitorIds }) => ({
      stadium_id: store.id,
      name: store.name,
      lat: store.lat,
      lon: store.lon,
      buddy_count: visitorIds.size,
      distance_km: distanceKm(query, store),
    })),
  };
}

export const buddyMapRoutes: Routes = {
  'GET /v1/platform/community/buddy-map': buddyMap,
  // Works the districts out again from its own query; nothing is kept from the call that gave out
  // the link.
  [`GET ${PICTURE_PATH}`]: (call) =>
    mapPicture(
      districtsOf(hotspotsOf(call)).map((district) => ({ ...district, count: district.buddy_count })),
    ),
};
