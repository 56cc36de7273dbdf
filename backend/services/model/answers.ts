// Answers by rule, in place of a real model. Like any model they know of the app only what the request tells them: its
// prompt, and what the functions replied.

import { backdated, momentOf, monthDay, now, today, weekdayOf } from '../../core/clock.ts';
import { Refusal } from '../../core/refusal.ts';
import { answerIn, SMALL_TALK, SPORT_KNOWLEDGE } from './knowledge.ts';
import { isAboutSport, lacksSport, wishIn, type Wish } from './understanding.ts';

interface Message {
  role: string;
  content: string;
}

/**
 * With a `call`, the function's reply is expected back as a message of role "tool", which leads to
 * the next answer. The text may then be empty.
 */
interface Answer {
  text: string;
  call?: Wish;
}

const ASK_FOR_SPORT = '没问题～你想玩哪个项目？网球、羽毛球，还是别的？';
const NOTHING_BOOKED = '我没有替你下单哦～点卡片付款后才算订好，订好的都在「我的订单」里。';
const GO_ON = '这个我帮不上 😅 告诉我想换的日期、时段或地点，我接着帮你找～';

/**
 * Also tells searches from other wishes: a wish whose name is not a key here is passed on without
 * an opening line.
 */
const SOUGHT: Record<string, string> = {
  recommend_venues: '场地',
  recommend_courses: '课',
  recommend_coaches: '教练',
  find_group_plays: '球局',
};

/** Matters by the word that the prompt has for them. */
const MATTERS: [RegExp, string][] = [
  [/退出.*局/, '退出球局'],
  [/退|订错|改时间|订的.*改/, '退款'],
  [/安排|日程|(?<![帮给])我(的预约|.{0,4}[订约报][的了][^，,]*([吗哪谁]|什么))/, '订好的场地'],
  [/快递/, '物流'],
  [/(次卡|月卡|年卡|储值卡).*(多少钱|价)|[买办].*卡/, '买卡'],
  [/储值/, '充值'],
  [/优惠|打折/, '折扣'],
  [/支付|扣[了款]/, '付款'],
  [/营业|[开关]门|淋浴/, '电话'],
  [/比赛|NTRP|定级/i, '赛事'],
  [/(成为|当|做).*教练/, '当教练'],
  [/[发写].*笔记/, '发布笔记'],
];

/** Words that are about a booking already made, not about a new one. */
const AFTER_BOOKING =
  /退|取消|订错|改期|改时间|订的.*改|投诉|物流|快递|订单|客服|入驻|当.{0,3}教练|安排|日程|我的/;

/** The prompt lists matters and where they belong, as in "· 退款、发票：「我的订单」；积分：「积分中心」". */
function whereTo(words: string, prompt: string): string | undefined {
  const matter = answerIn(MATTERS, words) ?? words;
  // Each match is one pair of matters and place, begun by "· " at the start of a line or by "；".
  // With the example above, "想退钱" becomes the matter "退款", which finds the first pair and gives
  // 请到「我的订单」.
  const entries = [...prompt.matchAll(/(?:^· |；)([^：；\n→]+)：([^；\n]+)/gm)];
  const [, , place] =
    entries.find(([, matters = '']) => matters.split('、').some((one) => matter.includes(one))) ?? [];
  // What stands in brackets is meant for the model.
  return place && `这个我没法直接帮你办 🙏 ${place.replace(/（.+?）/g, '').replace(/^在?(?=「)/, '请到')}`;
}

/**
 * Reads the user's messages in order, each in the light of the wish before it. One that holds no
 * wish leaves the earlier one standing.
 */
const lastWish = (messages: Message[]) =>
  messages
    .filter(({ role }) => role === 'user')
    .reduce<Wish | undefined>((earlier, { content }) => wishIn(content, earlier) ?? earlier, undefined);

/** Says back what was understood. */
function opening({ name, args }: Wish): string {
  const { date, time_start: start, time_end: end } = args;
  const day = date === today() ? '今天' : date === today(1) ? '明天' : date && monthDay(String(date));
  // An end of 24:00 sets no real limit, so it is told like a missing one: "19:00以后".
  const hours = start && (end && end !== '24:00' ? `${start}-${end}` : `${start}以后`);
  const where = [args.city, args.near && `${args.near}附近`, args.keyword && `「${args.keyword}」`];
  const scope = [...where, day, hours].filter(Boolean).join('');
  const what = name === 'recommend_coaches' && args.keyword ? '情况' : `${args.sport ?? ''}${SOUGHT[name]}`;
  // Tennis venues near 国贸 for tomorrow from 19:00 give "好嘞，我看看国贸附近明天19:00以后的网球场地～". Without any
  // scope the "的" goes too.
  return `好嘞，我看看${scope && `${scope}的`}${what}～`;
}

