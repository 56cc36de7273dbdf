import { onlineCourtsOf } from '../booking/cells.ts';
import { distanceKm } from '../../http/distance.ts';
import type { Input } from '../../http/Input.ts';
import { findVenues } from './search.ts';

export const PICTURE_PATH = '/v1/platform/stadium/map/picture';

const mean = (values: number[]) => values.reduce((sum, value) => sum + value, 0) / values.length;

/** The one with the most venues first; each lies where its venues cluster. */
function districtsOf(query: Input) {
  return [...Map.groupBy(findVenues(query), (store) => store.districtCode)]
    .map(([code, venues]) => {
      const centre = { lat: mean(venues.map(({ lat }) => lat)), lon: mean(venues.map(({ lon }) => lon)) };
      return {
        code,
        name: venues[0]?.district,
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
  return { image_url: districts.length > 0 ? `${PICTURE_PATH}?${area}` : '', districts };
}

const [WIDTH, HEIGHT, MARGIN] = [750, 500, 70];

const TOWN = `
  <rect width="${WIDTH}" height="${HEIGHT}" fill="#E9EFF6"/>
  <path d="M0 0h260c-10 90-90 170-260 200zM750 500H520c20-70 110-120 230-130z" fill="#D3EBD6"/>
  <path d="M0 400c170-60 250 40 400 10s200-190 350-230" fill="none" stroke="#BFDCF5" stroke-width="26"/>
  <g fill="none" stroke="#fff" stroke-width="10">
    <rect x="285" y="175" width="180" height="150" rx="36"/>
    <rect x="185" y="90" width="380" height="320" rx="80"/>
    <path d="M0 250h750M375 0v500M565 140L720 0M185 360L40 500"/>
  </g>`;

/** A sketch of a town, with a dot for each district that grows with its venues. */
export function districtPicture(query: Input): Response {
  const districts = districtsOf(query);
  const [lats, lons] = [districts.map(({ lat }) => lat), districts.map(({ lon }) => lon)];
  const middle = (values: number[]) => (Math.min(...values) + Math.max(...values)) / 2;
  const span = (values: number[]) => Math.max(...values) - Math.min(...values) || 1;
  const scale = (HEIGHT - 2 * MARGIN) / Math.max(span(lats), span(lons));

  const dots = districts.map(({ lat, lon, stadium_count }) => {
    const x = Math.round(WIDTH / 2 + (lon - middle(lons)) * scale);
    const y = Math.round(HEIGHT / 2 - (lat - middle(lats)) * scale);
    const radius = Math.round(10 + 9 * Math.sqrt(stadium_count));
    return `<circle cx="${x}" cy="${y}" r="${radius}" fill="#2563FF" stroke="#fff" stroke-width="5"/>`;
  });
  return new Response(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}" viewBox="0 0 ${WIDTH} ${HEIGHT}">${TOWN}${dots.join('')}</svg>`,
    { headers: { 'content-type': 'image/svg+xml' } },
  );
}
