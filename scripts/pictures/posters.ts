// Tournament posters: the two that the app shows for a tournament without one, and those of the seeded ones.

import { posterPicture } from '../../backend/core/pictures.ts';
import type { TOURNAMENT } from '../../backend/platform/tournament/cast.ts';
import { BADMINTON, jumpShots, PICKLEBALL, rally, serves, TENNIS } from './action/plays.ts';
import { FOREHAND, OVERHEAD, POSE } from './action/strokes.ts';
import { tennisBall } from './goods.ts';
import { closeUp, confetti, moment, onCourt, person, TROPHY, type Drawing } from './notes.ts';
import { downward, moved, rect, tag, type Picture } from './svg.ts';

const SIZE = { width: 450, height: 600 };

/**
 * Gives a Drawing that still waits for the picture's size, as do the four helpers below. The spot
 * [0.9, -12.4] lies right beside the target [0.9, -12.3], so move the two together.
 */
const serve = (look: number, shirt: string, ponytail = false) =>
  onCourt(
    { venue: ['tennis', look], eye: [4.6, 1, -14.2], target: [0.9, -12.3], horizon: 0.52, span: 500 },
    moment(serves(3, 1, { shirt, ponytail }, [0.9, -12.4]), -0.45),
  );

/**
 * Places one fixed pose instead of picking an instant from a played stroke, so the bat is handed
 * over along with the shirt.
 */
const forehand = (look: number, shirt: string, ponytail = false) =>
  onCourt(
    { venue: ['tennis', look], eye: [2.6, 1.3, -7.4], target: [0.8, -11], horizon: 0.36, span: 420 },
    person(FOREHAND.contact, [0.6, -11], 0, { shirt, ponytail, bat: TENNIS.bat }),
  );

/**
 * Both players get 180 where `forehand` passes 0, because the eye at -7.2 is now on the other side
 * of them. `shirt` colours the waving player; the partner stays in white.
 */
const partners = (look: number, shirt: string) =>
  onCourt(
    { venue: ['tennis', look], eye: [0.4, 1.4, -7.2], target: [0.1, -2], horizon: 0.42, span: 420 },
    person(POSE.waving, [-0.5, -2.4], 180, { shirt, ponytail: true, bat: TENNIS.bat }),
    person(POSE.cheering, [0.7, -2.3], 180, { shirt: '#ffffff', bat: TENNIS.bat }),
  );

/**
 * SVG's y grows downward, so a positive lift raises the cup: 14 becomes `translate(10 -14)`, while
 * -12 lowers it by 12. The confetti stays where it is.
 */
const trophy = (venue: 'tennis' | 'badminton', look: number, lift: number) =>
  closeUp(
    { venue: [venue, look], eye: [0, 1.2, -9], target: [0, 0], horizon: 0.5, span: 480 },
    confetti() + moved(`translate(10 ${-lift}) scale(0.8)`, TROPHY),
  );

/**
 * The posters with words at the foot pass 28 for `y`; the picture without words passes 52, which
 * sets the ball lower.
 */
const ball = (look: number, y: number) =>
  closeUp(
    { venue: ['tennis', look], eye: [-5.3, 0.5, -12], target: [-4.2, 0], horizon: 0.42, span: 480 },
    tennisBall(50, y, 24),
  );

/**
 * The tint has to be a hex colour of six digits, because `titled` appends two more for opacity:
 * '#12348f' becomes '#12348fd9'. A short or named colour would give an invalid one.
 */
type Poster = [name: string, line: string, tint: string, Drawing];

