import { monthDay, today, weekdayOf } from '../../core/clock.ts';
import { publicMembers } from '../../core/people.ts';
import { placeNamedIn } from '../location/places.ts';
import { answerIn, APP_ANSWERS, OFFER, ON_THE_PAGE, SET_ANSWERS } from './knowledge.ts';
import {
  BEGINNERS,
  CHILD,
  isAboutSport,
  isTooLateFor,
  lacksSport,
  wishIn,
  type Wish,
} from './understanding.ts';
import { dayIn, isNoDay } from './when.ts';

interface Message {
  role: string;
  content: string;
}

interface Answer {
  text: string;
  call?: Wish;
}

const CARDS_SHOWN = 6;

const ASK_FOR_SPORT = '没问题～你想玩哪个项目？网球、羽毛球，还是别的？';

const ASK_FOR_HOUR = '想几点开始？告诉我，我马上重新查～';

const GO_ON = '这个我帮不上 😅 告诉我想换的日期、时段或地点，我接着帮你找～';

const ASK_A_COACH = '这个因人而异，当面问教练最稳妥 🎾 说一句「找个网球教练」，我来推荐～';

const SOUGHT: Record<string, string> = {
  recommend_venues: '场地',
  recommend_courses: '课',
  recommend_coaches: '教练',
  find_group_plays: '局',
};

const NEXT_STEPS: Record<string, string> = {
  个场地: '点卡片可以看场馆详情和价格。',
  节课: '点卡片看详情，合适就可以报名。',
  位教练: '点卡片可以看介绍、选时间。',
  个可加入的球局: '看中哪个，直接点「报名」就行。',
};

/** Says back what was understood: a venue's card does not name its day. */
function opening({ name, args }: Wish): string {
  if (name === 'recommend_coaches' && args.keyword) return `好嘞，我查一下「${args.keyword}」～`;
  const [date = '', start = '', end] = [args.date, args.time_start, args.time_end] as (string | undefined)[];
  const day = date.replace(/^\d{4}-0?(\d+)-0?(\d+)$/, '$1月$2日');
  const hours = start.includes(':') ? ` ${start}${end ? `-${end}` : ''} ` : start;
  const when = day.endsWith(hours.charAt(0)) && hours ? day : day + hours;
  const where = [args.city, args.near && `${args.near}附近`, args.keyword && `「${args.keyword}」`].join('');
  const scope = where + when;
  return `好嘞，我看看${scope && `${scope}的`}${args.sport ?? ''}${SOUGHT[name]}～`;
}

function answerWish(wish: Wish): Answer {
  const { name, args } = wish;
  if (lacksSport(wish)) return { text: ASK_FOR_SPORT };
  if (name === 'recommend_coaches' && args.sport && args.sport !== '网球') {
    return {
      text: `按小时约的教练目前只有网球，我帮你看看${args.sport}的课程～`,
      call: { name: 'recommend_courses', args },
    };
  }
  if (name in SOUGHT && isTooLateFor(wish)) {
    return {
      text: '今天的场次已经结束啦，先帮你看看明天的～',
      call: { name, args: { ...args, date: '明天' } },
    };
  }
  return { text: name in SOUGHT ? opening(wish) : '', call: wish };
}

