/*
 * Defines which sports can be analysed, what their motions are judged by and how they should be
 * filmed. Sports of one kind share a method, and the grouped rows are flattened into one list in
 * which each sport carries its method's fields directly. Routes look a sport up by key in that
 * list, check the shot against its shots and the clip against its limit. Camera advice is worked
 * out from sport and shot together, because the best angle can differ within a sport.
 */
import { CLIP } from '../../core/pictures.ts';
import type { AspectKey } from './aspects.ts';

/** How one family of motions is judged and filmed. */
interface Method {
  /**
   * Each method below names six, and a poster draws one row per mark.
   */
  aspects: AspectKey[];
  /** Of its five key frames; the third is the decisive one. */
  phases?: string[];
  /** Which joint suffers when the motion is poor. */
  strained: string;
  /**
   * Limits the part that is analysed, not the uploaded video, which has MAX_SOURCE_SEC.
   */
  maxClipSec: number;
}

// prettier-ignore
const METHOD = {
  racket: { aspects: ['ready', 'footwork', 'backswing', 'contact', 'chain', 'follow'], phases: ['准备', '引拍', '击球', '随挥', '还原'], strained: '肩肘', maxClipSec: 60 },
  shooting: { aspects: ['load', 'chain', 'release', 'wrist', 'balance', 'rhythm'], phases: ['准备', '举球', '出手', '跟随', '落地'], strained: '膝踝', maxClipSec: 60 },
  jump: { aspects: ['load', 'arms', 'takeoff', 'core', 'landing', 'rhythm'], strained: '膝踝', maxClipSec: 20 },
  throw: { aspects: ['load', 'core', 'chain', 'release', 'balance', 'rhythm'], strained: '肩腰', maxClipSec: 20 },
  run: { aspects: ['posture', 'arms', 'stride', 'landing', 'core', 'rhythm'], strained: '膝踝', maxClipSec: 30 },
  skip: { aspects: ['posture', 'rhythm', 'takeoff', 'landing', 'core', 'symmetry'], strained: '膝踝', maxClipSec: 60 },
  body: { aspects: ['posture', 'range', 'core', 'balance', 'symmetry', 'rhythm'], strained: '腰背', maxClipSec: 60 },
  cue: { aspects: ['posture', 'bridge', 'aim', 'stroke', 'balance', 'rhythm'], strained: '颈肩', maxClipSec: 30 },
} satisfies Record<string, Method>;

/**
 * Analyses hold the sport object itself, and shotsToWire tells sports apart by identity, so use
 * the objects in SPORTS and do not copy them.
 */
export interface Sport extends Method {
  key: string;
  label: string;
  group: string;
  /** Labels by key. */
  shots: Record<string, string>;
}

/**
 * The key has to be unique across all groups, since lookups take the first match. Shot keys may
 * repeat between sports, as serve does.
 */
type Row = [key: string, label: string, method: Method, shots: Record<string, string>];

// prettier-ignore
const GROUPS: Record<string, Row[]> = {
  球类: [
    ['tennis', '网球', METHOD.racket, { forehand: '正手', backhand: '反手', serve: '发球', volley: '截击', smash: '高压球' }],
    ['badminton', '羽毛球', METHOD.racket, { clear: '高远球', smash: '杀球', drop: '吊球', lift: '挑球', net: '网前球', serve: '发球' }],
    ['table_tennis', '乒乓球', METHOD.racket, { forehand: '正手攻球', backhand: '反手拨球', loop: '弧圈球', push: '搓球', serve: '发球' }],
    ['pickleball', '匹克球', METHOD.racket, { dink: '网前小球', drive: '抽球', serve: '发球' }],
    ['basketball', '篮球', METHOD.shooting, { shot: '投篮', free_throw: '罚球' }],
  ],
  中考体育: [
    ['standing_jump', '立定跳远', METHOD.jump, { jump: '完整一跳' }],
    ['long_jump', '跳远', METHOD.jump, { jump: '完整一跳' }],
    ['high_jump', '跳高', METHOD.jump, { jump: '完整一跳' }],
    ['shot_put', '实心球', METHOD.throw, { throw: '投掷' }],
    ['pull_up', '引体向上', METHOD.body, { pullup: '正握引体' }],
    ['sit_up', '仰卧起坐', METHOD.body, { situp: '连续起坐' }],
    ['rope_skipping', '跳绳', METHOD.skip, { single: '单摇', double: '双摇' }],
    ['sprint', '短跑', METHOD.run, { start: '起跑', run: '途中跑', finish: '冲刺' }],
    ['endurance_run', '中长跑', METHOD.run, { run: '途中跑' }],
  ],
  体育舞蹈: [
    ['latin', '拉丁舞', METHOD.body, { rumba: '伦巴', chacha: '恰恰' }],
    ['ballroom', '摩登舞', METHOD.body, { waltz: '华尔兹', tango: '探戈' }],
  ],
  台球: [
    ['pool', '中式八球', METHOD.cue, { pot: '进攻', break: '开球' }],
    ['snooker', '斯诺克', METHOD.cue, { pot: '长台', safety: '防守' }],
  ],
  健身: [['fitness', '力量训练', METHOD.body, { squat: '深蹲', deadlift: '硬拉', pushup: '俯卧撑' }]],
};

