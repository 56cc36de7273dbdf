/*
 * Projects points given in metres onto a picture and returns the result as SVG markup. A point is
 * shifted by the current origin and the eye, turned by the yaw into right, up and depth, and
 * finally divided by its depth. Faces and rods are cut at a near limit between the last two steps,
 * because the division fails at depth zero. Most drawing methods hand back their markup at once,
 * but stand stores it in a list shared by all callers, which paintStanding later sorts and
 * empties. Whatever is put up must therefore precede that call.
 */
import { darker, lighter, moved, shape } from '../svg.ts';

/** Metres: across the court, up, and along it, from the court's centre. */
export type Point = [x: number, y: number, z: number];
/**
 * A place on the floor, without a height. The same pair also carries picture coordinates when it
 * comes from toScreen.
 */
export type Spot = [x: number, z: number];

export const WIDTH = 750;
export const HEIGHT = 500;
export const SIDES = [-1, 1];
/**
 * Picture units that one metre fills at a depth of one metre; at a depth of 10 it fills 64.
 */
const FOCAL = 640;
/**
 * Smallest depth in metres that faces and rods may reach. Nearer points would be blown up without
 * limit, and those behind the eye would appear upside down.
 */
const NEAR = 0.4;

export const between = (a: Point, b: Point, share: number): Point => [
  a[0] + (b[0] - a[0]) * share,
  a[1] + (b[1] - a[1]) * share,
  a[2] + (b[2] - a[2]) * share,
];

/**
 * Neighbours in a list: a, b, c gives a-b and b-c, while an empty list or a single item gives
 * nothing. The fallback is for the type checker, as the index stays within the list.
 */
const pairs = <T>(list: T[]) => list.slice(1).map((item, i): [T, T] => [list[i] ?? item, item]);
const closed = <T>(list: T[]) => [...list, ...list.slice(0, 1)];
const outline = (corners: number[][]) =>
  `M${corners.map((corner) => corner.map((n) => n.toFixed(1))).join('L')}Z`;

/** The part of an edge that lies in front of the camera. */
function inFront([a, b]: [Point, Point]): Point[] {
  if (a[2] < NEAR && b[2] < NEAR) return [];
  // The share at which the edge crosses the limit: from depth 0 to depth 2 it is 0.2, which lies
  // at 0.4. Two equal depths make the division meaningless, but then neither end is replaced and
  // the cut goes unused.
  const cut = between(a, b, (NEAR - a[2]) / (b[2] - a[2]));
  return [a[2] < NEAR ? cut : a, b[2] < NEAR ? cut : b];
}

export const arc = (x: number, z: number, radius: number, from = 0, to = 360): Spot[] =>
  Array.from({ length: 33 }, (_, i) => {
    // 0 degrees points along positive x and 90 along positive z. 32 steps need 33 points, so a
    // full circle ends where it began and marking leaves no gap.
    const angle = ((from + ((to - from) * i) / 32) * Math.PI) / 180;
    return [x + radius * Math.cos(angle), z + radius * Math.sin(angle)];
  });

export const oblong = (x0: number, z0: number, x1: number, z1: number): Spot[] =>
  closed<Spot>([
    [x0, z0],
    [x1, z0],
    [x1, z1],
    [x0, z1],
  ]);

export const lifted = (spots: Spot[], y: number) => spots.map(([x, z]): Point => [x, y, z]);

/** Draws things in perspective. What stands on the floor is collected, to be painted from far to near. */
export class Stage {
  readonly eye: Point;
  /** The height on the picture at which the ground meets the sky. */
  readonly horizon: number;
  readonly width: number;
  readonly height: number;
  private readonly yaw: number;
  /**
   * Added to points before projection; around changes it and puts it back. The eye is not
   * affected.
   */
  private origin: Spot = [0, 0];
  private readonly standing: { distance: number; markup: string }[] = [];
  private readonly rise: number;

