/*
 * Groups the venues that a search finds by district, for a map with one marker each. The list and
 * the picture are computed separately from their own queries through the same grouping, so equal
 * queries give matching markers.
 */
import { onlineCourtsOf } from '../booking/cells.ts';
import { centreOf, distanceKm } from '../../http/distance.ts';
import type { Input } from '../../http/Input.ts';
import { mapPicture } from '../../services/location/mapPicture.ts';
import { findVenues } from './search.ts';

export const PICTURE_PATH = '/v1/platform/stadium/map/picture';

/** The one with the most venues first; each lies where its venues cluster. */
function districtsOf(query: Input) {
  return [...Map.groupBy(findVenues(query), (store) => store.districtCode)]
    .map(([code, venues]) => {
      // The distance is measured to this shared centre, not to the nearest venue.
      const centre = centreOf(venues);
      return {
        code,
        name: venues[0]?.district ?? '',
        ...centre,
        stadium_count: venues.length,
        bookable_count: venues.filter(({ id }) => onlineCourtsOf(id).length > 0).length,
        distance_km: distanceKm(query, centre),
      };
    })
    .toSorted((a, b) => b.stadium_count - a.stadium_count);
}

export function districtMap(query: Input) {
  const districts = districtsOf(query);
  const area = new URLSearchParams({
    city_code: query.text('city_code'),
    sport_type_id: query.text('sport_type_id'),
  });
  // The picture's address carries only city and sport, so other search terms do not reach it. With
  // no districts it is an empty string.
  return { image_url: districts.length > 0 ? `${PICTURE_PATH}?${area}` : '', districts };
}

export const districtPicture = (query: Input) =>
  mapPicture(districtsOf(query).map((district) => ({ ...district, count: district.stadium_count })));