// prettier-ignore
const POSTERS: Record<keyof typeof TOURNAMENT, Poster> = {
  open: ['晨光杯', '业余网球公开赛', '#12348f', serve(0, '#ffd23f', true)],
  rivals: ['夜场擂台', '中关村 · 周末', '#2c1a63', forehand(5, '#ffffff')],
  regulars: ['球友赛', '朝阳公园见', '#14532d', partners(4, '#ff6b57')],
  youth: ['小球王', '青少年积分赛', '#0b5cad', forehand(1, '#ffd23f', true)],
  badminton: ['飞羽杯', '羽毛球挑战赛', '#0b4a3a', onCourt(
    { venue: ['badminton', 0], eye: [3.6, 1.1, -1.6], target: [0.4, -4.4], horizon: 0.56, span: 480 },
    moment(rally(BADMINTON, 3, { shirt: '#ffd23f', stroke: OVERHEAD, spots: [[0.3, -4.7]] }, { shirt: '#ffffff', stroke: OVERHEAD, spots: [[0, 4]] }), -0.04))],
  external: ['城市巡回赛', '北京站', '#0a1440', serve(3, '#22d3ee')],
  offline: ['运河联赛', '三人篮球', '#7a2a0c', onCourt(
    { venue: ['basketball', 1], eye: [-2.6, 1.2, 4], target: [0.6, 10], horizon: 0.54, span: 440 },
    moment(jumpShots(3, 1, { shirt: '#ff6b57' }, [0.2, 8.2]), 0.1))],
  closed: ['匹克球', '新手欢乐赛', '#8a2a55', onCourt(
    { venue: ['pickleball', 0], eye: [2.4, 1.6, -7.4], target: [0.5, -2], horizon: 0.32, span: 420 },
    moment(rally(PICKLEBALL, 3, { shirt: '#ffd23f', ponytail: true, stroke: FOREHAND, spots: [[0.4, -3]] }, { shirt: '#ffffff', stroke: FOREHAND, spots: [[-1.6, 3]] }), 0.05))],
  drawn: ['精英赛', '京城网球', '#23144f', serve(5, '#ffffff')],
  ongoing: ['大师赛', '朝阳公园', '#0f3d22', forehand(4, '#ffffff')],
  finished: ['积分赛', '中关村网球', '#10306e', ball(1, 28)],
  clubCup: ['会员杯', '晨光网球中心', '#5a2410', trophy('tennis', 2, 14)],
  cancelled: ['红土体验赛', '朝阳公园', '#6b2a12', forehand(2, '#ffffff', true)],
  shanghai: ['滨江分级赛', '上海 · 徐汇', '#4a1d4f', partners(2, '#22d3ee')],
};

/** Those of the stores' own one-day cups. */
const CUP_POSTERS: Record<string, Poster> = {
  nightCup: ['夜场单打', '朝阳公园 · 3.0 级', '#1b1f5e', serve(5, '#ff6b57')],
  doublesCup: ['双打交流', '会员专场', '#0b5a58', partners(0, '#ffd23f')],
  noviceCup: ['新手体验', '2.5 级单打', '#7a3b0c', forehand(1, '#22d3ee')],
  monthlyCup: ['月度单打', '每月一场', '#12348f', ball(4, 28)],
};

/**
 * Centres the line on x = 50, with `y` as its baseline. Nothing wraps or shrinks: full-width
 * characters at size 16 take 16 units each, so six fit into 100 and a seventh runs over the edges.
 */
const words = (text: string, y: number, size: number, weight: number) =>
  tag(
    'text',
    {
      x: 50,
      y,
      fill: '#ffffff',
      'font-family': 'Noto Sans CJK SC, sans-serif',
      'font-size': size,
      'font-weight': weight,
      'text-anchor': 'middle',
    },
    text,
  );

/** The words stand at the foot: a list lays its badge over the top. */
function titled([name, line, tint, draw]: Poster): ReturnType<Drawing> {
  // A drawing may leave out its viewBox; its body is then taken to be in pixels of the finished
  // picture.
  const { viewBox = [SIZE.width, SIZE.height], body } = draw(SIZE);
  // The band fades from the transparent tint to the full one, so the drawing shows no hard edge
  // and the white words get a dark ground.
  const foot = [
    rect(0, 80, 100, 54, downward(`${tint}00`, `${tint}d9`, tint)),
    words(name, 113, 16, 900),
    words(line, 123.5, 7.5, 500),
  ];
  // The foot is laid out on a width of 100 and scaled to the drawing's own units. For a viewBox of
  // 450 by 600 the factor is 4.5, so the band runs from 360 to 603, just past the lower edge. It
  // comes after the body because SVG paints later elements on top.
  return { viewBox, body: body + moved(`scale(${viewBox[0] / 100})`, ...foot) };
}

/**
 * Everything is drawn as the module loads. The keys of both tables decide the file names through
 * `posterPicture`, and a cup with the same key as a tournament would replace it in the merged
 * object. No slash is added after `backend`, so the returned path must bring its own.
 */
export const posters: Picture[] = [
  { file: 'assets/images/tournament/tennis.jpg', ...SIZE, ...ball(0, 52)(SIZE) },
  { file: 'assets/images/tournament/general.jpg', ...SIZE, ...trophy('badminton', 2, -12)(SIZE) },
  ...Object.entries({ ...POSTERS, ...CUP_POSTERS }).map(([key, poster]) => ({
    file: `backend${posterPicture(key)}`,
    ...SIZE,
    ...titled(poster),
  })),
];
