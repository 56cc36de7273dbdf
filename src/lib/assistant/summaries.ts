// What the tools tell the model: what was looked for, what was found, and how to put it to the member.

import { distanceText } from '@/lib/format/display';
import { yuan } from '@/lib/format/money';
import { joined } from '@/lib/format/text';
import { sportName } from '@/lib/sports/catalogue';

import { NOT_SOLD, type CardWords } from './cardWords';
import type { Search } from './readSearch';

/**
 * `found` spells out at most this many results in its sentence; the rest reach the model only
 * through the card lines.
 */
const NAMED = 3;
/**
 * Still counts as near at exactly this distance: `farNote` speaks up only beyond it.
 */
export const NEARBY_KM = 5;

/**
 * Looks at the last character alone, so 「朝阳区」 is a district while 「朝阳」 and an empty string are
 * not. `districtOf` relies on this to avoid adding a second 区.
 */
export const namesDistrict = (near: string) => /[区县]$/.test(near);

/** As addresses have it, if the place is one. */
export const districtOf = (near: string) => (namesDistrict(near) ? near : `${near}区`);

/**
 * Tells the model how far to trust the word "near". Without `near` there is nothing to say; with
 * `near` but no `place` the results cover the whole city, and the model must not present them as
 * close by.
 */
function locationNote({ near, place, cityName }: Search): string {
  if (!near) return '';
  if (!place) {
    return `（地图上找不到「${near}」，这些是${cityName}全城的，回复时必须说明，不要说成在它附近，或把 near 换成它所在的区再查一次）`;
  }
  // The map's title is quoted only where it differs from the member's word, so that a wrong match
  // can be noticed. A missing title gets the plain wording too.
  return place.title && place.title !== near
    ? `（用户说的「${near}」已按地图上的「${place.title}」定位，回复时说明你是按这个位置找的）`
    : `（已按「${near}」就近查找，回复时说明一下）`;
}

/**
 * Warns when even the closest result is not near. `offered` is the selection that `found` talks
 * about, while `cards` also holds the ones it leaves out, which may be closer.
 */
function farNote({ near, place, hours }: Search, offered: CardWords[], cards: CardWords[]): string {
  // `offered` needs at least one card, since the minimum of nothing is `Infinity`. A single `km`
  // of 0 makes the minimum 0, and then no note is written.
  const nearest = Math.min(...offered.map(({ km }) => km));
  // A district is no point: what lies in it is near.
  const isInside = offered.some(({ facts }) => facts.some((fact) => fact.includes(districtOf(near))));
  if (!place || isInside || nearest <= NEARBY_KM) return '';
  // Explains why a closer card is passed over. With the nearest offered card at 8 km, a card at 2
  // km that carries `NOT_SOLD` is named here. The fact has to equal `NOT_SOLD` exactly, unlike the
  // district test above, which accepts part of a fact.
  const nearer = cards
    .filter(({ km, facts }) => km > 0 && km < nearest && facts.includes(NOT_SOLD))
    .map(({ name }) => name);
  const others = nearer.length > 0 ? `${nearer.join('、')}更近，但在 App 里订不了；` : '';
  // If all the offered cards are taken, the sentence must not call them bookable, so that wording
  // is dropped together with 「符合条件、」.
  const canBook = offered.some(({ isTaken }) => !isTaken);
  // When hours were asked for, a claim that the results fit them needs at least one card with a
  // start time. Without hours there is no such condition to miss.
  const fits = hours === '' || offered.some(({ start }) => start);
  return `⚠️ ${others}${canBook ? `${fits ? '符合条件、' : ''}能订的` : ''}离「${near}」最近的也有 ${distanceText(nearest)}，不算附近，回复时必须说清楚这一点。`;
}

/** Who names only when to begin takes a later hour too, but has to hear of it. */
function laterNote({ isHourNamed, query: { timeStart, timeEnd } }: Search, cards: CardWords[]): string {
  // Times are compared as text, which gives the right order only while both are zero-padded like
  // "09:30", the form that `normTime` returns. A `timeEnd` switches the note off, because the
  // member then gave a range and not just a beginning.
  const later = cards.filter(
    ({ start }) => isHourNamed && timeStart && !timeEnd && start && start > timeStart,
  );
  if (later.length === 0) return '';
  // Names are needed only to tell some cards from others. If 2 of 5 start later, those two are
  // named; if all 5 do, 「这些」 is enough.
  const which = later.length < cards.length ? later.map(({ name }) => name).join('、') : '这些';
  return `⚠️ ${which}要比 ${timeStart} 更晚才开始，回复时必须说清楚这一点。`;
}

