/*
 * Draws a radar chart of scores as SVG text and can wrap it in a page. radarSvg places each axis
 * by angle, and the small helpers above it format numbers, escape labels and position the text.
 */
import { clamp, roundHalfUp } from '@/lib/format/number';

export interface RadarAxis {
  label: string;
  score: number;
}

export interface RadarPalette {
  color: string;
  ink: string;
  grid: string;
}

/**
 * The chart spans y from 48 to 216 and the label points from 34 to 230, which leaves room in the
 * 260 for the text.
 */
const WIDTH = 360;
const HEIGHT = 260;
const CENTRE_X = 180;
const CENTRE_Y = 132;
const RADIUS = 84;
const LABEL_RADIUS = 98;

/**
 * Height for a width of 1: a box 300 wide needs about 217.
 */
export const RADAR_ASPECT = HEIGHT / WIDTH;

type Point = { x: number; y: number };

/**
 * Labels are placed inside markup, where a bare `<` or `&` would break the drawing.
 */
const ENTITIES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };
const escaped = (text: string) => text.replace(/[&<>"]/g, (sign) => ENTITIES[sign] ?? sign);
const fixed = (value: number) => (roundHalfUp(value * 10) / 10).toFixed(1);
const outline = (points: Point[]) => points.map(({ x, y }) => `${fixed(x)},${fixed(y)}`).join(' ');
/**
 * Non-finite scores are caught first, as NaN would otherwise end up in the coordinates.
 */
const clamped = (score: number) => (Number.isFinite(score) ? clamp(score, 0, 100) : 0);

function anchorAt(x: number): string {
  // The cosine of a vertical axis is not exactly 0 in floating point, so the centre is matched
  // with a tolerance.
  if (Math.abs(x - CENTRE_X) < 4) return 'middle';
  return x > CENTRE_X ? 'start' : 'end';
}

/**
 * SVG places text by its baseline. The top label moves up from 34 to 32, the bottom one of four
 * axes down from 230 to 242, and those at the side move 5 down to look centred.
 */
function baselineAt(y: number): number {
  if (y < CENTRE_Y - RADIUS) return y - 2;
  return y + (y > CENTRE_Y + RADIUS ? 12 : 5);
}

/** Empty for fewer than three axes. The first axis points up, and the others follow clockwise. */
export function radarSvg(axes: readonly RadarAxis[], { color, ink, grid }: RadarPalette): string {
  if (axes.length < 3) return '';
  function pointOn(axis: number, radius: number): Point {
    // Starts at minus a quarter turn, which is up; y grows downwards in SVG, so larger angles run
    // clockwise.
    const angle = -Math.PI / 2 + (2 * Math.PI * axis) / axes.length;
    return { x: CENTRE_X + radius * Math.cos(angle), y: CENTRE_Y + radius * Math.sin(angle) };
  }
  const ring = (radius: number) => axes.map((_, n) => pointOn(n, radius));
  // At least 4 per cent of the radius, so that a shape remains when all scores are 0. The printed
  // figure still says 0.
  const plotted = axes.map(({ score }, n) => pointOn(n, RADIUS * Math.max(0.04, clamped(score) / 100)));

  // Later shapes cover earlier ones: grid, spokes, scores, dots, then labels.
  const layers = [
    ...[1, 0.75, 0.5, 0.25].map(
      (fraction) =>
        `<polygon points="${outline(ring(RADIUS * fraction))}" fill="${fraction === 1 ? color : 'none'}" fill-opacity="0.06" stroke="${grid}" stroke-width="1"/>`,
    ),
    ...ring(RADIUS).map(
      ({ x, y }) =>
        `<line x1="${CENTRE_X}" y1="${CENTRE_Y}" x2="${fixed(x)}" y2="${fixed(y)}" stroke="${grid}" stroke-width="1"/>`,
    ),
    `<polygon points="${outline(plotted)}" fill="${color}" fill-opacity="0.28" stroke="${color}" stroke-width="2" stroke-linejoin="round"/>`,
    ...plotted.map(({ x, y }) => `<circle cx="${fixed(x)}" cy="${fixed(y)}" r="3" fill="${color}"/>`),
    ...axes.map(({ label, score }, n) => {
      const { x, y } = pointOn(n, LABEL_RADIUS);
      return `<text x="${fixed(x)}" y="${fixed(baselineAt(y))}" text-anchor="${anchorAt(x)}" font-size="13" fill="${ink}">${escaped(label)} <tspan font-weight="700" fill="${color}">${Math.round(clamped(score))}</tspan></text>`;
    }),
  ];
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${WIDTH} ${HEIGHT}" font-family="-apple-system,'PingFang SC','Helvetica Neue',sans-serif">${layers.join('')}</svg>`;
}

export const radarHtml = (svg: string) =>
  '<!doctype html><html><head><meta charset="utf-8">' +
  '<meta name="viewport" content="width=device-width,initial-scale=1,maximum-scale=1,user-scalable=no">' +
  '<style>html,body{margin:0;padding:0;background:transparent;overflow:hidden}svg{display:block;width:100%;height:auto}</style>' +
  `</head><body>${svg}</body></html>`;