/** Without its price, and without what the function says after the last name. */
const bareName = (named = '') => named.replace(/[(。].*|（点.*/, '');

/** The first of the named results that suits: no full play, and a children's class for a child. */
function bestOf(names: string, asked: string): string | undefined {
  const open = names.split('、').filter((name) => !name.includes('(缺0人)'));
  const isForChild = CHILD.test(asked);
  const fitting = open.find((name) => name.includes('少') === isForChild);
  return bareName(fitting ?? open[0]);
}

/** Puts what a function found into a sentence or two. */
function retell(result: string, asked: string, near?: unknown): string {
  const [, count, things = '', names = ''] = /^找到 (\d+) (.+?)，前几.：(.+)/.exec(result) ?? [];
  const place = /「([^」]+)」(?:定位|就近|的坐标)/.exec(result)?.[1];
  const name = /和「(.+?)」相关/.exec(result)?.[1];

  if (result.includes('还没接入')) {
    return '找到几家场馆，不过它们还不能在 App 里预订，需要按卡片里的地址和电话自己联系哦。';
  }
  const days = /还没开放预订，最多能提前 (\d+) 天/.exec(result)?.[1];
  if (days) return `这一天还没开放预订 📅 最多能订到 ${days} 天内的场，换个近一点的日期，我马上再查～`;
  if (result.includes('没有可以在线预订的空场')) {
    return '这个时段已经没有能在线订的空场了 😥 上面几家可以先看看，换个日期或时段我再帮你查。';
  }
  if (count) {
    const next =
      (things === '个场地' && answerIn(ON_THE_PAGE, asked)) ||
      (result.includes('点卡片可直接') ? '点卡片就能带着选好的时段去下单 👆' : NEXT_STEPS[things]);
    const best = bestOf(names, asked);
    if (!best) return '排在前面的局都满员了 😥 换一天我再帮你找，或者自己组一个？';
    const shown = `${Math.min(Number(count), CARDS_SHOWN)} ${things.replace('可加入的', '')}`;
    const cheapest = /便宜|实惠/.test(asked) && cheapestIn(result);
    if (cheapest) return `帮你挑了 ${shown}。${cheapest}${next}`;
    // Venues come by distance, and there may be none in the very place.
    if (typeof near === 'string' && placeNamedIn(near) && things === '个场地') {
      return `帮你挑了 ${shown}，离「${near}」最近的是「${best}」。${next}`;
    }
    return `${place ? `按「${place}」的位置，` : ''}帮你挑了 ${shown}，可以先看看「${best}」。${next}`;
  }
  if (result.startsWith('站内找到')) return '找到啦，是球友们发在站内的，点开就能看 🎬';
  if (/^站内没有|相关的教学/.test(result)) {
    return '站内暂时还没有这方面的内容。要不要看看别的项目，或者我帮你找找课程？';
  }
  if (result.startsWith('已准备好')) return '入口准备好啦！点「去发起球局」，补上地点和费用就能发布 🙌';
  if (result.startsWith('工具执行失败')) return '刚才查询出了点问题，请稍后再问我一次 🙏';
  if (place) return `${place}附近这个时段没有。要不要换个时段，或者放宽到全城再找一次？`;
  if (name) return `没查到和「${name}」有关的结果。确认一下名字，或者告诉我在哪个城市，我再找找？`;
  return '暂时没有符合条件的 😥 换个时间或城市，我再帮你找找？';
}

/** "第二家" is the second name that the last search gave, as is "换一家"; the nearest one comes first. */
function pickIn(words: string, result = ''): string | undefined {
  const names = /前几.：(.+)/.exec(result)?.[1]?.split('、') ?? [];
  const isNearest = /最近的(是|$)|哪[家个]最近/.test(words);
  const isNext = /^再?换一?[个家位][吧呢]?$/.test(words);
  const place = /第([一二三123])[家个节位]/.exec(words)?.[1] ?? (isNearest ? '一' : isNext ? '二' : '');
  const picked = place && names['一二三123'.indexOf(place) % 3];
  return picked && `可以看看「${bareName(picked)}」，点上面它的卡片就能继续 👆`;
}

/** Somebody who plays, not somebody who teaches. */
function friendIn(words: string): string | undefined {
  if (!/约|叫上|邀请/.test(words) || /教练|课/.test(words)) return undefined;
  return publicMembers().find(({ nickname }) => nickname.length > 1 && words.includes(nickname))?.nickname;
}

/** The model knows only the prices that the last search named. */
function cheapestIn(result = ''): string | undefined {
  const [cheapest] = [...result.matchAll(/[：、]([^：、]+?)\(¥([\d.]+)([^)]*)\)/g)].toSorted(
    (a, b) => Number(a[2]) - Number(b[2]),
  );
  return cheapest && `排在前面的几个里，「${cheapest[1]}」最实惠，¥${Number(cheapest[2])}${cheapest[3]}。`;
}

