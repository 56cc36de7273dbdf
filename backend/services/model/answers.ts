import { monthDay, today, weekdayOf } from '../../core/clock.ts';
import { publicMembers } from '../../core/people.ts';
import { placeNamedIn } from '../location/places.ts';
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
const OFFER = '订场、约课、找局、约教练、组局，还有训练和装备的问题，都可以问我～';

const ASK_FOR_SPORT = '没问题～你想玩哪个项目？网球、羽毛球，还是别的？';

const ASK_FOR_HOUR = '想几点开始？告诉我，我马上重新查～';

const GO_ON = '这个我帮不上 😅 告诉我想换的日期、时段或地点，我接着帮你找～';

const ASK_A_COACH = '这个因人而异，当面问教练最稳妥 🎾 说一句「找个网球教练」，我来推荐～';

const SET_ANSWERS: [RegExp, string][] = [
  [/退出.*局|取消报名/, '打开那个球局，点「取消报名」就行，付过的报名费会退给你 🙏'],
  [
    /退|订单|订错|取消|改期|改时间|订的.*改|投诉|物流|快递/,
    '这个我没法直接帮你办 🙏 订单和退款在「我的」里的订单页处理，其他问题可以联系商家或客服。',
  ],
  [
    /安排|日程|(?<![帮给])我(的预约|.{0,4}[订约报][的了][^，,]*([吗哪谁]|什么))/,
    '你订的场、约的课和球局都在「我的」最上面的「我的预约」里 📅',
  ],
  [
    /^(你好|您好|嗨|哈喽|在吗|你[能会可].{0,3}(干|做|帮).{0,4}|早|早上好|晚上好|hi|hello)[呀啊\p{P}]*$/iu,
    `你好呀 👋 ${OFFER}`,
  ],
  [/^(好的?\p{P}?)?(谢谢|多谢|感谢|辛苦).{0,3}$/u, '不客气～祝你打得开心 🎾'],
  [
    /^(好的?|行|嗯+|知道了|再见|拜拜|ok|不客气|没事了?|算了吧?|(算了\p{P}?)?[不先][用要打订约去]了)\p{P}*$/iu,
    '好嘞，想打球了随时找我 👋',
  ],
  [
    /妈的|[他你]妈|[傻煞][逼比叉]|蠢|笨|垃圾|废物|智障|没用|滚/,
    '抱歉，刚才没帮上忙 🙏 告诉我项目、日期和时段，比如「明晚 8 点的羽毛球场」，我马上去找。',
  ],
  [/(成为|当|做).*教练|入驻/, '在「我的」里点「申请身份入驻」，填好资料等审核就行 🙌'],
  [/大满贯|世界排名|奥运会|世界杯|NBA|冠军/i, '赛果和排名我这边查不到，不敢乱说 🙏 打球上的事，尽管问我～'],
  [
    /双打.*站位|站位.*双打/,
    '【双打站位】\n1. 一前一后：网前的封中路，后场的管深球\n2. 同进同退：两人一起上网，一起退守\n3. 中路球先说好谁接，喊出来',
  ],
  [/客服/, '想问场馆，点开它的页面就能咨询；App 的问题写在「我的」里的「问题反馈」，会有人回复你 🙋'],
  [/[发写].*笔记/, '点首页的「发布笔记」，配上图片或视频就能发 📷'],
  [/加入.*俱乐部|俱乐部.*(加入|最好)/, '首页的「俱乐部」里能看到每家俱乐部的评分、场馆和教练 🙌'],
  [/天气|下雨/, '天气我查不到 🙏 担心下雨的话，订室内场最稳妥。'],
  [/你是谁|什么模型|哪家.*模型/, `我是「Ralvo」App 的智能助手 😊 ${OFFER}`],
  [
    /疼|痛|受伤|扭/,
    '先停下来休息，别带伤硬打。平时打球前热身 10 分钟，打完做拉伸。如果有明显肿胀，或者疼痛一直不退，请尽快去看医生。',
  ],
  [
    /热身/,
    '【10 分钟热身】\n1. 慢跑、侧滑步 3 分钟\n2. 肩、髋、膝、踝绕环 2 分钟\n3. 弓步转体、高抬腿 2 分钟\n4. 由慢到快空挥 3 分钟\n微微出汗就可以上场啦 💪',
  ],
  [
    /训练计划|怎么练|教案/,
    '给你一份四周的计划，每周 3 次，每次 60 分钟 💪\n\n一、第 1-2 周：打基础\n· 热身与步伐 · 15 分钟\n· 定点多球 · 30 分钟 · 在身前击球\n· 拉伸 · 15 分钟\n\n二、第 3-4 周：练稳定\n· 移动中击球 · 25 分钟 · 打完就回位\n· 发球与接发 · 20 分钟\n· 计分对抗 · 15 分钟',
  ],
  [
    /网球.*(计分|记分|规则)/,
    '【网球计分】\n1. 一局按 15、30、40 计，40 平后要连赢两分\n2. 先赢 6 局且领先 2 局拿下一盘\n3. 6 比 6 打抢七，先到 7 分且领先 2 分获胜',
  ],
  [
    /羽毛球.*(计分|记分|规则)/,
    '【羽毛球计分】\n1. 每球得分，先到 21 分赢一局，三局两胜\n2. 20 平后要领先 2 分，29 平后一球定胜负',
  ],
  [/网球场.*(多大|尺寸)/, '标准网球场长 23.77 米，单打宽 8.23 米，双打宽 10.97 米。'],
  [
    /下网|出界|打不[准到好]/,
    '先查这三点：\n1. 早引拍，在身前击球\n2. 由低向高挥拍，随挥做完整\n3. 先用七成力打稳，再加速\n想看示范，可以问我「有没有正手的视频」～',
  ],
  [
    /球拍|鞋|装备/,
    '入门选装备看三点：\n1. 球拍宁轻勿重，拍面大一些更容错\n2. 穿专项球鞋，侧向支撑比缓震更要紧\n3. 先在场馆租几支试打，再决定买哪支',
  ],
];