function answerWish(wish: Wish): Answer {
  if (lacksSport(wish)) return { text: ASK_FOR_SPORT };
  return { text: wish.name in SOUGHT ? opening(wish) : '', call: wish };
}

const CHILD = /孩子|小孩|娃|儿子|女儿|少儿/;

/** A line for each, in which other people's words are marked. */
const cardsIn = (result = '') =>
  [...result.matchAll(/^(\d+)\. (.+)$/gm)].map(([, number, card = '']) => {
    // The name is what stands before the first " · ", and the rest are facts.
    const [name = '', ...facts] = card.replace(/[『』]/g, '').split(' · ');
    // Takes the first amount on the card without its commas, so "¥1,200" is 1200. A card without a
    // price gets 0.
    const price = Number(/¥([\d,.]+)/.exec(card)?.[1]?.replaceAll(',', '') ?? 0);
    return { number: Number(number), name, facts, price };
  });

function cheapestIn(result = ''): string | undefined {
  // A price of 0 means that none was found, so such a card must not win as the cheapest.
  const [cheapest] = cardsIn(result)
    .filter(({ price }) => price > 0)
    .toSorted((a, b) => a.price - b.price);
  return cheapest && `「${cheapest.name}」最实惠，¥${cheapest.price}。`;
}

/** Puts what a function found into a sentence or two. */
function retell(result: string, asked: string): string {
  const [, failure] = /^工具执行失败：([^。]+)/.exec(result) ?? [];
  if (failure) return `${failure} 😥 换个说法再告诉我一次～`;
  if (result.startsWith('已准备好')) return '入口准备好啦！点「去发起球局」，补上地点和费用就能发布 🙌';
  if (/^找到 \d+ 条/.test(result)) return '找到啦，是球友们发在站内的，点开就能看 🎬';

  const cards = cardsIn(result);
  // Without numbered lines there is nothing to recommend, so the first line of the result serves
  // as the explanation.
  if (cards.length === 0) return `${result.split('\n')[0]} 😥 换个时间、地点或说法，我再帮你找找？`;
  const remarks = [...result.matchAll(/^⚠️ (.+)$/gm)].map(([, remark]) => `${remark}。`);
  const isForChild = CHILD.test(asked);
  // Prefers a card whose name has "少" if the question is about a child, and one without it
  // otherwise. If none fits, the first card is taken.
  const best = cards.find(({ name }) => name.includes('少') === isForChild) ?? cards[0];
  const cheapest = /便宜|实惠/.test(asked) && cheapestIn(result);
  const next = result.includes('有空场：')
    ? '点卡片就能带着选好的时段去下单 👆'
    : '点卡片看详情，合适就在里面预订 👆';
  return `${remarks.join('')}${cheapest || `帮你挑了 ${cards.length} 个，可以先看看「${best?.name}」。`}${next}`;
}

function answerToResult(messages: Message[], result: string): Answer {
  const question = messages.findLastIndex(({ role }) => role === 'user');
  const wish = lastWish(messages);
  // Counts the function replies since the last question. Only the first may lead to a second
  // search, so an empty tomorrow is reported and not searched again.
  const isFirstSearch = messages.slice(question).filter(({ role }) => role === 'tool').length === 1;
  if (isFirstSearch && wish?.args.date === today() && result.includes('没有能在线订的空场')) {
    return {
      text: '今天没有空场了，先帮你看看明天的～',
      call: { ...wish, args: { ...wish.args, date: today(1) } },
    };
  }
  return { text: retell(result, messages[question]?.content ?? '') };
}