  // The lens is shifted, not tilted, as an architect's is: upright things stay upright.
  constructor(eye: Point, horizon: number, [x, z]: Spot = [0, 0], [width, height] = [WIDTH, HEIGHT]) {
    this.eye = eye;
    this.width = width;
    this.height = height;
    this.horizon = horizon;
    this.yaw = Math.atan2(x - eye[0], z - eye[2]);
    // Seen multiplies this by the depth and toScreen divides by it again, so the whole picture
    // shifts by a constant. With height 500 and horizon 200 it is 50 / 640, which raises
    // everything by 50 from the middle at 250.
    this.rise = (height / 2 - horizon) / FOCAL;
  }

  private fromEye([x, y, z]: Point): Point {
    return [x + this.origin[0] - this.eye[0], y - this.eye[1], z + this.origin[1] - this.eye[2]];
  }

  private seen(point: Point): Point {
    const [x, y, z] = this.fromEye(point);
    const depth = x * Math.sin(this.yaw) + z * Math.cos(this.yaw);
    return [x * Math.cos(this.yaw) - z * Math.sin(this.yaw), y + depth * this.rise, depth];
  }

  private toScreen([x, y, depth]: Point): Spot {
    return [this.width / 2 + (x * FOCAL) / depth, this.height / 2 - (y * FOCAL) / depth];
  }

  /** Where a point lies on the picture, and how long a metre is there. */
  locate(point: Point): { at: Spot; metre: number } {
    const seen = this.seen(point);
    return { at: this.toScreen(seen), metre: FOCAL / seen[2] };
  }

  /**
   * Origins add up when calls are nested. Things stood up inside draw keep their place, because
   * their markup and distance are worked out before the origin is restored.
   */
  around(origin: Spot, draw: () => string): string {
    const before = this.origin;
    this.origin = [before[0] + origin[0], before[1] + origin[1]];
    const markup = draw();
    this.origin = before;
    return markup;
  }

  face(corners: Point[], fill: string, opacity = 1): string {
    // Clipping edge by edge leaves repeated corners, which do not alter the shape. Where the
    // outline passes behind the limit, the two cut points become neighbours and the path closes
    // straight between them.
    const visible = pairs(closed(corners.map((corner) => this.seen(corner)))).flatMap(inFront);
    return visible.length
      ? shape(outline(visible.map((corner) => this.toScreen(corner))), fill, opacity)
      : '';
  }

  patch(spots: Spot[], fill: string, opacity = 1): string {
    return this.face(lifted(spots, 0), fill, opacity);
  }

  panel([x0, z0]: Spot, [x1, z1]: Spot, bottom: number, top: number, fill: string, opacity = 1): string {
    return this.face(
      [
        [x0, bottom, z0],
        [x1, bottom, z1],
        [x1, top, z1],
        [x0, top, z0],
      ],
      fill,
      opacity,
    );
  }

  /** A line painted on a level surface. */
  marking(spots: Spot[], width: number, color = '#ffffff', y = 0): string {
    // Neighbouring spots must differ, since their distance is a divisor. A strip reaches half a
    // width beyond both ends so that corners are filled: from x 0 to 2 with width 0.1 it covers
    // -0.05 to 2.05.
    const strips = pairs(spots).map(([[x0, z0], [x1, z1]]) => {
      const scale = width / 2 / Math.hypot(x1 - x0, z1 - z0);
      const dx = (x1 - x0) * scale;
      const dz = (z1 - z0) * scale;
      const strip: Spot[] = [
        [x0 - dx - dz, z0 - dz + dx],
        [x1 + dx - dz, z1 + dz + dx],
        [x1 + dx + dz, z1 + dz - dx],
        [x0 - dx + dz, z0 - dz - dx],
      ];
      return this.face(lifted(strip, y), color);
    });
    return strips.join('');
  }

  /** A tube or a rope through the points. */
  rod(points: Point[], width: number, color: string, opacity = 1): string {
    const lengths = pairs(points.map((point) => this.seen(point))).map((edge) => {
      const [a, b] = inFront(edge);
      if (!a || !b) return '';
      const [x0, y0] = this.toScreen(a);
      const [x1, y1] = this.toScreen(b);
      const angle = Math.atan2(y1 - y0, x1 - x0);
      const cap = (x: number, y: number, depth: number, turns: number[]) =>
        turns.map((turn) => {
          const radius = (width * FOCAL) / depth / 2;
          return [
            x + radius * Math.cos(angle + turn * Math.PI),
            y + radius * Math.sin(angle + turn * Math.PI),
          ];
        });
      return outline([
        ...cap(x0, y0, a[2], [0.5, 0.8, 1.2, 1.5]),
        ...cap(x1, y1, b[2], [-0.5, -0.2, 0.2, 0.5]),
      ]);
    });
    // All lengths go into one path, so a translucent rod does not darken where its rounded ends
    // overlap.
    return shape(lengths.join(''), color, opacity);
  }

