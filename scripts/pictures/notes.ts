// The pictures of members' notes: moments on the venues' courts, and gear laid out.

import { NOTE_PICTURE } from '../../backend/core/pictures.ts';
import { athlete, type Outfit, type Pose } from './action/athlete.ts';
import {
  BADMINTON,
  drawBall,
  jumpShots,
  PICKLEBALL,
  rally,
  serves,
  TENNIS,
  type Play,
} from './action/plays.ts';
import { layers, type Setting, type Size } from './action/setting.ts';
import { FOREHAND, OVERHEAD, POSE } from './action/strokes.ts';
import * as goods from './goods.ts';
import {
  across,
  blurred,
  circle,
  darker,
  diagonal,
  ellipse,
  group,
  lighter,
  moved,
  outward,
  rect,
  scatter,
  shape,
  stroke,
  times,
  type Picture,
} from './svg.ts';
import { INK } from './venues/props.ts';
import type { Spot, Stage } from './venues/Stage.ts';

export type Drawing = (size: Size) => Pick<Picture, 'viewBox' | 'body'>;

export const onCourt =
  (setting: Setting, ...cast: ((stage: Stage) => void)[]): Drawing =>
  (size) => {
    const { viewBox, backdrop, front } = layers(setting, size);
    return { viewBox, body: backdrop + front((stage) => cast.forEach((enter) => enter(stage))) };
  };

/** So many seconds from the play's first hit. */
export const moment = (play: Play, offset: number) => (stage: Stage) =>
  play.draw(stage, (play.hits[0] ?? 0) + offset);

export const person =
  (pose: Pose, [x, z]: Spot, facing: number, outfit: Outfit) =>
  (stage: Stage) =>
    athlete(stage, { spot: [x, 0, z], facing }, pose, outfit);

/** In front of a venue that is out of focus. The thing is drawn on a square of 100 at the picture's foot. */
export const closeUp =
  (setting: Setting, thing: string): Drawing =>
  (size) => {
    const { viewBox, backdrop, front } = layers(setting, size);
    const [width, height] = viewBox;
    const side = Math.min(width, height);
    const venue = moved(
      `translate(${-width * 0.03} ${-height * 0.03}) scale(1.06)`,
      blurred(
        4,
        backdrop,
        front(() => {}),
      ),
    );
    return {
      viewBox,
      body: venue + moved(`translate(${(width - side) / 2} ${height - side}) scale(${side / 100})`, thing),
    };
  };

/** Seen from above, on a court's floor that is 100 wide. */
const laidOut =
  (floor: string, ...things: string[]): Drawing =>
  ({ width, height }) => {
    const depth = (100 * height) / width;
    const random = scatter(things.length);
    const body = [
      rect(0, 0, 100, depth, diagonal(lighter(floor, 0.14), floor, darker(floor, 0.14))),
      times(700, (i) => circle(random() * 100, random() * depth, 0.22, i % 2 ? '#ffffff' : INK, 0.12)),
      moved(
        `rotate(${things.length * 9 - 38} 50 50)`,
        stroke(`M-40 ${depth * 0.8}H140M22 ${depth * 0.8}V-40`, '#ffffff', 3.4, 0.85),
      ),
      ...things.map((thing) => group({ style: 'filter:drop-shadow(0.9px 1.4px 0.9px #0a102466)' }, thing)),
    ];
    return { viewBox: [100, depth], body: body.join('') };
  };

/** Puts the middle of a drawing on a square of 100 at this place. */
const put = (x: number, y: number, scale: number, degrees: number, drawing: string) =>
  moved(`translate(${x} ${y}) rotate(${degrees}) scale(${scale}) translate(-50 -50)`, drawing);

const metal = (color: string) => across(darker(color, 0.2), lighter(color, 0.6), color, darker(color, 0.3));
const GOLD = '#f5b82e';
const SILVER = '#b9c4d2';
const BRONZE = '#cf8249';

