// What the member's own words tell, clause by clause.

import type { Raw } from '@/lib/read/fields';

import { namesChildren } from './names';
import { inDigits } from './numerals';
import { wordsOf } from './readArgs';

/** Numbers as digits, and one word for each thing. */
export const plain = (words: string) =>
  inDigits(words.replaceAll('俩', '两个').replaceAll('仨', '三个'))
    .replace(/(\d)\s*(个钟头?|个点(?!儿)|钟头|h\b)/gi, '$1小时')
    .replace(/(\d)个?半小时/g, '$1.5小时')
    .replace(/(\d(?:点半?)?)[~～](?=\d)/g, '$1到')
    .replace(/不[要花]钱/g, '免费')
    .replaceAll('露天', '室外')
    .replaceAll('整场', '全场');

/** What is refused or taken back. "行不行" and "别的" are none of these. */
const REFUSED =
  /^(不用|不要|不想|不是|别(?![的人])|除了|怕|怎么|.{2}好$)|太(?![好棒])|(?<!行)不行|(?<!够)不够|(?<!对)不对|不[打学游踢练去]了|(?<!还是.{0,6})算了/;

/** What is told, of the past or of what stands in the way. */
const TOLD =
  /没空|有事|有会(?!员)|开会|昨|前天|(?<![早晚])上个?(周|星期|礼拜|[次回月])|打了|[打去来]不[了成]|多收|扣了|退[款掉了钱]|坏了|落[在下那]|丢了|[付订报约买]好?了|[加上]班|\d点半?(?!.?前).{0,4}(放学|下课|下班|到家|出车|接[孩娃他她人]|[得要]走|交班|出发)|下[雨雪]|(放学|下班)\d|上学|(平时|一般|通常)(?!.*[只行可空])|上课了|刚(?!学|开始)|打[完过]|提前|迟到|地铁\d|开车|车程/;

/** Who asks for money back tells of one game in several clauses. */
export const COMPLAINS = /退(钱|款|费|了|我|1半)|给我退|投诉|多收|多扣|扣了|赔/;
const BOOKS = /再[订约给帮来]|[想要](订|约|打|学|找|去)|订(?![单的了])|重新|帮我[看查找订约]|换[个家1]/;

/** "那个场是室外的吧" */
const ASKED = /(?<!还)是.*[吧吗么呢]$/;

/** "男的也行" */
const OPEN = /也.?(行|可以|能|成|好)|无所谓|不1定|别的(球|项目|运动)/;

export type Wishes = ReturnType<typeof wishesIn>;

/** A message in what it wishes for, what would do as well, and what it refuses. People part their clauses by blanks. */
export function wishesIn(said: string) {
  const isPast = COMPLAINS.test(plain(said)) && !BOOKS.test(plain(said));
  const clauses = plain(said).split(/[\s，,。！？!?；;~～]+/);
  const kindOf = (clause: string, index: number) => {
    if (isPast || TOLD.test(clause)) return 'told';
    if (OPEN.test(clause)) return 'open';
    const isTurnedDown = /^[那这]?太(?![好棒])/.test(clauses[index + 1] ?? '');
    return REFUSED.test(clause) || isTurnedDown ? 'refused' : ASKED.test(clause) ? 'asked' : 'wished';
  };
  const of = (kind: string) => clauses.filter((clause, index) => kindOf(clause, index) === kind);
  return { wished: of('wished').join(' '), open: of('open').join(' '), refused: of('refused') };
}

/** The one of its kind that is wished for, if no other would do as well. */
export function wishIn({ wished, open }: Pick<Wishes, 'wished' | 'open'>, kind: RegExp): string {
  const [wish = '', other] = new Set(wished.match(kind));
  return other || open.search(kind) >= 0 ? '' : wish;
}

/** What the latest message that speaks of its kind wishes: "两片场" stands when "八点到十点" follows. */
export function standing(talk: readonly string[], kind: RegExp) {
  const speaks = (words: string) => words.search(kind) >= 0;
  const latest = talk
    .map(wishesIn)
    .findLast(({ wished, open, refused }) => speaks(wished) || speaks(open) || refused.some(speaks));
  return latest ?? wishesIn('');
}

/** The last number of its kind: whoever names two corrects the first. */
export const lastNumber = (words: string, kind: RegExp) =>
  Number([...words.matchAll(kind)].at(-1)?.slice(1).find(Boolean) ?? 0);

export function only<T>(found: T[]): T | undefined {
  const [first, other] = new Set(found);
  return other === undefined ? first : undefined;
}

const ADULT = 18;