  post([x, z]: Spot, height: number, width: number, color: string): string {
    return this.rod(
      [
        [x, 0, z],
        [x, height, z],
      ],
      width,
      color,
    );
  }

  /** Netting between an upper and a lower edge. */
  mesh([a, b]: [Point, Point], [c, d]: [Point, Point], cell: number, color: string, opacity = 0.6): string {
    const threads = (from: [Point, Point], to: [Point, Point]) => {
      // An edge of 5 m with cells of 0.22 is divided into 23 gaps by 24 threads. The first corners
      // of both edges must lie on the same side, or the threads would cross.
      const count = Math.ceil(Math.hypot(...from[0].map((n, i) => n - (from[1][i] ?? 0))) / cell);
      return Array.from({ length: count + 1 }, (_, i) =>
        this.rod([between(...from, i / count), between(...to, i / count)], cell / 9, color, opacity),
      ).join('');
    };
    return this.face([a, b, d, c], color, opacity / 5) + threads([a, b], [c, d]) + threads([a, c], [b, d]);
  }

  box(low: Point, high: Point, color: string): string {
    const [x0, y0, z0] = low;
    const [x1, y1, z1] = high;
    // Low must hold the smaller value on all three axes. The middle of the box, seen from the eye,
    // tells which of two opposite faces is nearer. That face shows only if the eye is beyond its
    // plane: for a box from 0 to 1.2 high, an eye at 5 gives 4.4 - 0.6, so the top is drawn, while
    // an eye at 1 gives 0.4 - 0.6 and it is not.
    const [toX, toY, toZ] = this.fromEye(between(low, high, 0.5));
    const x = toX > 0 ? x0 : x1;
    const y = toY > 0 ? y0 : y1;
    const z = toZ > 0 ? z0 : z1;
    const faces = [
      {
        turned: Math.abs(toX) - (x1 - x0) / 2,
        markup: this.panel([x, z0], [x, z1], y0, y1, darker(color, 0.22)),
      },
      {
        turned: Math.abs(toZ) - (z1 - z0) / 2,
        markup: this.panel([x0, z], [x1, z], y0, y1, darker(color, 0.08)),
      },
      {
        turned: Math.abs(toY) - (y1 - y0) / 2,
        markup: this.face(lifted(oblong(x0, z0, x1, z1), y), lighter(color, 0.06)),
      },
    ];
    return faces.map(({ turned, markup }) => (turned > 0 ? markup : '')).join('');
  }

  /** A flat drawing in metres that faces the camera. */
  sprite(point: Point, ...drawing: string[]): string {
    const seen = this.seen(point);
    return seen[2] < 1
      ? ''
      : moved(`translate(${this.toScreen(seen)}) scale(${FOCAL / seen[2]})`, ...drawing);
  }

  inFrame(point: Point): boolean {
    const seen = this.seen(point);
    const [x, y] = this.toScreen(seen);
    // The top edge is not tested, so a point above the picture still counts as in frame.
    return seen[2] > NEAR && x > 30 && x < this.width - 30 && y < this.height - 10;
  }

  stand([x, z]: Spot, ...markup: string[]): void {
    // Sorting uses this one spot for the whole markup, so large things should be put up in parts.
    const [dx, , dz] = this.fromEye([x, 0, z]);
    this.standing.push({ distance: Math.hypot(dx, dz), markup: markup.join('') });
  }

  /** Everything put up since the last call. */
  paintStanding(): string {
    // Splice empties the list, so a second call does not repeat anything. Equal distances keep the
    // order in which they were put up.
    return this.standing
      .splice(0)
      .sort((a, b) => b.distance - a.distance)
      .map(({ markup }) => markup)
      .join('');
  }
}