/**
 * `areAll` says whether the comparison covered every card or just those still open, and the
 * wording follows it, so that a cheaper card that is taken does not make the sentence untrue.
 */
function cheapestNote(cards: CardWords[], areAll: boolean): string {
  // A price of 0 is unknown and must not win as the cheapest. `filter` makes a new array, so the
  // sort leaves the order of the cards alone, which "the second one" depends on. At least two
  // known prices are required, as one alone has nothing to be compared with.
  const [cheapest, next] = cards.filter(({ price }) => price > 0).sort((a, b) => a.price - b.price);
  return cheapest && next
    ? `${areAll ? '全部结果' : '能在线订的'}里最便宜的是「${cheapest.name}」，${cheapest.priceUnit ?? ''}${yuan(cheapest.price)}。`
    : '';
}

/** `what` goes on from their number. Each card gets a line: members speak of "the second one". */
export function found(
  what: string,
  count: number,
  cards: CardWords[],
  search: Search,
  remark = '',
  steps = '用户点开卡片、确认并付款后才算数。',
) {
  const isDistrict = namesDistrict(search.near);
  const open = cards.filter(({ isTaken }) => !isTaken);
  // Taken cards are described only when nothing is open. With 4 cards of which 1 is taken, the
  // names and notes come from the other 3, though all 4 are still returned.
  const offered = open.length > 0 ? open : cards;
  const names = offered.slice(0, NAMED).map(({ name, brief }) => name + brief);
  // Coordinates of 0 mean that no position is known: `resolveCity` returns them for any city but
  // the member's own.
  const isSomewhere = search.query.lat || search.query.lon;
  // Chooses one remark about the order of the results. Fewer than two cards have no order to
  // explain, so they never lead to a remark about a missing position. Otherwise, a member who
  // asked for something near must be told that it was not sorted so; anyone else gets just a hint
  // for the model.
  const notes =
    (isSomewhere || search.near || cards.length < 2
      ? locationNote(search)
      : search.wantsNear
        ? NOT_NEAR
        : NO_POSITION) +
    remark +
    (search.wantsMove ? MOVE_FIRST : '') +
    laterNote(search, offered) +
    farNote(search, offered, cards);
  // Many remarks begin with 「。」 and may follow one that ends with it, hence the replacement of
  // doubled stops. The steps are left out when no card is open, and empty lines are filtered away.
  return {
    summary: [
      `找到 ${count} ${what}：${names.join('、')}${notes}`.replaceAll('。。', '。'),
      `查询条件：${search.conditions}`,
      (search.asksForCards ? '' : cheapestNote(offered, offered.length === cards.length)) +
        (open.length > 0 ? `现在什么都还没订：${steps}` : ''),
    ]
      .filter(Boolean)
      .join('\n'),
    cards: cards.map(({ name, km, facts }) => {
      // For a district, a distance would be measured to some point within it and say little, so a
      // card whose facts mention the district is placed 「在」 it instead.
      const isInside = isDistrict && facts.some((fact) => fact.includes(search.near));
      return joined([name, isInside ? `在${search.near}` : distanceText(km), ...facts]);
    }),
    heading: search.heading,
    // Nobody can place the middle of a district.
    from: isDistrict ? '' : search.place?.title,
  };
}

const CLASSES_APART = '这里只查了按小时约的教练，班课再用 recommend_courses 查。';

/** Classes and coaches by the hour are looked for apart. */
function otherTool(thing: string, { query }: Search): string {
  // Each tool points to the other, so that an empty answer from one is not taken for both. The
  // hint about coaches appears only for tennis or when no sport is known, since those coaches
  // teach tennis.
  if (thing === '教练') return CLASSES_APART;
  const mayBeTennis = ['', '网球'].includes(sportName(query.sportTypeId));
  return thing === '课程' && mayBeTennis ? '按小时约的网球教练用 recommend_coaches 查。' : '';
}

