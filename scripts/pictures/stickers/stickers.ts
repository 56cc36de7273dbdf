/*
 * Turns a table of rows into finished pictures: the drawings of a row are joined into one string
 * of markup, and the map at the end places that string above a tilted caption. The small helpers
 * shift, turn or combine ready markup, so they nest freely inside one another. The table is
 * evaluated while the module loads, which is why the helpers and the bursts have to be declared
 * before it. The place of a row in the table feeds its file number, caption colour and tilt, so
 * inserting or swapping rows changes the files of all rows that move.
 */
import { moved, scatter, type Picture } from '../svg.ts';
import { BALLS, BLUE, GOLD, GREEN, mascot as m, RED, SKY, WHITE } from './mascot.ts';
import * as p from './props.ts';

/**
 * Positions in a row count from the middle of the figure area, not from the corner of the picture:
 * the final body moves the joined drawing to (60, 50) of a 120 by 120 view. Negative x is left of
 * the middle and negative y is above it.
 */
const { at } = p;
/**
 * Taken in turn by row index, so index 5 gets the first colour again and index 7 the third. The
 * list can grow or shrink freely, but its length sets the cycle, and a change recolours captions
 * throughout the table.
 */
const CAPTION_COLORS = ['#2563ff', '#ff2d55', '#0a9c78', '#f56a1c', '#7c5cfc'];

/**
 * The rotation has no centre of its own, so it turns about the origin of the surrounding
 * coordinates; positive degrees turn clockwise because y grows downwards. Only what is passed in
 * leans: a headband listed beside this call stays upright, one passed into it tilts with the
 * figure. To place a leaning figure, wrap this in at and not the reverse. With -68 degrees and an
 * offset of (6, 12), turning last would swing the offset itself round to about (13.4, -1.1).
 */
const leaning = (degrees: number, ...drawing: string[]) => moved(`rotate(${degrees})`, ...drawing);
/**
 * Two figures share the area by standing 25 to either side of the middle, at x 35 and 85 of the
 * final view, and 9 lower than a single one. The right one is appended last and therefore covers
 * the left where they overlap. The result is one string, so a row can move the pair as a whole.
 */
const pair = (left: string, right: string) => at(-25, 9, left, 0.7) + at(25, 9, right, 0.7);
/**
 * Upper right, beside the head of a centred figure: (42, -30) from the middle comes to (102, 20)
 * in the final view, which leaves 18 units to the right edge for the drawing.
 */
const corner = (drawing: string) => at(42, -30, drawing);
/**
 * The bursts are backgrounds and have to come first in a row, or they would cover the figure. They
 * are plain strings made once at load, so several rows can reuse the same markup.
 */
const warm = p.burst('#ffe9a8');
const cool = p.burst('#d6e6ff');
const pink = p.burst('#ffdbe3');

