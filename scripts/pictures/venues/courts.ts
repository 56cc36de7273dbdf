// Each court paints its floor and puts up its equipment and players. Measures are those of the rule books.

import { darker, lighter, times } from '../svg.ts';
import { ball, bench, INK, net, paddle, player, RACKET } from './props.ts';
import { arc, lifted, oblong, SIDES, type Point, type Spot, type Stage } from './Stage.ts';

/**
 * The returned string is the floor and has to be painted before the stage's standing things, which
 * are put up as a side effect of the call.
 */
export type EmptyCourt = (stage: Stage, surface: string) => string;
/**
 * The number varies the players from one picture to the next; the courts reduce it with remainders
 * or pass it on with an offset per player.
 */
export type Court = (stage: Stage, surface: string, look: number) => string;

const bothEnds = (draw: (side: number) => string) => SIDES.map(draw).join('');
/**
 * Courts are written down for the positive end; -1 flips them to the other and 1 leaves them as
 * they are.
 */
const mirrored = (spots: Spot[], end: number) => spots.map(([x, z]): Spot => [x, z * end]);

export const emptyTennis: EmptyCourt = (stage, surface) => {
  net(stage, 6.4, 0.03, 1);
  SIDES.forEach((end) => bench(stage, [7.6, end * 2.4], '#f1f5f9'));
  const court = oblong(-5.49, -11.89, 5.49, 11.89);
  // The two inner boxes share the edge at x 0, which thereby becomes the centre line, and their
  // short sides are the service lines. The surface has to be painted before these or it would hide
  // them.
  const lines: Spot[][] = [
    court,
    oblong(-4.12, -11.89, 4.12, 11.89),
    oblong(-4.12, -6.4, 0, 6.4),
    oblong(0, -6.4, 4.12, 6.4),
  ];
  return stage.patch(court, surface) + lines.map((line) => stage.marking(line, 0.1)).join('');
};

export const tennis: Court = (stage, surface, look) => {
  // Looks 0, 1 and 2 put this player at x 2.2, 0.2 and -1.8; the next one moves from -2 to 1 in
  // steps of four. Players may be put up in any order, because the stage sorts by distance.
  player(stage, [2.2 - (look % 3) * 2, -9.4], look, RACKET);
  player(stage, [(look % 4) - 2, 10.5], look + 1, RACKET);
  ball(stage, [1, -4], 1.7, 0.08, '#e3fb4c');
  return emptyTennis(stage, surface);
};

export const emptyBadminton: EmptyCourt = (stage, surface) => {
  net(stage, 3.05, 0.79, 1.55, '#4a1d2b');
  const lines = [
    oblong(-3.05, -6.7, 3.05, 6.7),
    oblong(-2.59, -6.7, 2.59, 6.7),
    oblong(-3.05, -5.94, 3.05, 5.94),
  ];
  // In each half one line runs across at 1.98, returns to the middle and goes on to the back line,
  // so a single marking draws a T.
  return (
    stage.patch(oblong(-3.6, -7.5, 3.6, 7.5), surface) +
    lines.map((line) => stage.marking(line, 0.06)).join('') +
    bothEnds((end) =>
      stage.marking(
        [
          [-3.05, end * 1.98],
          [3.05, end * 1.98],
          [0, end * 1.98],
          [0, end * 6.7],
        ],
        0.06,
      ),
    )
  );
};

export const badminton: Court = (stage, surface, look) => {
  player(stage, [1.4 - (look % 2) * 2.8, -4], look * 3, RACKET);
  player(stage, [-1.3, 3], look + 1, RACKET);
  player(stage, [1.4, 5], look + 2, RACKET);
  ball(stage, [0.4, -1.5], 2.9, 0.05, '#ffffff');
  return emptyBadminton(stage, surface);
};

export const emptyPickleball: EmptyCourt = (stage, surface) => {
  net(stage, 3.35, 0.05, 0.9);
  // Order matters: the pale strip around the net covers the surface, and the lines cover both. The
  // nested calls give four boxes, two per end, whose shared edge at x 0 is the centre line.
  return (
    stage.patch(oblong(-3.05, -6.7, 3.05, 6.7), surface) +
    stage.patch(oblong(-3.05, -2.13, 3.05, 2.13), lighter(surface, 0.35)) +
    stage.marking(oblong(-3.05, -6.7, 3.05, 6.7), 0.07) +
    bothEnds((end) => bothEnds((side) => stage.marking(oblong(0, end * 2.13, side * 3.05, end * 6.7), 0.07)))
  );
};

export const pickleball: Court = (stage, surface, look) => {
  player(stage, [1.5, -4.4], look, paddle('#f43f5e'));
  player(stage, [-1.6, 2.8], look + 1, paddle('#facc15'));
  player(stage, [1.5, 4.6], look + 2, paddle('#7c5cfc'));
  ball(stage, [0.3, -1.4], 1.3, 0.06, '#f4f73b');
  return emptyPickleball(stage, surface);
};

