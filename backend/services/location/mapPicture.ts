// The map service's picture of an area: a sketch of a town, with dots that lie to each other as their places do.

import type { Position } from '../../http/distance.ts';

interface MapDot extends Position {
  /** Stands under the dot. */
  name: string;
  /** Stands in the dot, and makes it grow. */
  count: number;
}

const WIDTH = 900;
const HEIGHT = 450;
const MARGIN = { x: 90, y: 62 };
const RADIUS = { least: 17, most: 28 };
const ROOM = 84;
const DISC_COLOR = '#2563FF';

const TOWN = `
  <defs>
    <pattern id="streets" width="96" height="72" patternUnits="userSpaceOnUse" patternTransform="rotate(-4)">
      <path d="M0 1h96M1 0v72" stroke="#F8FAFD" stroke-width="4"/>
      <path d="M0 40h56M56 0v72" stroke="#F3F6FA" stroke-width="2"/>
    </pattern>
  </defs>
  <rect width="${WIDTH}" height="${HEIGHT}" fill="#E7ECF3"/>
  <rect width="${WIDTH}" height="${HEIGHT}" fill="url(#streets)"/>
  <g fill="#D2EAD6">
    <path d="M0 0h230c0 50-40 70-70 110S60 170 0 200zM900 450H690c10-60 60-70 100-100s70-30 110-30z"/>
    <rect x="420" y="14" width="84" height="48" rx="18"/><rect x="586" y="150" width="50" height="62" rx="16"/>
    <rect x="468" y="318" width="56" height="44" rx="14"/><rect x="214" y="262" width="44" height="52" rx="14"/>
  </g>
  <g fill="none" stroke="#BBDBF6" stroke-linecap="round">
    <path d="M0 290c90 10 120 100 230 120s250 10 370 20 130 20 170 40" stroke-width="16"/>
    <path d="M690-10c10 80 90 100 110 170s40 110 110 130" stroke-width="20"/>
  </g>
  <path d="M150 70c24-18 56-6 52 18s-34 34-54 22-14-28 2-40z" fill="#BBDBF6"/>
  <g fill="none" stroke="#fff" stroke-width="8">
    <rect x="372" y="160" width="156" height="130" rx="30"/>
    <path d="M0 225h900M450 0v160M450 290v160M612 110L760 0M288 340L130 450M288 110L170 0M612 340l130 110"/>
  </g>
  <rect x="272" y="84" width="356" height="282" rx="76" fill="none" stroke="#FBE7B5" stroke-width="9"/>`;

/** Where on the picture each position lies. All are in sight, spread sideways to use its width. */
function projection(places: readonly Position[]) {
  const extent = (values: number[]) => {
    const least = Math.min(...values);
    const most = Math.max(...values);
    return { middle: (least + most) / 2, span: most - least || 0.01 };
  };
  const lats = extent(places.map(({ lat }) => lat));
  const lons = extent(places.map(({ lon }) => lon));
  const down = (HEIGHT - 2 * MARGIN.y) / lats.span;
  const across = (WIDTH - 2 * MARGIN.x) / lons.span;
  return ({ lat, lon }: Position) => ({
    x: WIDTH / 2 + (lon - lons.middle) * Math.min(across, 2 * down),
    y: HEIGHT / 2 - 10 - (lat - lats.middle) * Math.min(down, across),
  });
}

/** Nudges neighbours apart until each has room for its name. */
function makeRoom(points: { x: number; y: number }[]): void {
  for (let round = 0; round < 30; round++) {
    for (const a of points) {
      for (const b of points) {
        const apart = Math.hypot(b.x - a.x, b.y - a.y);
        if (apart === 0 || apart >= ROOM) continue;
        const share = (ROOM - apart) / apart / 4;
        b.x += (b.x - a.x) * share;
        b.y += (b.y - a.y) * share;
      }
    }
  }
}

/** An SVG twice as wide as high. Names go in as they are: they are the map's own, never a member's. */
export function mapPicture(dots: readonly MapDot[]): Response {
  const place = projection(dots);
  const largest = Math.max(1, ...dots.map(({ count }) => count));
  const placed = dots.map((dot) => ({
    ...dot,
    ...place(dot),
    radius: Math.round(RADIUS.least + (RADIUS.most - RADIUS.least) * (dot.count / largest)),
  }));
  makeRoom(placed);
  const discs = placed.map(
    ({ x, y, radius, count }) => `
      <circle cx="${x}" cy="${y}" r="${radius + 12}" fill="${DISC_COLOR}" opacity=".14"/>
      <circle cx="${x}" cy="${y}" r="${radius}" fill="${DISC_COLOR}" stroke="#fff" stroke-width="4"/>
      <text x="${x}" y="${y + 8}" fill="#fff">${count}</text>`,
  );
  const names = placed.map(({ x, y, radius, name }) => {
    const at = `x="${x}" y="${y + radius + 25}"`;
    return `<text ${at} stroke="#fff" stroke-width="6" stroke-linejoin="round">${name}</text><text ${at}>${name}</text>`;
  });
  return new Response(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}" viewBox="0 0 ${WIDTH} ${HEIGHT}">${TOWN}
      <g font-family="sans-serif" font-size="22" font-weight="700" text-anchor="middle" fill="#3A4556">
        ${discs.join('')}${names.join('')}
      </g>
    </svg>`,
    { headers: { 'content-type': 'image/svg+xml; charset=utf-8' } },
  );
}