/** In the order of the app's own table, whose ids name the files. Each is drawn from back to front. */
// prettier-ignore
const STICKERS: [id: string, caption: string, ...drawing: string[]][] = [
  ['tennis_thumb', '冲一下', m('tennis', 'wink', ['out', p.racket], ['out', p.thumb], 'stand'), p.headband],
  ['badminton_smash', '扣杀', warm, leaning(-10, m('shuttle', 'fierce', 'out', ['up', p.racket], 'jump'))],
  ['basketball_fire', '手感火热', p.flames, m('basket', 'fierce', 'out', 'out', 'stand')],
  ['football_goal', '进球', p.goal, m('foot', 'laugh', 'up', 'up', 'kick'), at(42, 16, BALLS.foot, 0.3)],
  ['pingpong_focus', '专注', m('ping', 'focused', 'front', ['out', p.paddle], 'stand'), p.headband],
  ['running_speed', '冲刺', p.speed, leaning(12, m('tennis', 'fierce', 'hip', 'out', 'run'))],
  ['yoga_calm', '淡定', p.mat, m('ping', 'calm', ['out', p.okSign], ['out', p.okSign], 'sit')],
  ['swimming_wave', '浪起来', m('tennis', 'joy', 'out', ['up', p.palm], 'none'), p.goggles, p.waves],
  ['cycling_go', '骑起来', p.speed, p.bicycle, at(-6, -14, m('basket', 'happy', 'down', 'out', 'run') + p.cap, 0.85)],
  ['gym_strong', '强壮', m('basket', 'fierce', ['up', p.dumbbell], ['up', p.dumbbell], 'stand')],
  ['tennis_miss', '失误了', m('tennis', 'shocked', 'brow', ['out', p.racket], 'stand'), at(-44, 30, p.smallBall), at(-34, -30, p.drop)],
  ['badminton_tired', '累趴', at(6, 12, leaning(-68, m('shuttle', 'spent', 'down', 'down', 'stand'))), at(0, -4, p.sweat)],
  ['basketball_wait', '等你', p.bench, m('basket', 'bored', 'down', 'front', 'stand'), corner(p.clock)],
  ['football_hi', '你好', leaning(-6, m('foot', 'happy', 'down', ['up', p.palm], 'stand')), at(-40, -26, p.sparkle)],
  ['pingpong_laugh', '笑了', leaning(-14, m('ping', 'laugh', 'front', ['out', p.paddle], 'kick')), at(-32, -4, p.drop)],
  ['running_sweat', '流汗', m('tennis', 'spent', 'down', 'brow', 'run'), p.sweat],
  ['court_booked', '订场', p.court, m('tennis', 'happy', 'hip', ['out', p.phone], 'stand'), at(-40, -28, p.tick)],
  ['coach_ok', '教练OK', m('basket', 'smile', ['out', p.clipboard], ['out', p.okSign], 'stand'), p.cap],
  ['teammate_hug', '队友抱抱', pair(leaning(10, m('tennis', 'joy', 'down', 'out', 'stand')), leaning(-10, m('basket', 'calm', 'out', 'down', 'stand'))), at(0, 4, p.hearts, 0.9)],
  ['match_ready', '准备好了', cool, m('tennis', 'focused', 'hip', ['out', p.racket], 'stand'), p.headband],
  ['win_medal', '赢了', p.confetti, m('tennis', 'joy', 'up', ['up', p.trophy], 'jump'), p.medal],
  ['lose_next', '下次赢', m('foot', 'crying', 'down', ['out', p.flag(BLUE)], 'stand')],
  ['rain_stop', '等雨停', p.rain, at(0, 5, m('tennis', 'bored', 'down', ['up', p.umbrella], 'stand'), 0.9)],
  ['sun_train', '晒着练', at(-38, -29, p.sun), m('basket', 'cool', 'hip', ['out', p.racket], 'stand')],
  ['stretch_now', '拉伸', p.mat, leaning(-20, m('shuttle', 'calm', 'hip', 'up', 'kick'))],
  ['drink_water', '喝水', m('tennis', 'calm', 'hip', ['out', p.bottle], 'stand'), at(-36, -24, p.drop, 1.3)],
  ['late_run', '迟到了', p.speed, leaning(10, m('ping', 'shocked', ['down', p.bag], 'out', 'run')), corner(p.clock)],
  ['find_partner', '找搭子', m('shuttle', 'puzzled', 'brow', ['out', p.magnifier], 'run')],
  ['ai_match', 'AI匹配', at(-20, 4, m('tennis', 'starry', 'down', 'out', 'stand'), 0.88), at(36, 10, p.robot, 1.5), at(12, -32, p.bolt)],
  ['book_court', '约场地', p.court, m('shuttle', 'smile', 'out', ['out', p.flag(RED)], 'stand')],
  ['join_game', '加入', m('foot', 'happy', ['up', p.palm], 'hip', 'jump'), at(38, -24, p.mark('+1', GREEN))],
  ['need_rest', '休息下', p.pillow, at(0, 6, leaning(-16, m('basket', 'asleep', 'down', 'down', 'none'))), p.snores],
  ['super_save', '神扑', p.goal, leaning(48, m('foot', 'fierce', ['out', p.palm], ['up', p.palm], 'stand')), at(36, -24, BALLS.foot, 0.3)],
  ['nice_shot', '好球', m('tennis', 'starry', 'hip', ['out', p.thumb], 'stand'), p.sparkles],
  ['serve_please', '发球', m('tennis', 'focused', 'up', ['up', p.racket], 'kick'), at(-36, -37, p.smallBall)],
  ['high_five', '击掌', at(0, -24, p.sparkle, 1.7), pair(m('basket', 'laugh', 'down', ['up', p.palm], 'jump'), m('foot', 'joy', ['up', p.palm], 'down', 'jump'))],
  ['deal_done', '成交', pair(m('ping', 'wink', 'hip', 'out', 'stand'), m('tennis', 'smile', 'out', 'hip', 'stand')), at(0, -28, p.tick, 1.2)],
  ['question_mark', '疑问', leaning(-12, m('ping', 'puzzled', 'brow', 'hip', 'stand')), at(40, -16, p.mark('?', GOLD), 1.4), at(-42, -24, p.mark('?', SKY), 0.8)],
  ['applause', '鼓掌', m('basket', 'joy', ['out', p.palm], ['out', p.palm], 'stand'), p.confetti],
  ['location_pin', '定位', p.court, at(-10, 0, m('foot', 'smile', 'hip', 'out', 'stand')), at(40, -20, p.pin, 1.2)],
  ['hongkong_court', '香港场', p.harbour, at(-6, 6, m('shuttle', 'happy', ['up', p.victory], 'down', 'stand'), 0.85)],
  ['shanghai_court', '上海场', p.pearlTower, at(-4, 6, m('tennis', 'wink', ['up', p.racket], 'hip', 'stand'), 0.85)],
  ['shenzhen_court', '深圳场', p.spire, at(-4, 6, m('basket', 'cool', ['up', p.thumb], 'hip', 'stand'), 0.85)],
  ['morning_play', '早场', at(36, -28, p.sun), m('ping', 'joy', ['up', p.paddle], 'out', 'run')],
  ['night_game', '夜场', cool, m('tennis', 'happy', ['out', p.racket], 'hip', 'stand'), corner(p.moon), at(-24, -37, p.sparkle, 0.7)],
  ['no_problem', '没问题', m('foot', 'wink', 'hip', ['out', p.okSign], 'stand'), corner(p.sparkle)],
  ['lets_go', '走起', p.speed, m('basket', 'happy', ['down', p.bag], ['up', p.flag(GREEN)], 'run')],
  ['thank_you', '谢谢', leaning(8, m('tennis', 'calm', 'front', ['out', p.flower], 'stand')), p.hearts],
  ['ok_ya', '好的呀', leaning(-8, m('shuttle', 'joy', 'down', ['up', p.okSign], 'kick')), at(-42, -20, p.sparkle)],
  ['got_it', '知道了', m('ping', 'smile', 'down', ['out', p.clipboard], 'stand'), at(-38, -28, p.tick)],
  ['awesome', '厉害啊', warm, m('foot', 'starry', ['out', p.thumb], 'hip', 'stand')],
  ['niu_bi', '牛逼', p.flames, m('tennis', 'cool', ['up', p.thumb], ['up', p.thumb], 'stand')],
  ['ke_yi', '可以可以', m('basket', 'calm', 'front', ['out', p.thumb], 'stand'), at(-40, -26, p.tick)],
  ['shou_dao', '收到啦', m('tennis', 'happy', 'down', ['brow', p.palm], 'stand'), at(-40, -26, p.sparkle)],
  ['ma_shang', '马上来', p.speed, leaning(18, m('shuttle', 'fierce', 'hip', 'out', 'run')), at(46, -22, p.bolt)],
  ['deng_wo', '等我下', leaning(8, m('foot', 'crying', 'down', ['out', p.palm], 'run')), p.sweat],
  ['chong_chong', '冲冲冲', pink, leaning(8, m('basket', 'fierce', 'hip', ['out', p.megaphone], 'run'), p.headband)],
  ['wen_le', '稳了稳了', p.bench, m('tennis', 'cool', 'hip', ['out', p.cup], 'stand')],
  ['tai_qiang', '太强了', warm, m('shuttle', 'starry', 'up', 'up', 'jump'), at(-46, 14, p.bolt), at(46, 14, p.bolt)],
  ['fu_le', '服了', at(0, 6, m('ping', 'spent', 'down', ['up', p.flag(WHITE)], 'sit'))],
  ['haha', '哈哈哈', leaning(-24, m('tennis', 'laugh', 'front', 'front', 'jump')), at(38, -20, p.mark('哈', GOLD), 0.8), at(-42, -18, p.mark('哈', GOLD), 0.6)],
  ['bie_ji', '别急嘛', at(0, 4, m('foot', 'calm', ['out', p.palm], ['out', p.cup], 'sit'))],
  ['an_pai', '安排上', m('basket', 'cool', 'hip', ['out', p.clipboard], 'stand'), at(-40, -28, p.calendar)],
  ['wo_lai_le', '我来了', leaning(10, p.cape, m('tennis', 'happy', 'hip', 'up', 'run'))],
  ['zai_lai', '再来一局', p.flames, m('ping', 'fierce', 'hip', ['out', p.paddle], 'stand')],
  ['jin_tian', '今天可以', m('shuttle', 'happy', ['out', p.thumb], 'hip', 'stand'), at(43, -18, p.calendar)],
  ['ming_tian', '明天约', m('foot', 'wink', ['out', p.phone], ['out', p.palm], 'stand'), corner(p.moon)],
  ['yue_qi_lai', '约起来', m('tennis', 'laugh', ['up', p.racket], ['out', p.megaphone], 'jump')],
  ['dao_chang', '到场了', p.court, m('basket', 'joy', ['down', p.bag], ['out', p.victory], 'stand'), at(-40, -24, p.pin)],
  ['lu_shang', '路上了', p.speed, at(-4, -3, m('ping', 'smile', 'down', 'out', 'stand') + p.cap, 0.9), p.scooter],
  ['kai_da', '开打吧', at(0, -26, p.bolt, 1.3), pair(m('tennis', 'fierce', ['up', p.racket], 'hip', 'stand'), m('shuttle', 'fierce', 'hip', ['up', p.racket], 'stand'))],
  ['you_kong_ma', '有空吗', leaning(12, m('shuttle', 'loving', 'front', 'front', 'stand')), at(-42, -10, p.mark('?', GOLD), 1.2)],
  ['zou_yi_ge', '走一个', at(0, -30, p.sparkle, 1.3), pair(m('foot', 'joy', 'hip', ['up', p.cup], 'stand'), m('ping', 'wink', ['up', p.cup], 'hip', 'stand'))],
  ['tai_hui_le', '太会了', pink, m('ping', 'loving', 'front', ['out', p.thumb], 'stand'), p.hearts],
  ['qiu_jue', '这球绝了', cool, m('basket', 'shocked', 'brow', 'brow', 'jump'), at(42, -20, p.mark('!!'), 1.1)],
  ['xiu_xi', '先休息', p.bench, m('tennis', 'asleep', ['down', p.bottle], 'down', 'stand'), p.snores],
  ['he_kou_shui', '喝口水', m('shuttle', 'joy', ['out', p.bottle], 'hip', 'stand'), at(42, -14, p.drop, 1.2)],
  ['wo_jin_li', '我尽力', m('ping', 'focused', 'hip', ['up', p.dumbbell], 'stand'), p.headband, at(-34, -32, p.drop)],
  ['bao_wo', '包在我身上', p.cape, m('foot', 'cool', 'hip', ['out', p.thumb], 'stand'), corner(p.sparkle)],
  ['zhen_jia', '真的假的', leaning(-8, m('tennis', 'shocked', 'front', ['out', p.magnifier], 'stand')), at(-38, -22, p.mark('?!', GOLD))],
  ['bu_kui', '不愧是你', warm, m('tennis', 'wink', ['out', p.thumb], 'hip', 'stand'), p.crown],
  ['yi_qi_shang', '一起上', at(0, -14, m('shuttle', 'fierce', 'up', ['up', p.flag(RED)], 'none'), 0.7), at(0, 4, pair(m('basket', 'fierce', 'up', 'down', 'run'), m('tennis', 'happy', 'down', 'up', 'run')))],
  ['zan_zan', '赞赞赞', m('basket', 'starry', ['out', p.thumb], ['out', p.thumb], 'jump'), p.hearts],
  ['mei_wen_ti_ya', '没问题呀', m('shuttle', 'wink', ['out', p.victory], ['out', p.okSign], 'jump'), at(-44, -30, p.sparkle), at(44, -30, p.sparkle, 0.7)],
];

/**
 * Index 0 becomes sticker-01-tennis_thumb.png; two digits keep the names in table order up to 99
 * rows. A view of 120 on 240 pixels makes one drawing unit two pixels wide. The tilt takes the
 * first number of a generator seeded with the index and stretches 0 to 1 into -3 to 3 degrees:
 * index 0 yields about 0.354 and so about -0.9 degrees, the same on every run. The caption is
 * appended after the drawing and lies on top of it. The fallback colour satisfies the type, since
 * the remainder stays within the list.
 */
export const stickerPictures = STICKERS.map(([id, caption, ...drawing], index): Picture => ({
  file: `assets/stickers/sports-memes/sticker-${String(index + 1).padStart(2, '0')}-${id}.png`,
  width: 240,
  height: 240,
  viewBox: [120, 120],
  flat: true,
  body:
    at(60, 50, drawing.join('')) +
    moved(
      `translate(60 111) rotate(${scatter(index)() * 6 - 3})`,
      p.lettering(caption, 22, CAPTION_COLORS[index % CAPTION_COLORS.length] ?? BLUE, WHITE, 5),
    ),
}));