function nothingFound(thing: string, { near, place, query, hasTime, priceText }: Search): string {
  // A keyword takes precedence over a place: when both are given, the name is the likelier reason
  // for finding nothing, and the answer speaks of that alone.
  if (query.keyword) {
    return `已经在 App 内查过了，没有找到和「${query.keyword}」相关的${sportName(query.sportTypeId)}${thing}。${thing === '教练' ? '' : '如果它是一类活动，就如实说 App 里还没有；'}如果是人名或店名，可能是名字不对，或 TA 近期没有排课，可以请用户确认一下。`;
  }
  if (!place) return `没有找到符合条件的${thing}。`;
  // Both parts may be empty, and the sentences below still read properly. With a time and a
  // `priceText` of 「100元以内」 it becomes 「这个时段100元以内」, which is repeated in the words meant for the
  // member.
  const when = (hasTime ? '这个时段' : '') + priceText;
  return (
    `已经按「${near}」的坐标在附近查过了，${when}没有可约的${thing}。` +
    `请如实告诉用户「${near}附近${when}没有」，不要把别处的结果当成「${near}附近」的推荐给他。`
  );
}

/**
 * The proposal runs straight into 「就有」, so it must be a phrase and not empty; callers test that
 * first. For an empty one, `nothing` states that relaxing a condition does not help, so pass an
 * empty proposal only if that is known.
 */
const advice = (proposal: string) => `⚠️ ${proposal}就有，回复时可以这样提议。`;

/** `proposal` is what would find something. */
export const nothing = (thing: string, search: Search, proposal = '') =>
  `${nothingFound(thing, search)}\n查询条件：${search.conditions}。⚠️ 没有符合「${search.heading.replace(/离「.*?」近的在前 · /, '')}」的${thing}，回复时必须说清楚这一点，不要猜别的原因。${otherTool(thing, search)}` +
  (proposal ? advice(proposal) : '单独放宽时间、价格这些条件也没有，不要这样提议。');

/** Nothing that was asked for is to blame. Venues may teach what the app does not list. */
export const noLessons = (search: Search, hasVenues: boolean, taught: string[]) => {
  const { cityName, query } = search;
  const sport = sportName(query.sportTypeId);
  // Used twice below, as the fact and as the quotation for the member, so that both say the same.
  // Without a sport it denies lessons of any kind.
  const none = `App 里${cityName}没有${sport || '任何'}课`;
  const others =
    taught.length > 0
      ? `用户只想要${sport}，就不要提议别的项目；他说别的也行，或只是想动一动，就可以提议那里有课的项目，只有：${taught.join('、')}。`
      : '别的项目在那里也没有课，不要提议。';
  return (
    `⚠️ ${none}，回复时必须说清楚这一点：哪天、什么价格都没有。请如实告诉用户「${none}」，不要说是时间、价格或地点的原因。` +
    others +
    otherTool('课程', search) +
    (hasVenues ? `卡片是${sport}场馆：请用户打电话问有没有课。` : '')
  );
};

export const noPlays = (city: string, sport: string, others: string[]) =>
  `⚠️ App 里${city}哪天都没有${sport}局，回复时必须说清楚这一点，不要提议换时间。${others.length > 0 ? `那里有球局的项目只有：${others.join('、')}。` : '别的项目在那里也没有球局。'}可以提议用户自己发起（create_group_play）。`;

/**
 * Needs at least one entry in `others`: unlike `noPlays`, it has no wording for an empty list.
 */
export const noVenues = (city: string, sport: string, others: string[]) =>
  `⚠️ App 里${city}没有${sport}场馆，回复时必须说清楚这一点，不要提议换时间或价格。那里有场馆的项目是：${others.join('、')}。`;

export const emptyCity = (city: string, others: string[]) =>
  `${city}还没有任何场馆、课程和球局，换条件也没有。请如实告诉用户「${city}还没有开通」，有场馆的城市是：${others.join('、')}。`;

export const notHeeded = (wishes: string[]) =>
  `\n⚠️ 没有用上 ${wishes.join('、')}，因为没有这样的条件，回复时必须说清楚这一点。`;

export const NO_TOPIC = '没有找到符合条件的教学内容。请先问清用户想看什么技术。';