/**
 * Post, board and ring are put up separately, each with its own distance. At the end facing the
 * camera the post is thus painted first and the ring last, while at the other the order turns
 * round, and players can come in between.
 */
function basket(stage: Stage, end: number, color: string): void {
  const foot = end * 15.4;
  const glass = end * 12.8;
  const ring = end * 12.43;
  const frame = (half: number, bottom: number, top: number) =>
    stage.rod(
      [
        [-half, bottom, glass],
        [half, bottom, glass],
        [half, top, glass],
        [-half, top, glass],
        [-half, bottom, glass],
      ],
      0.07,
      '#ffffff',
    );
  stage.stand(
    [0, foot],
    stage.rod(
      [
        [0, 0.3, foot],
        [0, 2.9, end * 14.8],
        [0, 3.35, glass],
      ],
      0.24,
      '#334155',
    ),
    stage.box([-0.45, 0, foot - 0.6], [0.45, 1.2, foot + 0.6], color),
  );
  stage.stand(
    [0, glass],
    stage.panel([-0.9, glass], [0.9, glass], 2.9, 3.95, '#5b87b5', 0.7),
    frame(0.9, 2.9, 3.95),
    frame(0.3, 3.05, 3.5),
  );
  // Of the 33 points every third carries a cord, which makes 11. The last point repeats the first,
  // but its index 32 is not a multiple of 3, so no cord is doubled. Cords narrow to half the
  // radius at the bottom.
  const cords = arc(0, 0, 0.25).map(([x, z], i) =>
    i % 3
      ? ''
      : stage.rod(
          [
            [x, 3.05, ring + z],
            [x / 2, 2.58, ring + z / 2],
          ],
          0.025,
          '#ffffff',
        ),
  );
  stage.stand([0, ring], ...cords, stage.rod(lifted(arc(0, ring, 0.26), 3.05), 0.06, '#f4511e'));
}

export const emptyBasketball: EmptyCourt = (stage, surface) => {
  SIDES.forEach((end) => basket(stage, end, surface));
  const half = (end: number) => {
    const key = oblong(-2.45, end * 8.2, 2.45, end * 14);
    // The arc opens towards the middle of the court, since 270 degrees points along negative z. At
    // 192 degrees it begins at x -6.6 and z 11.03, so the straight pieces from z 14 meet it
    // without a kink. A new radius needs new angles.
    const threePoints: Spot[] = [[-6.6, 14], ...arc(0, 12.43, 6.75, 192, 348), [6.6, 14]];
    const lines = [threePoints, arc(0, 8.2, 1.8, 180, 360), arc(0, 12.43, 1.25, 180, 360)];
    // The white tint goes down first, and the key then covers it with plain surface. The key and
    // the half court already contain the end in their z values, so only the other lines are
    // mirrored; mirroring these too would put them back at the positive end.
    return (
      stage.patch(mirrored(threePoints, end), '#ffffff', 0.16) +
      stage.patch(key, surface) +
      [key, oblong(-7.5, 0, 7.5, end * 14), ...lines.map((line) => mirrored(line, end))]
        .map((line) => stage.marking(line, 0.1))
        .join('')
    );
  };
  // A marking one metre wide serves as the border: centred on x 8, it covers 7.5 to 8.5 and so
  // starts at the side line. The centre circle is filled before the halves and outlined after
  // them.
  return (
    stage.marking(oblong(-8, -14.5, 8, 14.5), 1, surface) +
    stage.patch(arc(0, 0, 1.8), surface) +
    bothEnds(half) +
    stage.marking(arc(0, 0, 1.8), 0.1)
  );
};

export const basketball: Court = (stage, surface, look) => {
  const team: Spot[] = [
    [-2, 7.6],
    [1, 11],
    [3.6, 8.6],
    [-4.4, 12],
  ];
  team.forEach((spot, i) => player(stage, spot, look + i));
  ball(stage, [-1.2, 9.6], 3.2, 0.16, '#f0791f');
  return emptyBasketball(stage, surface);
};

function goal(stage: Stage, end: number): void {
  const line = end * 17;
  const back = end * 18.5;
  const bar: [Point, Point] = [
    [-2.5, 2, line],
    [2.5, 2, line],
  ];
  // The net slopes from the bar, 2 m up on the goal line, to the ground 1.5 m behind it. Net and
  // frame share the distance of the goal line and so are sorted as one thing.
  stage.stand(
    [0, line],
    stage.mesh(
      bar,
      [
        [-2.5, 0, back],
        [2.5, 0, back],
      ],
      0.22,
      '#ffffff',
      0.9,
    ),
    stage.rod([[-2.5, 0, line], ...bar, [2.5, 0, line]], 0.15, '#ffffff'),
    stage.rod([bar[0], [-2.5, 0, back], [2.5, 0, back], bar[1]], 0.06, '#ffffff'),
  );
  for (const x of [-10, 10]) {
    stage.stand(
      [x, line],
      stage.post([x, line], 1.5, 0.05, '#ffffff'),
      stage.face(
        [
          [x, 1.5, line],
          [x, 1.1, line],
          [x + 0.5, 1.3, line + 0.3],
        ],
        '#ff5a3c',
      ),
    );
  }
}

