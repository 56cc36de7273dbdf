// Where to put the phone to film a move: the player, the tripod, and on its screen what it sees.

import { athlete, placed, type Bat, type Pose, type Stance } from './action/athlete.ts';
import { plus, turned } from './action/motion.ts';
import { FOREHAND, OVERHEAD, pose, POSE } from './action/strokes.ts';
import { circle, moved, rect, scatter, tag, times, type Picture } from './svg.ts';
import { emptyBadminton, emptyTableTennis, emptyTennis } from './venues/courts.ts';
import { ball, INK } from './venues/props.ts';
import { arc, between, oblong, SIDES, Stage, type Point, type Spot } from './venues/Stage.ts';
import { hall, park } from './venues/surroundings.ts';

const FRAME: [number, number] = [540, 360];
const DISTANCE = 3.5;
const LENS_HEIGHT = 1.15;
const YELLOW = '#ffe14d';

/**
 * Returns what lies on the floor as markup; what stands upright is handed to the stage instead,
 * which paints it later.
 */
type Drawing = (stage: Stage) => string;

interface Ground {
  place: typeof hall;
  floor: string;
  accent: string;
  lay: Drawing;
  bat?: Bat;
}

const strung = (reach: number, head: Bat['head']): Bat => ({ reach, head, color: '#ef4444', strung: true });

const lanes: Drawing = (stage) =>
  stage.patch(oblong(-4.3, -30, 4.3, 30), '#cf5f45') +
  times(8, (i) =>
    stage.marking(
      [
        [i * 1.22 - 4.27, -30],
        [i * 1.22 - 4.27, 30],
      ],
      0.05,
    ),
  );

// prettier-ignore
const GROUNDS = {
  tennis: { place: park, floor: '#4f9f6c', accent: '#2f6fd0', lay: (stage) => emptyTennis(stage, '#2f6fd0'), bat: strung(0.45, [0.17, 0.13]) },
  badminton: { place: hall, floor: '#e3b578', accent: '#1f9e6e', lay: (stage) => emptyBadminton(stage, '#1f9e6e'), bat: strung(0.48, [0.14, 0.11]) },
  table: { place: hall, floor: '#c9554d', accent: '#1f5fd0', lay: (stage) => emptyTableTennis(stage, '#1f5fd0'), bat: { reach: 0.14, head: [0.1, 0.09], color: '#ef4444', strung: false } },
  track: { place: park, floor: '#58a844', accent: '#2f6fd0', lay: lanes },
  field: { place: park, floor: '#58a844', accent: '#2f6fd0', lay: () => '' },
  gym: { place: hall, floor: '#d9b98c', accent: '#2f72f5', lay: () => '' },
} satisfies Record<string, Ground>;

