/*
 * Finds a member by name or phone, and lists the cards in use that expire within a period. A
 * search without a member goes on to the leads, one with several matches asks for a phone number,
 * and a single match is shown with store, advisor and cards. Seeing files and seeing cards are
 * separate rights, so the card part can be withheld while the rest is shown. The search itself is
 * also used for selling.
 */
import { dayOf, monthDay, today } from '../../../core/clock.ts';
import { staffName } from '../../../core/staff.ts';
import { stores } from '../../../core/stores.ts';
import { heldCards, ITEM_TYPE } from '../../../platform/cards/records.ts';
import { CARD_STATUS, unitOf } from '../../../platform/cards/standing.ts';
import type { cardRow } from '../../cards/wire.ts';
import { requireViewer, searchFiles } from '../../members/finding.ts';
import { phoneOf } from '../../members/records.ts';
import type { Desk } from '../Desk.ts';
import { daysFrom, daysIn } from '../../../services/model/when.ts';
import { personIn, PHONE } from '../hearing.ts';
import type { Answer, Tool } from '../records.ts';
import { unlessRefused } from '../trying.ts';
import { branchOf, daysText, money, paragraphs, storesText, table } from '../writing.ts';
import { leadsCalled, whichOne } from './leads.ts';

type Card = ReturnType<typeof cardRow>;

/**
 * The name is taken as short as possible, up to the first stop word: 「帮我查一下会员王芳的余额」 gives 王芳.
 */
const NAMED = /^(?:帮我|请)?(?:查询|[查找看]+)?(?:一下|下)?(?:会员)?\s*(.+?)(?:的|还|有|卡|余额|电话|手机|$)/;

/**
 * Deleted files go first; then files whose name equals the keyword push out the looser matches, so
 * 王芳 is not held up by a 王芳芳. A refusal passes through to the caller.
 */
export function membersCalled(desk: Desk, keyword: string) {
  const call = desk.call({ keyword });
  const found = searchFiles(requireViewer(call), call).filter(({ state }) => state !== 'deleted');
  const exact = found.filter(({ name }) => name === keyword);
  return exact.length > 0 ? exact : found;
}

/** The number of the one member or lead whom the words name. */
export function phoneNamedIn(desk: Desk, words: string): string | undefined {
  // Staff who may not see member files can still get a match among the leads.
  const files = unlessRefused(() => membersCalled(desk, '')) ?? [];
  const people = [
    ...files.map((file) => ({ name: file.name, phone: phoneOf(file) })),
    ...leadsCalled(desk, ''),
  ];
  // A set, so a person who is both member and lead with one number counts once; two different
  // numbers give undefined. Names of a single character are skipped because they would turn up
  // inside unrelated words.
  const phones = new Set(
    people.filter(({ name }) => name.length > 1 && words.includes(name)).map(({ phone }) => phone),
  );
  return phones.size === 1 ? [...phones][0] : undefined;
}

/**
 * The status is written after the caller's query, so no caller can widen the list to other cards.
 */
const cardsInUse = (desk: Desk, query: object) =>
  desk.get<{ list: Card[] }>('/api/cards/member-cards', {
    ...query,
    status: CARD_STATUS.inUse,
    pageSize: 9999,
  }).list;

/**
 * What is left on a value card is an amount of money; on other cards it is a count with its unit.
 * A card without an expiry date gets an empty cell.
 */
const cardCells = ({ id, name, itemType, surplusWorth: left, expireAt }: Card) => ({
  会员卡: name,
  剩余: itemType === ITEM_TYPE.value ? money(left) : `${left} ${unitOf(heldCards.need(id))}`,
  到期: expireAt ? expireAt.slice(0, 10) : '',
});

/** Somebody who has bought nothing yet is no member, but may be a lead. */
function aboutLead(desk: Desk, who: string): Answer {
  // A refusal arrives here as an empty list, so staff without access to leads get the same reply
  // as for an unknown name.
  const found = leadsCalled(desk, who);
  const [lead] = found;
  if (!lead) return { text: `你能查看的会员和客资里没有找到「${who}」。`, navigate: '/members' };
  if (found.length > 1) return whichOne(who, found.length);
  const facts = [
    `- 手机号：${lead.phone}`,
    `- 顾问：${staffName(lead.advisorId)}`,
    `- 上次跟进：${lead.lastFollowContent ?? '还没有'}`,
    `- 下次跟进：${lead.nextFollowAt ? monthDay(dayOf(lead.nextFollowAt)) : '未约定'}`,
  ];
  return {
    text: paragraphs(`### ${lead.name}`, '还是客资，没有会员卡。', facts.join('\n')),
    navigate: '/customers',
  };
}

export const member: Tool = {
  key: 'find_member',
  label: '查询会员',
  kind: 'read',
  ability: '查会员',
  hears: new RegExp(
    `${PHONE.source}|[查找].*会员|余额|还剩|的(?:会员)?卡|有.*卡|^(?:帮我)?查|(?:电话|手机号?)是?多少`,
  ),
  run(desk, words) {
    requireViewer(desk.call());
    const who = personIn(words, NAMED);
    if (!who) return { text: '要查哪位会员？请告诉我手机号。', awaits: PHONE };
    const found = membersCalled(desk, who);
    const [file] = found;
    if (!file) return aboutLead(desk, who);
    if (found.length > 1) return whichOne(who, found.length);

    // Undefined means that the asker may not see cards, which is reported differently from an
    // empty list, shown as 0.
    const cards = unlessRefused(() => cardsInUse(desk, { memberId: file.id }));
    const facts = [
      `- 手机号：${phoneOf(file)}`,
      `- 门店：${file.storeId ? branchOf(stores.need(file.storeId)) : '未分配'}`,
      `- 顾问：${staffName(file.advisorId) || '未分配'}`,
      `- 使用中的会员卡：${cards ? `**${cards.length}** 张` : '无权查看'}`,
    ];
    return {
      navigate: '/members',
      text: paragraphs(`### ${file.name}`, facts.join('\n'), table(cards?.map(cardCells) ?? [])),
    };
  },
};

export const expiringCards: Tool = {
  key: 'list_expiring_cards',
  label: '查询会员卡',
  kind: 'read',
  hears: /^(?!.*合同).*(?:(?:哪些|多少|谁|快|即将).*(?:[到过]期|续[费卡])|到期.*(?:哪些|多少|会员|卡))/,
  suggestion: '30 天内哪些会员卡到期',
  run(desk, words) {
    // Thirty days with today counted as the first, hence 29 and not 30.
    const days = daysIn(words) ?? daysFrom(today(), today(29));
    const some = desk.storesIn(words);
    const cards = cardsInUse(desk, {
      stadiumId: some.map(({ id }) => id),
      expireStart: days.dateStart,
      expireEnd: days.dateEnd,
    }).toSorted((a, b) => String(a.expireAt).localeCompare(String(b.expireAt)));
    return {
      navigate: '/member-cards',
      text: paragraphs(
        `${storesText(some)} ${daysText(days)}有 **${cards.length}** 张使用中的会员卡到期。`,
        table(cards.map((card) => ({ 会员: card.memberName, ...cardCells(card) }))),
      ),
    };
  },
};
