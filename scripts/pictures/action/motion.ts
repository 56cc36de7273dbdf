import { between, type Point } from '../venues/Stage.ts';

export const plus = (a: Point, b: Point, times = 1): Point => [
  a[0] + b[0] * times,
  a[1] + b[1] * times,
  a[2] + b[2] * times,
];
export const minus = (a: Point, b: Point) => plus(a, b, -1);
export const length = (a: Point) => Math.hypot(...a);
export const unit = (a: Point) => plus([0, 0, 0], a, 1 / length(a));

/** The direction that is square to the unit vector `axis` and lies nearest to `toward`. */
export const squareTo = (axis: Point, toward: Point) =>
  unit(plus(toward, axis, -(axis[0] * toward[0] + axis[1] * toward[1] + axis[2] * toward[2])));

/** Turned to the right about the upright axis. */
export function turned([x, y, z]: Point, degrees: number): Point {
  const sin = Math.sin((degrees * Math.PI) / 180);
  const cos = Math.cos((degrees * Math.PI) / 180);
  return [x * cos + z * sin, y, z * cos - x * sin];
}

export type Key<T> = [second: number, value: T];

/** Keys that repeat every `period` seconds: the two on either side of a moment, and the share between the inner ones. */
function around<T>(keys: Key<T>[], period: number, second: number) {
  const looped = [-2, -1, 0, 1, 2]
    .flatMap((lap) => keys.map(([at, value]): Key<T> => [at + lap * period, value]))
    .sort(([a], [b]) => a - b);
  const next = looped.findIndex(([at]) => at > second);
  const [before, from, to, after] = looped.slice(next - 2, next + 2);
  if (!before || !from || !to || !after) throw new Error(`No keys around second ${second}`);
  return { before, from, to, after, share: (second - from[0]) / (to[0] - from[0]) };
}

/** A smooth way through the keys, which rests wherever a value turns round and so never overshoots one. */
export function glide(keys: Key<Point>[], period: number, second: number): Point {
  const { before, from, to, after, share: s } = around(keys, period, second);
  const along = (axis: 0 | 1 | 2) => {
    const slope = (a: Key<Point>, b: Key<Point>) => (b[1][axis] - a[1][axis]) / (b[0] - a[0]);
    const pace = (a: number, b: number) => (a * b > 0 ? ((2 * a * b) / (a + b)) * (to[0] - from[0]) : 0);
    return (
      from[1][axis] +
      (to[1][axis] - from[1][axis]) * s * s * (3 - 2 * s) +
      pace(slope(before, from), slope(from, to)) * s * (1 - s) ** 2 -
      pace(slope(from, to), slope(to, after)) * s * s * (1 - s)
    );
  };
  return [along(0), along(1), along(2)];
}

/** Where a ball is, and how high above the straight line it flies to its next key. */
export type Touch = { at: Point; arch: number };

export function fly(keys: Key<Touch>[], period: number, second: number): Point {
  const {
    from: [, from],
    to: [, to],
    share,
  } = around(keys, period, second);
  return plus(between(from.at, to.at, share), [0, from.arch, 0], 4 * share * (1 - share));
}