// Each row: turn; pelvis and neck; feet; hands; aim.
// prettier-ignore
const MOVES = {
  forehand: pose(55, [[0.06, 0.78, 0], [0.13, 1.31, 0.07]], [[-0.18, 0, 0.46], [0.36, 0, -0.36]], [[0.2, 1.25, 0.7], [0.5, 1, -0.45]], [0.2, 0.4, -0.9]),
  backhand: pose(-60, [[0, 0.8, 0], [-0.1, 1.33, 0.08]], [[-0.3, 0, -0.36], [0.05, 0, 0.48]], [[-0.5, 1.04, -0.26], [-0.46, 1, -0.18]], [-0.2, 0.45, -0.9]),
  volley:   pose(30, [[0, 0.8, 0.1], [0.05, 1.32, 0.28]], [[-0.1, 0, 0.6], [0.3, 0, -0.4]], [[-0.35, 1.15, 0.4], [0.4, 1.25, 0.65]], [0.2, 0.85, 0.45]),
  loading:  pose(80, [[0.04, 0.82, 0.04], [-0.02, 1.35, -0.1]], [[-0.1, 0, 0.35], [0.12, 0, -0.3]], [[0.14, 1.88, 0.25], [0.1, 1.55, -0.55]], [0.1, 1, 0.15]),
  lift:     pose(-15, [[0, 0.62, 0.1], [0.04, 1.12, 0.32]], [[-0.15, 0, -0.55], [0.18, 0, 0.65]], [[-0.35, 1.05, -0.2], [0.25, 0.75, 0.8]], [0.1, -0.25, 1]),
  netShot:  pose(-15, [[0, 0.68, 0.1], [0.04, 1.21, 0.24]], [[-0.15, 0, -0.5], [0.18, 0, 0.62]], [[-0.35, 1.15, -0.3], [0.22, 1.25, 0.8]], [0.1, 0.25, 1]),
  lowServe: pose(-15, [[0, 0.94, 0], [0, 1.48, 0.08]], [[-0.14, 0, -0.22], [0.12, 0, 0.25]], [[-0.05, 1.1, 0.55], [0.25, 1.22, 0.35]], [-0.5, -0.6, 0.4]),
  drive:    pose(30, [[0, 0.8, -0.1], [0.06, 1.3, 0.14]], [[-0.38, 0, 0.1], [0.38, 0, -0.15]], [[-0.1, 1.1, 0.45], [0.55, 1.08, 0.25]], [0.7, 0.6, 0.3]),
  block:    pose(-10, [[0, 0.8, -0.1], [0, 1.3, 0.14]], [[-0.38, 0, 0], [0.38, 0, 0]], [[-0.4, 1.1, 0.25], [0, 1.08, 0.55]], [-0.7, 0.6, 0.3]),
  crouch:   pose(0, [[0, 0.66, -0.22], [0, 1, 0.22]], [[-0.14, 0, 0], [0.14, 0, 0]], [[-0.26, 1.05, -0.38], [0.26, 1.05, -0.38]], [0, 1, 0]),
  flight:   pose(0, [[0, 1.4, 0], [0, 1.95, 0.05]], [[-0.12, 0.7, -0.55], [0.12, 0.95, 0.55]], [[-0.25, 2.3, 0.4], [0.3, 1.6, -0.45]], [0, 1, 0]),
  takeOff:  pose(0, [[0, 1.12, 0], [0, 1.66, -0.08]], [[-0.1, 0.15, -0.1], [0.12, 0.72, 0.3]], [[-0.25, 2.15, 0.15], [0.25, 2.1, 0.25]], [0, 1, 0]),
  put:      pose(30, [[0, 0.88, 0], [0, 1.42, 0.12]], [[-0.12, 0, 0.45], [0.16, 0, -0.48]], [[-0.35, 1.2, 0], [0.2, 1.75, 0.55]], [0, 1, 0]),
  pullUp:   pose(0, [[0, 1.4, 0], [0, 1.95, -0.06]], [[-0.09, 0.52, -0.2], [0.09, 0.52, -0.2]], [[-0.4, 2.25, 0.05], [0.4, 2.25, 0.05]], [0, 1, 0]),
  sitUp:    { ...pose(0, [[0, 0.17, 0], [0, 0.62, -0.3]], [[-0.12, 0.03, 0.56], [0.12, 0.03, 0.56]], [[-0.13, 0.8, -0.42], [0.13, 0.8, -0.42]], [0, 1, 0]), chest: [0, 0.7, 0.7] },
  skip:     pose(0, [[0, 1.1, 0], [0, 1.65, 0]], [[-0.08, 0.2, -0.05], [0.08, 0.2, -0.05]], [[-0.48, 1.15, 0.1], [0.48, 1.15, 0.1]], [0, 1, 0]),
  sprint:   pose(0, [[0, 0.92, 0], [0, 1.36, 0.34]], [[-0.1, 0.12, -0.68], [0.1, 0.35, 0.35]], [[-0.2, 1.35, 0.72], [0.24, 1.05, -0.2]], [0, 1, 0]),
  run:      pose(0, [[0, 0.94, 0], [0, 1.48, 0.1]], [[-0.1, 0.3, -0.52], [0.1, 0.02, 0.3]], [[-0.18, 1.25, 0.42], [0.24, 1.02, -0.1]], [0, 1, 0]),
} satisfies Record<string, Pose>;

