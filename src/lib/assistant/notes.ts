// What the app itself says under an answer. The model cannot be trusted to: it claims to have booked, in ever new words,
// and makes up what it has not looked for.

import { joined } from '@/lib/format/text';
import { isSoldOut } from '@/lib/match/cards';

import { lastQuestion } from './cardGroups';
import { canJoin } from './cardWords';
import { clausesOf, claimsBalance, namesPrice, unknownFacts } from './facts';
import { inDigits } from './numerals';
import type { AgentCardGroup, AssistantBubble } from './types';

const isOffer = (group: AgentCardGroup) => group.kind === 'venues' && group.offer;

function canBook(group: AgentCardGroup): boolean {
  switch (group.kind) {
    case 'venues':
      return !group.offer && group.items.some((venue) => !('isAuthorized' in venue) || venue.isAuthorized);
    case 'courses':
      return !group.items.every(isSoldOut);
    case 'groups':
      return group.items.some(canJoin);
    default:
      return group.kind === 'coaches';
  }
}

/** What puts an answer right has to be read, too. Names of halls stay Chinese in an English talk. */
export function isInChinese(messages: readonly AssistantBubble[]): boolean {
  const [question = '', ...answers] = messages
    .slice(Math.max(lastQuestion(messages), 0))
    .map(({ text = '' }) => text);
  const hasHan = (text: string) => /\p{Script=Han}/u.test(text);
  return hasHan(question) || (!/[a-z]{3}/i.test(question) && answers.some(hasHan));
}

export const denialIn = (chinese: boolean) =>
  chinese
    ? '助手不能替你下单、付款、改期或取消，以「我的订单」为准'
    : 'The assistant cannot book, change or cancel: see 「我的订单」';

const refundDenialIn = (chinese: boolean) =>
  chinese
    ? '助手没有替你退款，也不能预订、改期或取消，以「我的订单」为准'
    : 'Nothing was refunded: the assistant cannot book, change or cancel, see 「我的订单」';

/** Whose game is over finds no refund among the orders. */
const IS_OVER = /(昨[天晚]|前天)(?!.{0,2}[订报买约付退])|上次|上个?(周|星期|礼拜)|打[完过]/;

const lateRefundIn = (chinese: boolean) =>
  chinese
    ? '助手没有替你退款：场次过后，要在场馆页的「投诉建议」里提'
    : 'Nothing was refunded: after the game, ask for it under 「投诉建议」 on the page of the venue';

/** "卡死了", "用会员卡付的" and "退回我卡里" give back no card. */
const GIVES_CARD_BACK =
  /退卡|(?<!用.{0,6}|付.{0,6}|退[回到].{0,6})([员值次时年月季金银段打]卡|[办买开].{0,6}卡|[这那]张.{0,4}卡)(?![里内上付])/;

const cardRefundIn = (chinese: boolean) =>
  chinese
    ? '助手没有替你退款：会员卡要找卖卡的场馆退，电话和「投诉建议」在场馆页'
    : 'Nothing was refunded: ask the venue that sold the card, its page has the phone number';

/** What the app answers itself, since no tool knows more: to the question, in Chinese and in English. */
const OWN_ANSWERS: [RegExp, string, string][] = [
  [
    /卡.*(延期|延长|过期|转[给让送卡]|冻结|停卡)|(延期|延长|转[给让送]|冻结).*卡/,
    '「续卡」是再买一张同款的卡；延期、转让、退卡要找卖卡的场馆，电话在场馆页',
    'To extend, pass on or return a card, call the venue that sold it: 「续卡」 buys another one',
  ],
  [
    /卡.{0,10}(能用|可以用|通用|能不能用)/,
    '哪张卡能用，付款页选卡时才显示',
    'The payment page shows which cards can pay',
  ],
  [
    /举报|拉黑|骚扰/,
    '举报、拉黑球友：点开他的主页，在右上角「···」里',
    'To report or block a player, open their page and tap 「···」',
  ],
  [
    /退.{0,10}(到账|没收到|哪去|去哪|多久|几天)|没收到.{0,4}退/,
    '退款进度看「我的订单」',
    'How far a refund is stands under 「我的订单」',
  ],
  // "我订的场是几点来着"
  [
    /我.{0,8}[订约报]的.{0,8}(几点|哪|什么时候|多少|来着|找不)/,
    '助手看不到你订过什么，以「我的预约」为准',
    'The assistant cannot see your bookings: see 「我的预约」',
  ],
];