/**
 * The spread is shallow: sports with the same method share its aspects and phases arrays, so
 * changing one in place would change them all.
 */
export const SPORTS: Sport[] = Object.entries(GROUPS).flatMap(([group, rows]) =>
  rows.map(([key, label, method, shots]) => ({ key, label, group, shots, ...method })),
);

/**
 * Puts the two general choices around the sport's own, in the order the options show them. Being a
 * Map, it does not accept inherited names such as "constructor" when a requested shot is checked
 * with has.
 */
export const shotsOf = (sport: Sport) =>
  new Map(Object.entries({ all: '全部动作', ...sport.shots, other: '其他' }));

/**
 * Empty for a shot that the sport does not have.
 */
export const shotLabel = (sport: Sport, shot: string) => shotsOf(sport).get(shot) ?? '';

/**
 * Ten minutes. The refusal text divides this by 60, so keep it a whole number of minutes.
 */
export const MAX_SOURCE_SEC = 600;

/** The strokes of which there are stills. */
export const STROKES = [
  { sport: 'tennis', shot: 'forehand', clip: CLIP.tennisForehand },
  { sport: 'tennis', shot: 'serve', clip: CLIP.tennisServe },
  { sport: 'badminton', shot: 'smash', clip: CLIP.badmintonSmash },
  { sport: 'basketball', shot: 'shot', clip: CLIP.basketballShot },
];

/**
 * Matches the full pair of sport and shot: "badminton:smash" is filmed from behind, while
 * "badminton:net" falls through to the side view.
 */
const FROM_BEHIND = /^(badminton:(clear|smash|drop|all|other)|tennis:(all|other))$/;
/**
 * Looks at the sport alone, whatever the shot. The colon makes the sport key match in full.
 */
const FROM_THE_FRONT = /^(rope_skipping|pull_up|latin|pool|snooker):/;

/**
 * The two patterns name different sports, so the order of the tests does not matter. What neither
 * matches is filmed from the side, which is therefore what a newly added sport gets.
 */
export function cameraFor(sport: Sport, shot: string) {
  const key = `${sport.key}:${shot}`;
  const frame = { height: '约 1.2 米，与腰胸齐平', orientation: '横屏' };
  if (FROM_BEHIND.test(key)) return { ...frame, angle: 180, position: '身后，正对球网', distance: '4–6 米' };
  if (FROM_THE_FRONT.test(key)) return { ...frame, angle: 0, position: '正前方', distance: '3–4 米' };
  return { ...frame, angle: 90, position: '身体正侧面', distance: '4–5 米' };
}

/**
 * The limit in the last tip is the one that readClip enforces.
 */
export const filmingTips = ({ maxClipSec }: Sport) => [
  '全身入镜，头顶和脚下都留一点空间',
  '手机固定不动，别跟着人转',
  '光线充足，不要逆光，画面里只留一个人',
  `连续做 3–5 次完整动作，分析的一段不超过 ${maxClipSec} 秒`,
];