/** For words that ask for no court, lesson, coach or play. */
const APP_ANSWERS: [RegExp, string][] = [
  [/还有(别的|其他|吗|没有)|别的呢/, '符合的都在上面啦。换个日期、时段或地点，我再帮你找～'],
  [/就这[家个]|下单/, '选中哪一个，点它的卡片就能继续 👆'],
  [/电话|营业|[开关]门|停车/, '点开场馆的页面，可以直接打电话或在线咨询，可订的时段也都在上面 📍'],
  [/发票/, '订单完成后，在「我的」里的订单页点「开发票」就行 🧾'],
  [/会员卡|储值|充值/, '会员卡在「我的」里的「我的会员卡」，余额、有效期和续卡都在那儿 💳'],
  [
    /付款|支付|扣[了款]/,
    '在「我的」里的订单页能看到付没付成：没付成的可以接着付。钱扣了却没变化，就在「问题反馈」里告诉我们 🙏',
  ],
  [/体验课/, '点开场馆的页面，就能申请体验课 🙌'],
  [/[店馆场].*哪[个家]/, '点开它们的页面比一比：评分、价格和场地介绍都在上面 👀'],
  [
    /减肥|减脂|瘦/,
    '羽毛球、篮球和游泳都很消耗体力 💪 每周 3 次，每次 45 分钟以上，从轻松的强度开始，再配合饮食和睡眠。',
  ],
  [/优惠[券码]/, '商家给的优惠码，付款时填进去就能抵扣 👍'],
  [/优惠|折扣|打折/, '会员折扣在「我的」里的「会员权益」里看 👍'],
  [/积分|签到/, '积分在「我的」里的「积分中心」：每天签到就能攒，到积分商城换礼品 🎁'],
  [/赛事|比赛/, '赛事在首页的「赛事」里：看赛程、报名、查成绩都可以 🏆'],
  [/怎么报名|如何报名/, '点开想参加的课或球局，页面最下面就能报名 🙌'],
  [/NTRP|定级|级别/i, 'NTRP 从 1.5 到 7.0，数字越大水平越高。首页的「赛事」里有自测，答几道题就能定级 🎾'],
  [
    /酸|恢复|拉伸/,
    '【打完球这样恢复】\n1. 慢走 5 分钟再停下\n2. 小腿、大腿和肩膀各拉伸 30 秒\n3. 补水，睡够\n酸痛两三天会退，退之前别加量。',
  ],
];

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

/** What no function can narrow down, but the venue's own page tells. */
const ON_THE_PAGE: [RegExp, string][] = [
  [/室内|室外/, '是室内还是室外，点开场馆，评分旁边就写着。'],
  [/电话|营业|[开关]门|停车|淋浴|更衣/, '点开它的页面，可以直接打电话或在线咨询。'],
  [/\d号[场馆]/, '点卡片进去，可以在场地图上换成你要的那一片 👆'],
];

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
      ON_THE_PAGE.find(([sign]) => things === '个场地' && sign.test(asked))?.[1] ??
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

export function answerTo(messages: Message[]): Answer {
  const { role, content = '' } = messages.at(-1) ?? {};
  if (role === 'tool') return answerToResult(messages, content);

  const set = SET_ANSWERS.find(([sign]) => sign.test(content));
  if (set && !content.includes('视频')) return { text: set[1] };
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
  const known = APP_ANSWERS.find(([sign]) => sign.test(content))?.[1];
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