/** "6岁", "他11了", "六十多" and the years of school: "三年级", "初一" */
const AGE =
  /(\d{1,2})\s*岁|(?:我(?=\d\d(?:[\s，,。了]|$))|[他她娃都]|孩子|儿子|女儿|闺女|老[大2]|今年|刚?满|(?<=岁.{0,4}1个))\s?(\d{1,2})(?=[了想也刚还零岁]|[，,。！？]|\s(?![人个块元点月号节片])|$)|([5-9]0)多(?![分块元人个])|([1-6])年级|初([1-3])(?!\d)|高([1-3])(?!\d)/g;
const YEARS_BEFORE = [0, 0, 0, 6, 12, 15];

/** "我自己也想学", after all that was said of the children. */
const FOR_SELF = /我自己|我也?想[学打练上]|成人|大人/;

/** What was said since then. */
function sinceOwnWish(talk: string[]): string[] {
  const own = talk.findLastIndex((words) => FOR_SELF.test(words) && !namesChildren(words));
  return talk.slice(Math.max(own, 0));
}

/** Of those for whom it is, as they were named last: "我38，儿子6岁，女儿11岁". A parent is not meant. */
function agesIn(talk: string[]): number[] {
  const named = talk
    .map((words) =>
      [...plain(words).matchAll(AGE)].map(([, ...found]) => {
        const index = found.findIndex(Boolean);
        return Number(found[index]) + (YEARS_BEFORE[index] ?? 0);
      }),
    )
    .filter(({ length }) => length > 0);
  const last = named.at(-1) ?? [];
  // "7岁不行啊" does not forget the other child.
  const ages = named.find((each) => last.every((age) => each.includes(age))) ?? [];
  const children = ages.filter((age) => age < ADULT);
  const [one = '', other] = new Set(talk.at(-1)?.match(/老[大二]|[大小]的(?=那?个)/g));
  if (children.length > 1 && one && !other) {
    return [one.includes('大') ? Math.max(...children) : Math.min(...children)];
  }
  return children.length > 0 ? children : ages;
}

const RELATIVES =
  '老[公婆]|媳妇|朋友|同[事学]|闺蜜|室友|家人|爸|妈|对象|[男女]朋?友|孩子|儿子|女儿|闺女|娃|弟弟|妹妹|哥哥?|姐姐?';

/** Two who both want a place, and nothing less: "我们在望京" and "帮我们老总约" are said by one, for one. */
const PARTY = new RegExp(
  [
    '([我咱]们?|姐[弟妹]|兄[弟妹]|[父母][子女]|夫妻)(2个|1起)',
    '[2-9]个([男女]?[孩娃]|小[孩朋]|大人|儿子|女儿)(?!的[爸妈])|双胞胎|老大.*老2|老2.*老大',
    `我[和跟](${RELATIVES})(?=[\\s，,]|$)`,
    `[和跟带]我?(${RELATIVES}).{0,3}(1起|1块|都|想|要|去|来|打|学|上课|报)`,
    `(${RELATIVES}|我们)[也都](想|要|去|来|打|学|报|1起)`,
  ].join('|'),
);

const PEOPLE = /们(\d)个|(?<![缺差满]|\d)(\d{2,}|[2-9]) ?个?(?:人(?![均民制局场])|老?同[学事]|朋友|队友)/g;

/** "那老大单独请个教练" */
export const ALONE = /单独|我自己|1对1|就我?1个人|老[大2]|[大小]的那个/;

/** How many take part, if the message speaks of it. */
function partyIn(message: string): number | undefined {
  // "找个人单打，就俩人那种" is said by one.
  const own = plain(message).replace(/找\d?个?(人|搭子|球友|伴).{0,12}/g, '');
  const counted = lastNumber(own, PEOPLE) || (PARTY.test(own) ? 2 : 0);
  return counted || (ALONE.test(own) ? 1 : undefined);
}

export const saysNumber = (number: number, args: Raw) =>
  new RegExp(`(?<!\\d)${number}(?!\\d)`).test(plain([args.talk].flat().map(wordsOf).join('\n')));

/** "人均别超20" */
export function isPerHead(price: number, args: Raw): boolean {
  const talk = plain([args.talk].flat().map(wordsOf).join('\n'));
  const amount = `(?<!\\d)${price}(?!\\d)`;
  const shared = `(人均|[每1]个?人|AA)\\D{0,4}${amount}|${amount}\\D{0,2}([每1]个?人|人均)`;
  return price > 0 && new RegExp(shared, 'i').test(talk);
}

export const asksForPage = (said: string) =>
  COMPLAINS.test(plain(said)) || /电话|咨询|体验课|[办买购].{0,6}卡/.test(plain(said));

const COURT_KIND = /[全半]场(?!时间)|VIP/gi;

const ROOF = /室[内外]/g;