const MAT = '#2f72f5';

/** Something that stands among the players, and adds nothing to the floor. */
const upright =
  (spot: Spot, draw: Drawing): Drawing =>
  (stage) => {
    // Without this, the thing would be painted with the floor and could not take its place among
    // what `paintStanding` draws.
    stage.stand(spot, draw(stage));
    return '';
  };

/**
 * The posts rise 0.1 above the bar. It returns its markup like a floor drawing, so it is used
 * inside `upright`.
 */
const crossbar =
  (half: number, height: number, z: number, color: string): Drawing =>
  (stage) =>
    SIDES.map((side) => stage.post([side * half, z], height + 0.1, 0.07, '#475569')).join('') +
    stage.rod(
      [
        [-half, height, z],
        [half, height, z],
      ],
      0.045,
      color,
    );

/**
 * The mat begins half a unit behind the player, and its lines run ahead every half unit, from 0.25
 * to 2.75.
 */
const jumpMat: Drawing = (stage) =>
  stage.patch(oblong(-0.55, -0.5, 0.55, 3), MAT) +
  times(6, (i) =>
    stage.marking(
      [
        [-0.5, 0.25 + i / 2],
        [0.5, 0.25 + i / 2],
      ],
      0.04,
    ),
  );

/**
 * Later patches cover earlier ones: the white oblong is 0.1 larger than the sand on every side,
 * which leaves a border.
 */
const sandPit: Drawing = (stage) =>
  stage.patch(oblong(-0.7, -30, 0.7, 0), '#cf5f45') +
  stage.patch(oblong(-0.7, -1.1, 0.7, -0.85), '#ffffff') +
  stage.patch(oblong(-1.5, -0.1, 1.5, 7.1), '#ffffff') +
  stage.patch(oblong(-1.4, 0, 1.4, 7), '#efd9a4');

/**
 * The mat's markup comes first, so that the bar, which hangs nearer to the jumper at z = 0.85, is
 * painted over it.
 */
const highJump = upright(
  [-2, 2],
  (stage) => stage.box([-1.9, 0, 1], [1.7, 0.5, 3.4], MAT) + crossbar(1.8, 1.45, 0.85, '#ef4444')(stage),
);

/**
 * The ball adds itself to the stage, so its result is not part of the floor. It sits just beyond
 * the right hand of `MOVES.put`, at [0.2, 1.75, 0.55], and has to be moved along with that pose.
 * The sector lines start on the ring, as the point [0.32, 1.02] is about 1.07 from the centre.
 */
const shotCircle: Drawing = (stage) => {
  ball(stage, [0.2, 0.68], 1.8, 0.08, '#475569');
  const sector = SIDES.map((side) =>
    stage.marking(
      [
        [side * 0.32, 1.02],
        [side * 6, 19],
      ],
      0.06,
    ),
  );
  return stage.patch(arc(0, 0, 1.07), '#c5cbd6') + stage.marking(arc(0, 0, 1.07), 0.07) + sector.join('');
};

/**
 * A half circle stretched into a loop. Where `y` is 0 the rope is at height 1.15, level with the
 * hands of `MOVES.skip`; where `y` is 1 it is 2.35 high and a little behind the head.
 */
const rope = upright([0, -0.1], (stage) =>
  stage.rod(
    arc(0, 0, 1, 0, 180).map(([x, y]): Point => [x * 0.5 * (1 + y / 3), 1.15 + y * 1.2, 0.1 - y * 0.3]),
    0.025,
    '#ef4444',
  ),
);

/**
 * As wide as the track's outer lines, and just behind the sprinter's rear foot, which is at -0.68.
 */
const startLine: Drawing = (stage) =>
  stage.marking(
    [
      [-4.27, -0.9],
      [4.27, -0.9],
    ],
    0.1,
  );