/** Named after the member's word, since only that was wrong. */
export const noSuchName = (thing: string, keyword: string) =>
  `。⚠️ 没有叫「${keyword}」的${thing}，同条件下有这些，回复时必须说清楚这一点。${thing === '教练' ? CLASSES_APART : ''}`;

/** `others` are no videos. */
export const noPosts = (thing: string, keyword: string, sport: string, others: number) =>
  `站内没有关于「${keyword}」的${sport}${thing}。请如实告诉用户，不要编造，也不要拿别的内容代替。` +
  (others > 0
    ? `有 ${others} 条图文：告诉用户，他也想看就不填 video_only 再搜。`
    : `可以换个更短、更常见的词再搜一次，自己讲讲要点，或者查查有没有${sport}课程。`);

/**
 * Remarks in brackets attach directly to the sentence before them, while those starting with 「。⚠️」
 * close it first. Keep to one of these forms, since `found` adds no punctuation between its notes.
 */
export const TAP_TO_BOOK = '（点卡片可直接选好时段下单）';

/** A class has one card, which opens one of its lessons. */
export const OTHER_LESSONS = '（卡片只打开其中一节，其他日期在卡片下面的「另有 N 个时段」里）';

export const TRIALS =
  '（体验课不在课表里：点开场馆的卡片，在「预约体验课」留下电话，教练会打回来安排；已经是那家会员的约不了。价格这里查不到，不要说免费，也不要报价）';

/** What the members of a venue do instead. */
export const hasTrialAt = (venues: string[]) =>
  `。⚠️ 用户在${venues.join('、')}已经申请过体验课，不能再约一次：等教练来电，或给别人约就打场馆电话，回复时必须说清楚这一点。`;

export const noTrialFor = (venues: string[]) =>
  `。⚠️ 用户已经是${venues.join('、')}的会员，那里不再给他安排体验课：可以报班课，或打场馆电话咨询，回复时必须说清楚这一点。给别人约，让那个人用自己的手机号申请就行。`;

export const ONE_EACH =
  '。⚠️ 一个账号只能报一个名额，第二个人（同伴、另一个孩子）要用另一个账号报，回复时必须说清楚这一点。';

/**
 * Worded to go on from 「现在什么都还没订：」 in `found`, so it has no leading stop. The same holds for the
 * other texts of this kind.
 */
export const LESSON_STEPS =
  '用户点开卡片、确认并付款后才算数。一个账号一节课只能报一个名额，第二个人要用另一个账号报；只给别人报一个，用自己的账号就行，确认订单时把联系人改成他。';

export const PLAY_STEPS =
  '用户点开卡片、报名并付款后才算数。一个账号只能报一个名额：同伴要用自己的账号报，「缺1人」的不够两个人。';

export const TRIAL_TIME =
  '。⚠️ 体验课没有固定的时间，价格也没有写，都由教练来电说明，回复时必须说清楚这一点。';

export const NO_TRIAL =
  '。⚠️ 这些是正式课，不是体验课：想先试一次，要在场馆页点「预约体验课」，回复时必须说清楚这一点。哪家有，用 keyword「体验」再查。';

export const otherAges = (names: string[]) =>
  `。⚠️ 「${names.join('」「')}」不收这个年龄，这些课名里没有年龄限制，适不适合看介绍，回复时必须说清楚这一点。`;

/**
 * Meant for fractions: 1.5 hours are rounded up to 2. A whole number would produce a pointless "2
 * hours take 2 hours".
 */
export const wholeHours = (hours: number) =>
  `。⚠️ 教练按整小时约：${hours} 小时要约 ${Math.ceil(hours)} 小时，回复时必须说清楚这一点。`;

export const TWO_PUPILS =
  '。⚠️ 两个人一起上要不要加钱，这里查不到，要在约课时留言问教练，回复时必须说清楚这一点。';

/**
 * Empty for an empty list, so the result can be appended without a check.
 */
export const childrensSports = (sports: string[]) =>
  sports.length > 0 ? `少儿课只有这些项目：${sports.join('、')}。` : '';

export const TRIAL_STEPS = '用户在场馆页提交申请后才算数。';