const star = (x: number, y: number, radius: number, color: string) =>
  shape(
    `M${Array.from({ length: 10 }, (_, i) => {
      const reach = i % 2 ? radius * 0.45 : radius;
      const angle = (i * Math.PI) / 5;
      return [x + reach * Math.sin(angle), y - reach * Math.cos(angle)];
    }).join('L')}Z`,
    color,
  );

export const TROPHY =
  blurred(1.5, ellipse(52, 91, 26, 3.5, INK, 0.45)) +
  stroke('M30 16H17Q15 40 36 44M70 16H83Q85 40 64 44', darker(GOLD, 0.12), 3.6) +
  shape('M46 52H54Q53 66 62 72H38Q47 66 46 52Z', metal(GOLD)) +
  shape('M27 8H73Q74 50 50 56Q26 50 27 8Z', metal(GOLD)) +
  ellipse(50, 8, 23, 3, darker(GOLD, 0.3)) +
  star(50, 29, 10, '#fff6d2') +
  rect(34, 71, 32, 6, '#39435c', 1) +
  rect(30, 76, 40, 15, INK, 1.5) +
  rect(39, 80, 22, 7, metal(GOLD), 0.8);

export function confetti(): string {
  const random = scatter(5);
  const colors = [GOLD, '#ff6b57', '#ffffff', '#22d3ee', '#f472b6'];
  return times(60, (i) =>
    moved(
      `translate(${random() * 100} ${random() * 100 - 33}) rotate(${random() * 180})`,
      rect(0, 0, 2.4, 1.1, colors[i % colors.length] ?? GOLD),
    ),
  );
}

const medal = (color: string, ribbon: string) =>
  stroke('M22-70L48 40', darker(ribbon, 0.2), 11) +
  stroke('M78-70L52 40', ribbon, 11) +
  stroke('M78-70L52 40', '#ffffff', 3) +
  circle(50, 62, 23, metal(color)) +
  circle(50, 62, 18, darker(color, 0.12)) +
  star(50, 63, 13, lighter(color, 0.6));

const SHUTTLECOCK =
  times(7, (i) =>
    moved(
      `rotate(${(i - 3) * 8} 50 96)`,
      shape('M50 52Q42 30 45 15Q50 6 55 15Q58 30 50 52Z', i % 2 ? '#e4e9f1' : '#ffffff'),
      stroke('M50 72V14', '#f8fafc', 1.2),
    ),
  ) +
  stroke('M33 55Q50 50 67 55M37 63Q50 59 63 63', '#cbd5e1', 1.2) +
  shape('M39 71H61V79a11 11 0 0 1-22 0Z', across('#ffffff', '#dfe3ea')) +
  rect(39, 70, 22, 4.5, '#14532d');

const LOW_SUN = circle(50, 60, 60, outward('#fff3c455', '#fff3c400'));
const TABLE_BAT = {
  reach: 0.14,
  head: [0.085, 0.08],
  color: '#ef4444',
  strung: false,
} satisfies Outfit['bat'];
const racket = TENNIS.bat;