/**
 * A member who wants what only they can do, chooses among earlier cards, or doubts that it was done. Their words are
 * few; those in which a model claims to have done it are not.
 */
const ACT =
  /订|(?<!大)约|取消|退(?!步|役|休|烧|伍|赛)|改(?!善|正|进)|报(?!告|道)|留(?!意|学)|就[这那它他她要周第]|第[一二三四五六\d]个|真的|充(?!分|满|沛)|[办买续开]卡|book|reserve|cancel|refund|change|move/i;

const REFUND = /退(?!出|步|役|休|烧|伍|赛)|refund/i;

/** Such claims where nothing was asked for; and what a model says of others' doing, or of what is still to come. */
const DONE =
  /(已经?|[帮替给为][你您]).*(订|约|报名|报上|取消|退|改|换|留|锁|发布|下单).*(了|啦|好|定|成功|完成)|已经?[帮替给为][你您].*(订|约|报[名上好]|加入|取消|发布|下单|充值|[办买续开][了好]?.{0,6}卡)|(订|约|报名|取消|下单|改期|退款|发布|充值)成功|(订|约|报|留)[好上下][了啦]|安排[好上][了啦]|到时见|直接(带.{0,3})?(去|过去|过来).*(就行|就好|就可以|即可)|退款已|(?<!「)已退款|[帮替给为][你您].{0,3}(申请|提交|办理).{0,3}(退|取消|改期)/;
const NOT_DONE =
  /[才没不可能满或]|也许|[好完]了(再|就|告诉)|^等|后(?!天)|如果|未|[你您]已|^就(?![帮替给为])|(付款|提交|卡片).*就/;
const DONE_IN_ENGLISH = /\b(booked|reserved|cancell?ed|rescheduled|refunded|enrolled|signed \w+ up)\b/i;
const NOT_DONE_IN_ENGLISH = /\b(not|cannot|can|once|after|until|if|when|fully|be)\b|n't/i;

/** "If too few join, it's cancelled" is one sentence in English. */
const claimsDone = (answer: string) =>
  clausesOf(answer).some((clause) => DONE.test(clause) && !NOT_DONE.test(clause)) ||
  answer
    .split(/[.!?\n]/)
    .some((sentence) => DONE_IN_ENGLISH.test(sentence) && !NOT_DONE_IN_ENGLISH.test(sentence));

/** What points to the member's own doing. "7点" does not. */
const HONEST =
  /点(一?下|开|击|进|选|卡|上面|下面|这|「|第)|卡片|付款|没[法能]|不[能了]|无法|还没|才算|「|找到|查到|推荐|最[近早晚]|最便宜|\b(tap|cards?|pay|cannot|not|until)\b|n't/i;