export const COACH_STEPS =
  '用户点开卡片选时间提交，教练确认后，再到「我的订单」付款。含不含场地费只看教练的自述，没写就是不知道，请他约课时留言问教练；能用的卡付款页会列出。';

export const daysRead = (days: number) => `（查了今天起 ${days} 天，写的是每位最早有空的一天）`;

// What the model must not keep to itself.

export const NOT_ONLINE =
  '。⚠️ 这些场馆还没接入我们的在线预订，营业时间和空场也没有查到，只能按地址和电话自己联系，回复时必须说清楚这一点，别让用户以为点进去就能订。号码不在卡片上，点开才有。';

/** `wish` is what no court has, where that is more than a time. */
export const noFreeCourt = (which: string, wish: string, proposal: string) =>
  `。⚠️ ${wish ? `${which}场馆没有符合「${wish}」` : '这些场馆在这个时段没有可以在线预订'}的空场，回复时必须说清楚这一点。${proposal && advice(proposal)}`;

/** `hours` are there where a single court is too long for one order. */
export function severalOrders(
  venue: string,
  courts: number,
  hours = 0,
  orders: number,
  price: number,
): string {
  // A part that does not apply is `false` and drops out: 2 courts for 3 hours give 「2 片场地打 3 小时」,
  // and 2 courts with `hours` at 0 give just 「2 片场地」.
  const game = joined([courts > 1 && `${courts} 片场地`, hours > 0 && `打 ${hours} 小时`], '');
  const first = hours > 0 ? '，卡片是第一单' : '';
  // `price` has to be the total of all the orders, as nothing is multiplied here. At 0 it is
  // unknown, and no sum is mentioned.
  const total = price > 0 ? `，${courts > 1 ? `${courts} 片` : ''}共 ${yuan(price)}` : '';
  // There is no stop at either end, so whoever puts this into a text supplies the punctuation.
  return `⚠️ ${venue}：${game}超过一单的上限，要分 ${orders} 单订${first}${total}，回复时必须说清楚这一点`;
}

export const noLessonCard = (venue: string) =>
  `⚠️ ${venue}没有在售的培训卡（课时卡），回复时必须说清楚这一点`;

export const noSuchCourt = (venue: string, kind: string) =>
  `⚠️ ${venue}没有叫「${kind}」的场地，回复时必须说清楚这一点`;

export const opensAt = (venue: string, opening: string) =>
  `⚠️ ${venue} ${opening} 才开门，回复时必须说清楚这一点`;

export const notCancellable = (venue: string, hours: string) =>
  `⚠️ ${venue} ${hours} 付款后取消不了，回复时必须说清楚这一点`;

/**
 * Both arguments are strings and easily swapped: `lastDay` is the latest day that can be booked
 * now, `opens` is when the wanted date becomes bookable.
 */
export const notOpenYet = (lastDay: string, opens: string) =>
  `。⚠️ 这个日期的场要到 ${opens} 才能订，现在最晚能订到 ${lastDay}，回复时必须说清楚这一点，并提议换个近一点的日期。`;

export const otherHours = (venues: string, hours: string) =>
  `。⚠️ ${venues}没有符合「${hours}」的空场，卡片上是最接近的时间，回复时必须说清楚这一点。`;

/** `proposal` is the time at which it would cost less: empty when there is none, left out when that is not known. */
export function tooDear(price: string, proposal?: string): string {
  const otherTime = proposal ? advice(proposal) : '换个时段、换一天也没有，不要这样提议。';
  // `undefined` must stay distinct from an empty string. With a default of '' the model would be
  // told that no other time is cheaper, although nobody had looked.
  return `。⚠️ ${price}的没有，这些都更贵，回复时必须说清楚这一点。${proposal === undefined ? '' : otherTime}`;
}

export const NO_TIME_ASKED = '。没有指定日期和时间，所以还没查空场；用户说了之后，带上日期和时间再查一次。';

export const VENUE_PAGE =
  '（点开卡片是场馆页：有电话、「在线购卡」「预约体验课」，最下面是「投诉建议」（只能写字），场馆的回复在「消息」里。要订场，就带上日期和时间再查）';

export const GRID_PAGE =
  '（这些卡片打开的是选时段的页面；电话、买卡、投诉在场馆页：点它右上角的店铺图标进「场馆主页」，或把馆名填在 keyword，不填日期再查）';