const OTHER_CARD = /(老年|老人|公交|交通|学生|银行|信用|医保)[卡证]/g;
const OWN_CARD = /余额|卡[里内上]?.{0,3}(还有|还?剩|够不够)|(够不够|还剩).*卡/;
const CARD_PRICE = /[办买充开].{0,6}卡|卡.{0,6}(多少|价|贵|便宜|哪|怎么|吗)|有.{0,6}卡/;

export function heardFrom(args: Raw) {
  const said = wordsOf(args.said);
  const keyword = wordsOf(args.keyword);
  const talk = [args.talk].flat().map(wordsOf);
  const all = plain(talk.join('\n'));
  const party = talk.map(partyIn).findLast(Boolean) ?? 0;
  const current = sinceOwnWish(talk);
  const ages = agesIn([...current, keyword]);
  const { refused, ...wishes } = wishesIn(said);
  const { wished } = wishes;
  const refusedRoof = wishIn({ wished: refused.join(' '), open: '' }, ROOF);
  return {
    /** "10个人"; 0 where nobody has counted them. */
    people: (party > 1 && party) || 2 * lastNumber(all, /([2-9]|\d{2,}) ?(?:对|v|vs|打) ?\d/gi),
    /** What a venue may have beside other courts. */
    courtKind: (standing(talk, COURT_KIND).wished + keyword).match(COURT_KIND)?.at(-1) ?? '',
    courtNumbers: [...new Set((wished + keyword).match(/\d+号场/g))],
    roof:
      wishIn({ ...wishes, wished: `${keyword} ${wished}` }, ROOF) ||
      (refusedRoof && (refusedRoof === '室内' ? '室外' : '室内')),
    /** Perhaps names: "别给我飞羽" */
    refused: refused.flatMap(
      (clause) => /^(?:别(?:再?给我|推荐|来|选)?|不(?:要|想去)|除了)([^\d]{2})/.exec(clause)?.[1] ?? [],
    ),
    ages,
    isForChildren: ages.some((age) => age < ADULT) || namesChildren(current.join() + keyword),
    isForAdults: /我[爸妈]|老人|爷爷|奶奶|外[公婆]|成人|大人/.test(said) && !namesChildren(said),
    isParty: party > 1,
    /** "下周三才到上海" */
    isFromThen: /才(到|回|能|有空)|还没[到回]|[以之]后|搬/.test(all),
    isSingles: /单打/.test(wished) && !/双打/.test(wished),
    /** "晚上" begins at no hour. */
    isHourNamed: !said || /\d\s*[点:：]/.test(standing(talk, /\d\s*[点:：]|[早晚]|[上中下]午/).wished),
    hasBudget: /预算|总共|1共|合计|加起来/.test(all) && !/[每1]小时\D{0,4}\d/.test(all),
    wantsNear: /近(?!期|况)|旁边/.test(wished),
    wantsFree: /(?<!车|公交|地铁)免费(?!停车|体验|试|[借取])/.test(wished),
    wantsRegular: /固定|长期|每个?(周|星期|礼拜|天|晚)/.test(said),
    wantsTrial: /先试|试1?[次节堂]|试听|试课|体验(?![卡好差])/.test(wished),
    /** Who was in has to get out first. */
    wantsMove:
      (/[换改挪调延推](到|成|期|去|个)|改期/.test(said) &&
        /[报订约]的|[报订约买]了|那[节场]|[打去来]不[了成]|我.{0,6}[场课局节]/.test(said)) ||
      /[约报订]了.*(去不[了成]|来不了|有事).*(行|呢|吗|有空)/.test(said),
    /** "周六那场 我老公也来 要加钱吗" */
    asksOfOwn: /(那|我[订报]的).{0,6}[场局课].*([多加带]个?人|一起来|也来)|[多加]1?个人/.test(plain(said)),
    isSameAsBefore: /[别其][的他].{0,3}(一样|不变|照旧)|还是那个时间|一样的(时间|条件)/.test(said),
    /** Of the coach. */
    gender: wishIn(wishes, /[男女](?=的|教练|老师)/g),
    asksForGender: /(?<!闺)[男女](?![儿友])/.test(all),
    asksForBalance: OWN_CARD.test(said),
    asksForCards:
      !OWN_CARD.test(said) &&
      CARD_PRICE.test((keyword + said).replace(OTHER_CARD, '')) &&
      !/用.{0,6}卡|卡付|刷/.test(said),
    asksForLessonCard: /(课时|培训)卡|上课.{0,4}卡/.test(keyword + said),
    asksForDiscount: /优惠(?![码券])|半价|(老[人年]|学生|军人|儿童)(票|价)/.test(said),
    /** What stands on the page of a venue, and not where its courts are booked. */
    wantsPage: asksForPage(said),
  };
}