const tellDay = (day: string) =>
  `今天是${monthDay(day)}，星期${'日一二三四五六'[weekdayOf(day)]} 📅 想约哪天？`;

const lastWish = (messages: Message[]) =>
  messages
    .filter(({ role }) => role === 'user')
    .reduce<Wish | undefined>((earlier, { content }) => wishIn(content, earlier) ?? earlier, undefined);

/** Who is not among the coaches may teach a class, and the other way round. Each is tried once. */
function answerToResult(messages: Message[], result: string): Answer {
  const question = messages.findLastIndex(({ role }) => role === 'user');
  const asked = messages[question]?.content ?? '';
  const [, keyword = '', thing] = /和「(.+?)」相关的(课程|教练)/.exec(result) ?? [];
  const wish = lastWish(messages);
  if (keyword === BEGINNERS && wish) {
    return {
      text: '暂时没有专门的入门班，我看看其他的课～',
      call: { name: wish.name, args: { ...wish.args, keyword: '' } },
    };
  }
  const isFirstSearch = messages.slice(question).filter(({ role }) => role === 'tool').length === 1;
  if (!isFirstSearch || !thing) {
    return { text: retell(result, asked, wish?.args.near) };
  }
  return thing === '课程'
    ? {
        text: `课表里没有「${keyword}」的班课，我再看看能不能按小时约～`,
        call: { name: 'recommend_coaches', args: { keyword } },
      }
    : {
        text: `「${keyword}」不在按小时约的教练里，我再看看有没有 TA 的班课～`,
        call: { name: 'recommend_courses', args: { keyword } },
      };
}

/** What it knows by heart goes first, then what a search may find, then what the last search told. */
export function answerTo(messages: Message[]): Answer {
  const { role, content = '' } = messages.at(-1) ?? {};
  if (role === 'tool') return answerToResult(messages, content);

  const set = answerIn(SET_ANSWERS, content);
  if (set && !content.includes('视频')) return { text: set };
  if (/几号|(星期|周|礼拜)几/.test(content) && !isAboutSport(content)) return { text: tellDay(today()) };
  const friend = friendIn(content);
  if (friend) {
    return { text: `想约「${friend}」？在首页搜到 TA 就能私聊，也可以从「找搭子」邀请 TA 进你的球局 🙌` };
  }

  const earlier = lastWish(messages.slice(0, -1));
  const lastResult = messages.findLast((said) => said.role === 'tool')?.content;
  const picked = pickIn(content, lastResult);
  if (picked) return { text: picked };
  if (earlier && /(?<![今明])[早晚]一?点/.test(content)) return { text: ASK_FOR_HOUR };

  const isAskedAgain = /^(请|麻烦)?(你)?(再|重新?)[试查找搜].{0,4}$/.test(content);
  const wish = (isAskedAgain && earlier) || wishIn(content, earlier);
  const known = answerIn(APP_ANSWERS, content);
  if (wish && isNoDay(content)) return { text: '这一天订不了 😅 换个今天以后的日期，我马上查～' };
  if (wish && !(known && lacksSport(wish))) return answerWish(wish);

  if (earlier && /[早晚].*小时/.test(content)) return { text: ASK_FOR_HOUR };
  if (earlier?.name === 'recommend_coaches' && dayIn(content)) {
    return { text: '教练哪天有空，点开卡片就能看到，选好时间直接约～' };
  }
  const cheapest = /便宜|实惠|[太好]贵|多少钱|价格|收费/.test(content) && cheapestIn(lastResult);
  if (cheapest) return { text: cheapest };
  if (known) return { text: known };
  if (isAboutSport(content)) return { text: ASK_A_COACH };
  if (!/\p{Script=Han}/u.test(content)) {
    return { text: '没太看懂 😅 可以这样说：「明晚 8 点的羽毛球场」「周末的网球课」' };
  }
  if (earlier) return { text: lacksSport(earlier) ? ASK_FOR_SPORT : GO_ON };
  return { text: `我是「Ralvo」App 的运动助手，只懂运动这一块 😊 ${OFFER}` };
}