export const onlyClasses = (keyword: string, unheeded: string) =>
  `。⚠️ 按小时约的教练${keyword ? `里没有「${keyword}」` : '目前只教网球'}，这些是相关的班课${unheeded && `，没有按${unheeded}筛选`}，回复时必须说清楚这一点。`;

export const teachesAt = (coach: string) =>
  `（「${coach}」是教练，不是场馆：这是 TA 上课的地方，投诉、咨询都在这一页）`;

export const otherBranch = (keyword: string, club: string) =>
  `。⚠️ 没有「${keyword}」，${club}在这个城市的场馆是这些，回复时必须说清楚这一点。`;

export const NO_CARD_PRICE = '。⚠️ 卡片上写的是场地的价格，不是会员卡的价格，回复时必须说清楚这一点。';

/**
 * Added by `found` itself whenever `wantsMove` is set. It may stand below that function because it
 * is read only when `found` is called, after the module has loaded.
 */
const MOVE_FIRST =
  '。⚠️ 已经订好的不会自动换：要先在「我的订单」退掉，再订新的，不然要付两份钱，回复时必须说清楚这一点。';

export const NO_DISCOUNT =
  '。⚠️ 有没有老人、学生这样的优惠，这里查不到，要打电话问，回复时必须说清楚这一点。';

export const NO_BALANCE =
  '。⚠️ 用户卡里还有多少、够不够付，这里查不到，要到「我的会员卡」看，回复时必须说清楚这一点。';

const NO_POSITION = '（不知道用户在哪，没有按远近排：要找近的，先问他在哪一带，填在 near 再查）';

/**
 * The stricter counterpart of `NO_POSITION`, for a member who asked for something near: here the
 * model has to admit the missing order and ask, not merely know of it.
 */
const NOT_NEAR = '。⚠️ 不知道用户在哪一带，没有按远近排，回复时必须说清楚这一点，并问他在哪。';

export const notPublished = (date: string) =>
  `⚠️ ${date} 的课表还没有排出来，回复时必须说清楚这一点，不要说那天没有课。`;

export const TRIAL_LESSONS = '（体验课；没有合适的，还可以在场馆页「预约体验课」留下电话）';

export const misheard = (words: string, name: string) =>
  `。⚠️ 没有「${words}」，这是「${name}」，回复时必须说清楚这一点，并问是不是这位。`;

export const ONLY_BY_THE_HOUR = '。⚠️ 没有相关的班课，但这些网球教练可以按小时约，回复时必须说清楚这一点。';

export const otherGender = (coach: string, gender: string) =>
  `。⚠️ 「${coach}」不是${gender}教练，回复时必须说清楚这一点。`;

export const OTHER_COACH =
  '。⚠️ 找到了这个名字，但 TA 教网球，或者不符合用户的其他条件，回复时必须说清楚这一点。';

export const otherLessons = (keyword: string, which: string) =>
  `。⚠️ 用户要的${which}没有「${keyword}」的课，这些是其他${which}的，回复时必须说清楚这一点。`;

export const otherSkills = (tags: string[]) =>
  `。⚠️ 擅长${tags.join('、')}的教练这个时间没空，这些有空的擅长别的，回复时必须说清楚这一点。`;

export const someTags = (tags: string[]) =>
  `。⚠️ 没有教练同时擅长${tags.join('、')}，每位只擅长其中一部分，回复时必须说清楚这一点。`;

/**
 * For 2 hours it denies two in a row, not that the coaches have any free time; for 1 hour it
 * simply says they are not free. With `hasOthers` the text refers to times written below it, so
 * these must follow.
 */
export const noCoachFree = (hours: number, hasOthers: boolean) =>
  `。⚠️ 这几位教练在这个时间都没${hours > 1 ? `有连着 ${hours} 小时的` : ''}空，回复时必须说清楚这一点，并${hasOthers ? '提议下面写的时间' : '换一天再查'}。`;

/**
 * The last sentence announces the closest free times, so they have to come right after it.
 */
export const coachNotOpen = (day: string, lastDay: string) =>
  `。⚠️ 教练${day}的时间还没开放预约，现在最晚能约到 ${lastDay}，回复时必须说清楚这一点，不要说没空。下面是离那天最近的空。`;