/** "第二家" is the last card with that number, as is "换一家"; the nearest one comes first. */
function pickIn(words: string, results: string[]): string | undefined {
  const isNearest = /最近的(是|$)|哪[家个]最近/.test(words);
  const isNext = /^再?换一?[个家位][吧呢]?$/.test(words);
  const place = /第([一二三四五六1-6])[家个节位]/.exec(words)?.[1] ?? (isNearest ? '一' : isNext ? '二' : '');
  // The string holds the digits twice, so the remainder brings "二" at index 1 and "2" at index 7
  // both to number 2. An empty `place` would give 1, which is why it is tested before the cards
  // are searched.
  const number = ('一二三四五六123456'.indexOf(place) % 6) + 1;
  const picked = place && results.flatMap(cardsIn).findLast((card) => card.number === number);
  return picked && `「${picked.name}」：${picked.facts.join('，')}。点上面它的卡片就能继续 👆`;
}

/**
 * The checks run from narrow to broad and the first that fits answers. A function's reply comes
 * first, then small talk and the date, then bookings already made, cards picked from earlier
 * results and new wishes, with general knowledge last.
 */
function reply(messages: Message[], prompt: string): Answer {
  const { role, content = '' } = messages.at(-1) ?? {};
  if (role === 'tool') return answerToResult(messages, content);

  const smallTalk = answerIn(SMALL_TALK, content);
  if (smallTalk) return { text: smallTalk };
  if (/几号|(星期|周|礼拜)几/.test(content) && !isAboutSport(content)) {
    return { text: `今天是${monthDay(today())}，星期${'日一二三四五六'[weekdayOf(today())]} 📅 想约哪天？` };
  }
  if (/[订约报][好上成]了?[吗没]/.test(content)) return { text: NOTHING_BOOKED };
  const place = whereTo(content, prompt);
  // Words about an existing booking are sent to its place at once. Otherwise the place is kept as
  // a possible answer further down, since the message may still hold a wish.
  if (place && AFTER_BOOKING.test(content)) return { text: place };

  const earlier = lastWish(messages.slice(0, -1));
  const results = messages.flatMap((said) => (said.role === 'tool' ? said.content : []));
  const lastResult = results.at(-1);
  const picked = pickIn(content, results);
  if (picked) return { text: picked };

  const isAskedAgain = /^(请|麻烦)?(你)?(再|重新?)[试查找搜].{0,4}$/.test(content);
  // "再找找" says nothing new, so the earlier wish is repeated as it was.
  const wish = (isAskedAgain && earlier) || wishIn(content, earlier);
  const known = answerIn(SPORT_KNOWLEDGE, content) ?? place;
  if (wish?.name === 'recommend_venues' && /最好|靠谱/.test(content)) {
    const [, keyword] = /【自有品牌(.+?)】/.exec(prompt) ?? [];
    // The brand named in the prompt replaces any keyword of the wish; if the prompt names none,
    // the keyword is cleared.
    return answerWish({ ...wish, args: { ...wish.args, keyword } });
  }
  // A wish that lacks its sport would only lead to a question back, so a known answer goes before
  // it.
  if (wish && !(known && lacksSport(wish))) return answerWish(wish);
  const cheapest = /便宜|实惠|[太好]贵|多少钱|价格|收费/.test(content) && cheapestIn(lastResult);
  const text =
    cheapest ||
    known ||
    (isAboutSport(content)
      ? '这个因人而异，当面问教练最稳妥 🎾 说一句「找个网球教练」，我来推荐～'
      : earlier && (lacksSport(earlier) ? ASK_FOR_SPORT : GO_ON));
  return { text: text || '我只懂运动这一块 😊 可以这样说：「明晚 8 点的羽毛球场」「周末的网球课」' };
}

/** The moment at which the prompt was written. */
function momentIn(prompt: string): number {
  // Reads day and time from the prompt: 19:30 becomes 19 * 60 + 30, so 1170 minutes into that day.
  // Without such a line the present moment is used.
  const [, day, hours, minutes] = /今天是 (\S+?)（.+?）.*?(\d\d):(\d\d)/.exec(prompt) ?? [];
  return day ? momentOf(day, Number(hours) * 60 + Number(minutes)) : now();
}

/**
 * Expects the prompt as the first message. The whole reply is worked out at the prompt's moment,
 * so that "today" means the same here as it does there.
 */
export function answerTo([system, ...messages]: Message[]): Answer {
  const prompt = system?.content ?? '';
  try {
    return backdated(momentIn(prompt), () => reply(messages, prompt));
  } catch (error) {
    // A refusal is meant to be read by people, so it becomes the answer; other errors go on to the
    // caller.
    if (error instanceof Refusal) return { text: `${error.message}～` };
    throw error;
  }
}