export const emptyFootball: EmptyCourt = (stage, surface) => {
  SIDES.forEach((end) => goal(stage, end));
  // The arc at 13 runs from 213 to 327 degrees because there it meets the box line: 13 - 2.8 *
  // 0.545 is about 11.5. The ring of radius 0.08 is smaller than the line is wide and fills into a
  // dot. The half circles of both ends make up the centre circle.
  const half = (end: number) =>
    [
      oblong(-10, 0, 10, 17),
      oblong(-6, 11.5, 6, 17),
      oblong(-3.5, 15, 3.5, 17),
      arc(0, 13, 2.8, 213, 327),
      arc(0, 13, 0.08),
      arc(0, 0, 3, 0, 180),
    ]
      .map((line) => stage.marking(mirrored(line, end), 0.14))
      .join('');
  // Fourteen bands of 2.8 m reach from -19.6 to 19.6, past the goal lines at 17, with the even
  // ones darker.
  const mown = times(14, (i) =>
    stage.patch(oblong(-11.5, i * 2.8 - 19.6, 11.5, i * 2.8 - 16.8), i % 2 ? surface : darker(surface, 0.1)),
  );
  return mown + bothEnds(half);
};

export const football: Court = (stage, surface, look) => {
  const team: Spot[] = [
    [0.3, 16],
    [-3.4, 12],
    [3.8, 12.5],
    [0.6, 8],
    [-5.5, 6],
  ];
  // With an even look the five players get 1, 11, 15, 25 and 29, and with an odd one these plus 1.
  // Only the parity of look counts, so there are two line-ups.
  team.forEach((spot, i) => player(stage, spot, 1 + (look % 2) + (i % 2) * 3 + i * 7));
  ball(stage, [1.4, 8.3], 0, 0.15, '#ffffff');
  return emptyFootball(stage, surface);
};

export const emptyTableTennis: EmptyCourt = (stage, surface) => {
  const top = oblong(-0.76, -1.37, 0.76, 1.37);
  // The whole table is put up as one thing, so the stage cannot sort its parts and the argument
  // order decides: legs, top, lines, net, then bat and ball. Lines lie at 0.76, level with the top
  // of the box, and have to follow it. The closed oblong repeats its first corner, so that leg is
  // drawn twice in the same place.
  stage.stand(
    [0, 0],
    ...oblong(-0.6, -1, 0.6, 1).map((spot) => stage.post(spot, 0.7, 0.07, INK)),
    bothEnds((end) =>
      stage.rod(
        [
          [-0.6, 0.25, end],
          [0.6, 0.25, end],
        ],
        0.04,
        INK,
      ),
    ),
    stage.box([-0.77, 0.69, -1.38], [0.77, 0.76, 1.38], surface),
    stage.marking(top, 0.03, '#ffffff', 0.76),
    stage.marking(
      [
        [0, -1.37],
        [0, 1.37],
      ],
      0.012,
      '#ffffff',
      0.76,
    ),
    stage.mesh(
      [
        [-0.9, 0.92, 0],
        [0.9, 0.92, 0],
      ],
      [
        [-0.9, 0.76, 0],
        [0.9, 0.76, 0],
      ],
      0.03,
      INK,
      0.9,
    ),
    stage.rod(
      [
        [-0.9, 0.92, 0],
        [0.9, 0.92, 0],
      ],
      0.018,
      '#ffffff',
    ),
    bothEnds((side) =>
      stage.rod(
        [
          [side * 0.9, 0.93, 0],
          [side * 0.9, 0.73, 0],
          [side * 0.77, 0.73, 0],
        ],
        0.03,
        INK,
      ),
    ),
    stage.face(lifted(arc(0.35, -0.9, 0.1), 0.77), '#ef4444'),
    stage.rod(
      [
        [0.42, 0.77, -0.98],
        [0.5, 0.77, -1.08],
      ],
      0.035,
      '#e2b27a',
    ),
    stage.face(lifted(arc(0.1, -0.8, 0.03), 0.78), '#ffffff'),
  );
  // Here the surface colours the table, not the ground; the only floor paint is this faint shadow.
  return stage.patch(oblong(-0.85, -1.45, 0.9, 1.4), INK, 0.2);
};

export const tableTennis: Court = (stage, surface, look) => {
  player(stage, [0.3, 2.1], look, paddle('#ef4444'));
  return emptyTableTennis(stage, surface);
};