export const BY_THE_HOUR = '（一格 1 小时。用户要连着上更久，就填 hours 再查，不要自己推算）';

export const HOURS_NOT_READ = '（没有查哪天有空：用户说了日期，就带上 date 再查）';

/** A card opens one slot. */
export const ONE_SLOT = '（卡片选好的是其中一场：用户要连着打更久，就请他点开后多选几格）';

export const NOT_FOR_CHILDREN = '（课名里没写「成人」，这些是不限少儿的班，适不适合看介绍）';

/** `next` is the first lesson with a place on another day. */
export const allFull = (next: string) =>
  `。⚠️ 这些课都满员了，${next ? `最近有位的是 ${next}` : '其他日子也没有位'}，回复时必须说清楚这一点。`;

export const NO_SINGLES = '。⚠️ 没有写明是单打的球局，回复时必须说清楚这一点。';

export const tooFewPlaces = (people: number) =>
  `。⚠️ 没有一局还够 ${people} 个人，回复时必须说清楚这一点。想一起打，可以自己订场（recommend_venues）。`;

export const playsNotPublished = (date: string) =>
  `⚠️ ${date} 的球局还没有排出来，回复时必须说清楚这一点，不要说那天没有局。`;

export const NOT_OWN =
  '。⚠️ 这些是别的球局，不是用户订好的那场。订的是场地，就按场收费，同伴直接来，人数上限看场馆须知；是球局，同伴才要另外报名，回复时必须说清楚这一点。';

export const NO_REGULARS =
  '。⚠️ 这些球局只打一次，不是固定的搭子：要长期一起打的人，在「首页」的「找搭子」里找，回复时必须说清楚这一点。';

export const UNPAID_PLAY =
  '。⚠️ 用户已经下单，还没付款：点卡片「继续支付」，付了才算报上，回复时必须说清楚这一点。';

export const noneToJoin = (canWait: boolean) =>
  `。⚠️ 这些球局都满员了，或者用户已经报名，${canWait ? '只能候补' : '没有能再加入的'}，回复时必须说清楚这一点。`;

/**
 * `others` matters only if something was found: 2 found and 3 others mention the 3, while 0 found
 * gives the warning whatever `others` is. The parameter `found` hides the function of that name
 * here.
 */
export const roofNote = (roof: string, found: number, others: number) =>
  found > 0
    ? `（只列了${roof}的${others > 0 ? `，另有 ${others} 家不是` : ''}）`
    : `。⚠️ 没有查到${roof}的场地，回复时必须说清楚这一点。`;

export const notShared = (price: string) =>
  `。⚠️ 价格是整片场地的，没有按每人 ${price} 元筛选，回复时必须说清楚这一点。`;

export const otherRoof = (venue: string, roof: string) =>
  `⚠️ ${venue}只有一部分场地在${roof}，卡片选好的不是：要点开后自己选，回复时必须说清楚这一点`;

export const otherSport = (sport: string) =>
  `。⚠️ 这里没有${sport}场地，只有别的项目，回复时必须说清楚这一点。`;

export const READY_TO_CREATE = '已准备好发起球局的入口，请用户点击「去发起球局」填写时间/人数/费用并发布。';

export const otherCity = (wanted: string, current: string) =>
  `⚠️ 表单最上面的城市是${current}，要先在那里改成${wanted}，才会召集${wanted}的球友，回复时必须说清楚这一点。`;

export const MAYBE_NO_CHILDREN = '（没写收不收孩子，报名前先问场馆）';

export const TWO_HOURS = '结束时间先放在两小时后，订场也要订两小时。';

export const UNCLEAR_FOR_CHILDREN = '。⚠️ 这些课没写收不收孩子，报名前先问场馆，回复时必须说清楚这一点。';

/** A complaint has no place there. */
export const LESSON_PAGE =
  '（这些卡片打开的是课程页，有电话，没有「投诉建议」：点它右上角的店铺图标进「场馆主页」，或用 recommend_venues 只填 keyword 查那一家）';

export const NO_DAY = '哪天用户没说，表单先放了今天，请他改。';

export const noHour = (start: string) => `几点开始用户没说，表单先放了 ${start}，请他改。`;