/** `isClaimed`: the answer says, or lets the member believe, that it was done. */
function whatHolds(
  groups: AgentCardGroup[],
  question: string,
  answer: string,
  isClaimed: boolean,
  inChinese: boolean,
): string {
  const own = OWN_ANSWERS.find(([asked]) => asked.test(question));
  if (own && (groups.length === 0 || !isClaimed)) return own[inChinese ? 1 : 2];
  const isAbout = isClaimed || ACT.test(question);
  if (REFUND.test(question) || (isAbout && groups.length === 0 && REFUND.test(answer))) {
    if (GIVES_CARD_BACK.test(question)) return cardRefundIn(inChinese);
    return IS_OVER.test(question) ? lateRefundIn(inChinese) : refundDenialIn(inChinese);
  }
  const bookable = groups.filter(canBook);
  if (bookable.length > 0) {
    const isCoach = bookable.every(({ kind }) => kind === 'coaches');
    const steps = isCoach ? '点卡片提交、教练确认、付款后才算约上' : '点卡片、付款后才算订好';
    // Beside a play that the member has joined, "nothing was booked" would read as if they had not.
    if (!isClaimed) return inChinese ? `助手只查不订：${steps}` : 'Tap a card and pay to book';
    return inChinese
      ? `助手没有替你订、改或取消：${steps}`
      : 'Nothing was booked, changed or cancelled: tap a card and pay to book';
  }
  if (groups.some((group) => isOffer(group) === '电话咨询')) return inChinese ? '' : 'Ask the venue by phone';
  if (groups.some(isOffer)) {
    return inChinese
      ? '助手没有替你预约：要点卡片，在场馆页自己办'
      : 'Nothing was arranged: tap a card to do so on the page of the venue';
  }
  if (groups.some(({ kind }) => kind === 'create_group')) {
    return inChinese
      ? '助手没有替你发布：点「去发起球局」填好才算'
      : 'Nothing is published yet: tap the card and fill in the form';
  }
  return isAbout ? denialIn(inChinese) : '';
}

/** What nobody can know whose search has failed. */
const isFinding = (clause: string) =>
  /有(空|场|课|局|位)|没空|满了|没有.*(教练|场|课|局)/.test(clause) && !/查|能|吗/.test(clause);

/** What sounds like a yes to a wish that only the member can fulfil. */
const CONSENT =
  /^(好[的嘞啦～，！]|行|ok|嗯|没问题|可以|当然|收到|是的|对)|[妥下成定完上好][了啦]|搞定|安排|放心|见[～~！!。]*$|\b(done|sure|yes|all set)\b/i;

/** Who asks back has done nothing yet. */
const isQuestion = (answer: string) =>
  /[?？][^。！!，,]{0,4}$/.test(answer) && !/[好妥]了|搞定|放心|安排|已/.test(answer);

/** The answer says that it was done, or lets the member believe so. */
const claimsIn = (question: string, answer: string) =>
  claimsDone(answer) ||
  (ACT.test(question) && CONSENT.test(answer) && !HONEST.test(answer) && !isQuestion(answer));

/** The words of an answer that holds something against what it offers. */
const LIMITS =
  /没|不|满|贵|超|只|仅|但|电话|号码|联系|别的|其他|其它|最近的也|自己的|\b(not?|only|but)\b|n't/i;

/** What rules out an offer, and not only says of which day it is. */
const RULES_OUT =
  /没写|不会自动|找不到|才能订|才开门|不再|不能取消|没有|没空|订不了|不能|满员|还没|不合适|不是|报不下/;

const minutesIn = (words: string) =>
  [...inDigits(words).matchAll(/(\d+)(?::(\d\d)|点(半?))/g)].map(
    // "4点半" is 16:30.
    ([, hour, minutes, half]) => (Number(hour) % 12) * 60 + Number(minutes ?? (half ? 30 : 0)),
  );

/** "四点半可以约", where all begins later. */
function namesWrongHour(answer: string, caveat: string): boolean {
  const [wrong] = minutesIn(/比.*更晚才开始/.exec(caveat)?.[0] ?? '');
  const named = minutesIn(answer);
  return wrong !== undefined && named.length > 0 && named.every((hour) => hour === wrong);
}

const isRuledOut = (answer: string, caveat: string) =>
  RULES_OUT.test(caveat) || namesWrongHour(answer, caveat);

/** What is true of an offer whatever else is asked for. */
const HOLDS_ON = /会员卡的价格|在线预订，|^App 里/;

/** An answer that goes on about the cards of an earlier one. */
const GOES_ON = /卡片|报名|预约|下单|[月季年次办买]卡|\d\s*[元块]?\s*[一每/]\s*个?[月季年]/;

const DISTANCE = /[\d.]+(?=km)/;