/** `bearing` is where the phone stands, in degrees to the right of the way that the player faces. */
type Guide = [ground: Ground, spot: Spot, move: Pose, bearing: number, gear?: Drawing];

const { tennis, badminton, table, track, field, gym } = GROUNDS;

// prettier-ignore
const GUIDES: Record<string, Guide> = {
  'camera-front': [gym, [0, 0], POSE.standing, 0],
  'camera-side': [gym, [0, 0], MOVES.run, 90],
  'camera-back': [gym, [0, 0], POSE.standing, 180],
  'tennis-forehand': [tennis, [1, -11.4], MOVES.forehand, 90],
  'tennis-backhand': [tennis, [-1, -11.4], MOVES.backhand, -90],
  'tennis-serve': [tennis, [1, -12.3], MOVES.loading, 110],
  'tennis-volley': [tennis, [-1.5, -2.6], MOVES.volley, 100],
  'tennis-smash': [tennis, [-1, -5], OVERHEAD.contact, 100],
  'tennis-general': [tennis, [0, -11.4], FOREHAND.contact, 180],
  'badminton-rear': [badminton, [0, -4.8], OVERHEAD.contact, 180],
  'badminton-lift': [badminton, [1, -2.2], MOVES.lift, 100],
  'badminton-net': [badminton, [1, -1.7], MOVES.netShot, 100],
  'badminton-serve': [badminton, [0.5, -2.4], MOVES.lowServe, 100],
  'tt-forehand': [table, [0, -2], MOVES.drive, 80],
  'tt-backhand': [table, [0, -2], MOVES.block, -80],
  'standing-jump': [gym, [0, 0], MOVES.crouch, 90, jumpMat],
  'long-jump': [field, [0, 0], MOVES.flight, 90, sandPit],
  'high-jump': [field, [0, 0], MOVES.takeOff, 120, highJump],
  'shot-put': [field, [0, 0], MOVES.put, 90, shotCircle],
  'pull-up': [field, [0, 0], MOVES.pullUp, 0, upright([0, -0.1], crossbar(0.8, 2.25, 0.05, '#cbd5e1'))],
  'sit-up': [gym, [0, 0], MOVES.sitUp, 90, (stage) => stage.box([-0.45, 0, -1], [0.45, 0.05, 1], MAT)],
  'rope-skipping': [gym, [0, 0], MOVES.skip, 0, rope],
  sprint: [track, [2.44, 0], MOVES.sprint, 90, startLine],
  'endurance-run': [track, [2.44, 0], MOVES.run, 90],
};

/**
 * The spot on the floor below a point.
 */
const under = ([x, , z]: Point): Spot => [x, z];

/** The scene as one stage sees it; `extra` adds to its floor and to what stands on it. */
function scene(stage: Stage, [ground, spot, move, , gear]: Guide, extra?: Drawing): string {
  const { place, floor, accent, lay, bat } = ground;
  const reach: Spot = place === hall ? [13, 14] : [20, 24];
  // The order is the order of painting: surroundings, court, gear, then the extra. Absent gear or
  // extra leaves undefined, which `join` turns into nothing.
  const below = [
    place({ stage, reach, height: place === hall ? 6 : 8, floor, accent, hour: 'day', random: scatter(7) }),
    lay(stage),
    gear?.(stage),
    extra?.(stage),
  ];
  // The player faces along z in every guide, so only the bearing decides from which side the phone
  // looks.
  athlete(stage, { spot: [spot[0], 0, spot[1]], facing: 0 }, move, { shirt: '#ffd23f', bat });
  // Standing things are painted over the whole floor, and only after everything has been added to
  // the stage. A stage keeps what it was given, so each view needs a new one.
  return below.join('') + stage.paintStanding();
}