// prettier-ignore
const DRAWINGS: Record<keyof typeof NOTE_PICTURE, Drawing> = {
  serveAtDusk: onCourt(
    { venue: ['tennis', 2], eye: [4.6, 1, -14.2], target: [0.9, -12.3], horizon: 0.66, span: 480 },
    moment(serves(3, 1, { shirt: '#ffffff' }, [0.9, -12.4]), -0.45)),
  forehandOnClay: onCourt(
    { venue: ['tennis', 2], eye: [2.6, 1.3, -7.4], target: [0.9, -11], horizon: 0.42, span: 460 },
    person(FOREHAND.contact, [0.6, -11], 0, { shirt: '#22d3ee', ponytail: true, bat: racket }),
    (stage) => drawBall(stage, TENNIS.ball, [1.55, 1.1, -10.1], [1.62, 1.04, -10.45])),
  nightRally: onCourt(
    { venue: ['tennis', 3], eye: [1.6, 2, -16.4], target: [0, 0], horizon: 0.5, span: 460 },
    moment(rally(TENNIS, 3, { shirt: '#ff6b57', stroke: FOREHAND, spots: [[0.7, -11.4]] }, { shirt: '#ffffff', stroke: FOREHAND, spots: [[2.6, 11]] }), 0.05)),
  emptyCourtAtDusk: onCourt({ venue: ['tennis', 2], eye: [-8, 2.2, -13], target: [1, 0], horizon: 0.52, span: 760 }),
  doublesPartners: onCourt(
    { venue: ['tennis', 0], eye: [0.4, 1.4, -7.2], target: [0, -2], horizon: 0.48, span: 640 },
    person(POSE.waving, [-0.55, -2.4], 180, { shirt: '#ffd23f', ponytail: true, bat: racket }),
    person(POSE.cheering, [0.75, -2.3], 180, { shirt: '#ffffff', bat: racket })),
  tennisLesson: onCourt(
    { venue: ['tennis', 1], eye: [5.4, 1.6, -5.4], target: [0, -9.4], horizon: 0.42, span: 620 },
    moment(rally(TENNIS, 3, { shirt: '#f472b6', ponytail: true, stroke: FOREHAND, spots: [[0.8, -9.8]] }, { shirt: '#ffffff', stroke: FOREHAND, spots: [[0, 9]] }), -0.4),
    person(POSE.standing, [-0.9, -8.6], 110, { shirt: '#ffffff', bat: racket }),
    (stage) => [[2, -8.6], [1.2, -7.6], [2.5, -9.9]].forEach(([x = 0, z = 0]) => drawBall(stage, TENNIS.ball, [x, 0.05, z]))),
  newRacket: laidOut('#2f6fd0', put(50, 66, 1.2, -14, goods.racket('#f0524a')), goods.tennisBall(20, 22, 8.4)),
  tennisKit: laidOut('#c9683d', put(30, 34, 0.6, -8, goods.backpack('#2a3a5e')), put(66, 50, 0.8, -20, goods.racket('#17b387')), put(27, 76, 0.42, 10, goods.cap('#2f6dff'))),
  ballOnTheLine: closeUp(
    { venue: ['tennis', 0], eye: [-5.3, 0.5, -12], target: [-4.2, 0], horizon: 0.42, span: 700 },
    LOW_SUN + blurred(1.2, ellipse(46, 89, 22, 4, INK, 0.45)) + goods.tennisBall(40, 69, 21)),
  jumpSmash: onCourt(
    { venue: ['badminton', 1], eye: [3.6, 1.1, -1.6], target: [0.4, -4.4], horizon: 0.62, span: 440 },
    moment(rally(BADMINTON, 3, { shirt: '#ff6b57', stroke: OVERHEAD, spots: [[0.3, -4.7]] }, { shirt: '#ffffff', stroke: OVERHEAD, spots: [[0, 4]] }), -0.04)),
  badmintonTeam: onCourt(
    { venue: ['badminton', 2], eye: [0, 1.5, -7.6], target: [0, 0], horizon: 0.48, span: 700 },
    ...[POSE.standing, POSE.waving, POSE.cheering, POSE.standing].map((pose, i) =>
      person(pose, [i * 1.15 - 1.65, -2], 180, { shirt: i % 2 ? '#ffffff' : '#ff6b57', ponytail: i % 3 === 1, bat: BADMINTON.bat }))),
  shuttlecocks: laidOut('#1f9e6e', put(32, 36, 0.55, -35, SHUTTLECOCK), put(70, 42, 0.55, 40, SHUTTLECOCK), put(48, 73, 0.55, 105, SHUTTLECOCK)),
  jumpShot: onCourt(
    { venue: ['basketball', 3], eye: [-2.6, 1.2, 4], target: [0.6, 10], horizon: 0.64, span: 440 },
    moment(jumpShots(3, 1, { shirt: '#ffffff' }, [0.2, 8.2]), 0.1)),
  basketballKit: laidOut('#dba561', put(66, 35, 0.62, 0, goods.basketball('#f5862a')), put(38, 68, 0.66, -10, goods.shoes('#8265f7')), put(22, 27, 0.4, -14, goods.drink('#1fa8ee'))),
  freeKick: onCourt(
    { venue: ['football', 1], eye: [-2.4, 1.4, 3.4], target: [-0.2, 13], horizon: 0.44, span: 640 },
    person(POSE.kicking, [-2.2, 8], 25, { shirt: '#ff6b57' }),
    person(POSE.ready, [1.4, 12.4], 205, { shirt: '#ffffff' }),
    person(POSE.diving, [0.4, 16.4], 180, { shirt: '#ffd23f' }),
    (stage) => drawBall(stage, { radius: 0.12, color: '#ffffff' }, [-1.6, 0.12, 8.45])),
  tableTennisMatch: onCourt(
    { venue: ['table-tennis', 0], eye: [0.9, 1.5, -2.9], target: [0, 1.4], horizon: 0.36, span: 440 },
    person(FOREHAND.contact, [0.2, 2.1], 180, { shirt: '#ffd23f', bat: TABLE_BAT }),
    (stage) => drawBall(stage, { radius: 0.025, color: '#ffffff' }, [-0.25, 1.08, -0.1], [-0.35, 1.06, 0.3])),
  morningPool: onCourt({ venue: ['swimming', 1], eye: [1, 3.4, -14], target: [0, 0], horizon: 0.36, span: 480 }),
  swimKit: laidOut('#17bfdc', put(46, 38, 0.85, -12, goods.goggles('#f57ba3')), put(72, 72, 0.46, 14, goods.drink('#f5862a'))),
  gymAtNight: onCourt({ venue: ['fitness', 1], eye: [-2.6, 1.6, -5.4], target: [0, 0.6], horizon: 0.44, span: 480 }),
  pickleballDink: onCourt(
    { venue: ['pickleball', 3], eye: [2.4, 1.6, -7.4], target: [0.5, -2], horizon: 0.46, span: 420 },
    moment(rally(PICKLEBALL, 3, { shirt: '#f472b6', ponytail: true, stroke: FOREHAND, spots: [[0.4, -3]] }, { shirt: '#ffffff', stroke: FOREHAND, spots: [[-1.6, 3]] }), 0.05)),
  pickleballKit: laidOut('#ee8f63', put(34, 37, 0.66, -8, goods.paddle('#8265f7')), put(68, 38, 0.66, 40, goods.paddle('#17b387'))),
  trophy: closeUp({ venue: ['tennis', 5], eye: [0, 1.2, -14], target: [0, 0], horizon: 0.55, span: 480 }, confetti() + LOW_SUN + TROPHY),
  medals: laidOut('#27364f', put(21, 48, 0.62, 8, medal(SILVER, '#2f6dff')), put(79, 50, 0.62, -8, medal(BRONZE, '#17b387')), put(50, 56, 0.78, 0, medal(GOLD, '#f0524a'))),
  newShoes: closeUp(
    { venue: ['pickleball', 5], eye: [2, 0.7, -7], target: [0, 0], horizon: 0.36, span: 520 },
    blurred(1.5, ellipse(50, 90, 42, 4, INK, 0.4)) + moved('translate(0 7)', goods.shoes('#f5862a'))),
};

export const notePictures = Object.entries(DRAWINGS).map(([name, draw]): Picture => {
  const { url, width, height } = NOTE_PICTURE[name as keyof typeof NOTE_PICTURE];
  return { file: `backend${url}`, width, height, ...draw({ width, height }) };
});