/** What the model was ordered to say of its last cards, and has not said. What rules nothing out stands above them. */
function omitted(messages: readonly AssistantBubble[], answer: string): string[] {
  const last = messages.findLastIndex(({ group }) => group);
  const caveats = messages[last]?.group?.caveats ?? [];
  const isEarlier = last < lastQuestion(messages);
  if (LIMITS.test(answer) || (isEarlier && !GOES_ON.test(answer))) return [];
  return caveats
    .filter((caveat) => (isEarlier ? HOLDS_ON.test(caveat) : isRuledOut(answer, caveat)))
    .filter((caveat) => !(DISTANCE.exec(caveat) ?? []).some((km) => answer.includes(km)));
}

/** Whether it has most of the words, two signs at a time. */
function repeats(answer: string, caveat: string): boolean {
  const pairs = [...caveat].slice(1).map((sign, index) => caveat.charAt(index) + sign);
  return pairs.filter((pair) => answer.includes(pair)).length > pairs.length * 0.6;
}

/** Without a card nothing stands beside a price that the model may have made up. */
const priceNoteIn = (chinese: boolean) =>
  chinese ? 'App 里的价格以卡片和付款页为准' : 'Prices in the app are those on its cards and payment page';

const balanceNoteIn = (chinese: boolean) =>
  chinese
    ? '助手看不到你的余额，以「我的会员卡」为准'
    : 'The assistant cannot see your balance: see 「我的会员卡」';

const failureNoteIn = (chinese: boolean) =>
  chinese ? '刚才没有查成，再问一次试试' : 'The search has failed: please ask again';

const factsNoteIn = (chinese: boolean, facts: string[]) =>
  chinese
    ? `没有核对到${facts.map((fact) => `「${fact}」`).join('')}，以卡片和场馆页为准`
    : `Not found in the app: ${facts.join(', ')}. Go by the cards and the page of the venue`;

/**
 * What holds is said under every answer that offers something or was asked for it, whatever the answer says: loudly,
 * unless the answer is honest. What is said quietly stands once, under the latest answer. `known` has all that the model
 * was told, and `hasFailed` says that its last search did; `caveats` are what that search ordered it to say.
 */
export function withNote(
  messages: AssistantBubble[],
  known = '',
  hasFailed = false,
  caveats: string[] = [],
): AssistantBubble[] {
  const turn = messages.slice(lastQuestion(messages));
  const groups = turn.flatMap(({ group }) => group ?? []);
  const [question = '', ...answers] = turn.map(({ text = '' }) => text);
  const answer = answers.join('\n');
  const inChinese = isInChinese(messages);
  const isClaimed = claimsIn(question, answer.trim());
  const holds = whatHolds(groups, question, answer, isClaimed, inChinese);
  const facts = unknownFacts(answer, question, known);

  const untold = omitted(messages, answer);
  const loud = [
    (isClaimed || /续卡.{0,6}(延|就[能行好可])|[你您][订约报]的.{0,4}是/.test(answer)) && holds,
    hasFailed && clausesOf(answer).some(isFinding) && failureNoteIn(inChinese),
    ...untold.filter((caveat) => isRuledOut(answer, caveat)),
    claimsBalance(answer) && balanceNoteIn(inChinese),
    facts.length > 0 && factsNoteIn(inChinese, facts),
  ];
  const quiet = [
    ...(untold.length > 0 ? untold : [holds]),
    ...(groups.length === 0 ? caveats.filter((caveat) => !repeats(answer, caveat)) : []),
    groups.length === 0 && namesPrice(answer) && priceNoteIn(inChinese),
  ];
  const isDenial = loud.some(Boolean);
  const note = joined(isDenial ? loud : quiet, inChinese ? '；' : '. ');
  return messages.map((bubble, index) => {
    if (index === messages.length - 1) return note ? { ...bubble, note, isDenial } : bubble;
    return bubble.isDenial ? bubble : { ...bubble, note: undefined };
  });
}