/** Larger than life, so that its screen can be read. */
function phone(screen: string, [width, height]: [number, number]): string {
  // The nested picture has its own view box, which shrinks the 740 by 420 screen to 74 by 42 and
  // cuts off what reaches beyond it. With the scale below, the screen is 0.74 wide in the scene.
  const view = tag(
    'svg',
    { x: -37, y: -21, width: 74, height: 42, viewBox: `0 0 ${width} ${height}` },
    screen,
  );
  // The case runs from -41 to 49, which leaves room on the right of the screen for the record
  // button at 43.
  return moved(
    'scale(.01)',
    rect(-41, -24, 90, 48, INK, 6),
    view,
    circle(43, 0, 4, '#ffffff'),
    circle(43, 0, 3, '#ef4444'),
  );
}

function draw(guide: Guide): string {
  const [ground, [x, z], , bearing] = guide;
  // Points are given as seen from the tripod, which faces the player.
  const tripod: Stance = { spot: plus([x, 0, z], turned([0, 0, DISTANCE], bearing)), facing: bearing + 180 };
  // With a bearing of 90 and the player at the origin, the tripod stands at [3.5, 0, 0] and faces
  // 270, so 3.5 ahead of it is the player again.
  const at = (right: number, up: number, ahead: number) => placed([right, up, ahead], tripod);
  const lens = at(0, LENS_HEIGHT, 0);

  // The same shape as the phone's 74 by 42 screen, so that the picture fills it without bars.
  const screenSize: [number, number] = [740, 420];
  // The phone's own view is drawn first, on a stage of its own, and becomes a picture inside the
  // second scene. Its eye is one unit behind the lens, 4.5 from the player, and has neither tripod
  // nor cone in it.
  const seen = scene(new Stage(at(0, LENS_HEIGHT, -1), 230, [x, z], screenSize), guide);

  // On a court the onlooker looks towards the net; elsewhere at the player's face.
  const side = (bearing < 0 ? -1 : 1) * (ground === tennis || ground === badminton ? -1 : 1);
  // The onlooker stands behind the tripod and to one side, so that phone and player are both in
  // view. `side` is 1, the tripod's right, in the gym at 90; on the tennis court it is -1 at 90
  // and 1 at -90.
  const onlooker = new Stage(at(side * 2.9, 1.7, -3.6), 108, under(at(0, 0, 1.3)), FRAME);
  return scene(onlooker, guide, (stage) => {
    // The legs meet at 60% of the lens height, 0.69 above the floor, and a single rod carries on
    // up to the phone.
    const hub = between(tripod.spot, lens, 0.6);
    const legs = [0, 120, 240].map((angle) =>
      stage.rod([hub, plus(tripod.spot, turned([0, 0, 0.3], angle))], 0.03, INK),
    );
    // Tripod and phone stand as one thing at one spot, with the phone last so that it covers the
    // rod's end.
    stage.stand(
      under(lens),
      ...legs,
      stage.rod([hub, lens], 0.04, INK),
      stage.sprite(lens, phone(seen, screenSize)),
    );

    // What the phone takes in, as a triangle on the floor: its tip is at the tripod, and its base
    // is 3 wide and 0.4 beyond the player.
    const cone = [at(-1.5, 0, DISTANCE + 0.4), tripod.spot, at(1.5, 0, DISTANCE + 0.4)].map(under);
    // Seven dashes of 0.2 with gaps as long, from 0.3 to 2.9 ahead of the tripod, so they end
    // short of the player at 3.5.
    const dashes = times(7, (i) =>
      stage.marking([under(at(0, 0, 0.3 + i * 0.4)), under(at(0, 0, 0.5 + i * 0.4))], 0.05),
    );
    // Returned as floor, so the cone lies over the court's lines but under the player and the
    // tripod.
    return stage.patch(cone, YELLOW, 0.3) + stage.marking(cone, 0.03, YELLOW) + dashes;
  });
}

/**
 * 810 by 540 has the 3 to 2 shape of `FRAME`, so one unit of the drawing becomes 1.5 pixels each
 * way.
 */
export const cameraGuides = Object.entries(GUIDES).map(([name, guide]): Picture => ({
  file: `assets/camera/${name}.jpeg`,
  width: 810,
  height: 540,
  viewBox: FRAME,
  body: draw(guide),
}));
