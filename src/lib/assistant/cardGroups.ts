import { joined } from '@/lib/format/text';
import { firstSlotOf } from '@/lib/match/cards';

import type { AgentCardGroup, AssistantBubble, FoundCards, ToolResult } from './types';

/** What tells the cards of one answer apart. A venue may stand there once for each time and court. */
function idsOf(group: AgentCardGroup): string[] {
  switch (group.kind) {
    case 'venues':
      return group.items.map((venue) => {
        const { date, startTime, endTime, spaceId } = firstSlotOf(venue) ?? {};
        return `venue ${venue.stadiumId} ${date} ${startTime} ${endTime} ${spaceId}`;
      });
    case 'courses':
      return group.items.map(({ scheduleId }) => `lesson ${scheduleId}`);
    case 'coaches':
      return group.items.map(({ coachId }) => `coach ${coachId}`);
    case 'groups':
      return group.items.map(({ id }) => `play ${id}`);
    case 'posts':
      return group.items.map(({ postId }) => `post ${postId}`);
    default:
      return [group.kind];
  }
}

/** Cards that are not quite what was asked for give way to others of their kind. */
const isOutdone = (group: AgentCardGroup, other: AgentCardGroup) =>
  group.isSecondBest && group.kind === other.kind && group.sportTypeId === other.sportTypeId;

/** Counts the cards on from those that the answer has, and leaves out the ones that it has already. */
export function numbered(found: FoundCards, answer: readonly AgentCardGroup[]): ToolResult {
  const { group, summary, cards = [] } = found;
  if (!group) return { group, summary };
  const kept = answer.slice(0, answer.findLastIndex((earlier) => !isOutdone(earlier, group)) + 1);
  if (kept.some((earlier) => isOutdone(group, earlier))) {
    return { group: null, summary: [summary, '这些没有再出卡片：', ...cards].join('\n') };
  }
  const shown = kept.flatMap(idsOf);
  const ids = idsOf(group);
  const all = [...new Set([...shown, ...ids])];
  const lines = cards.map((words, index) => `${all.indexOf(ids[index] ?? '') + 1}. ${words}`);
  const isNew = (_: unknown, index: number) => !shown.includes(ids[index] ?? '');
  const fresh = 'items' in group ? ({ ...group, items: group.items.filter(isNew) } as AgentCardGroup) : group;
  return {
    group: all.length > shown.length ? { ...fresh, first: shown.length + 1 } : null,
    summary: lines.length > 0 ? [summary, '卡片编号：', ...lines].join('\n') : summary,
  };
}

/** A group takes the place of those that had its numbers. */
export const isReplaced = (earlier: AgentCardGroup, { first = 1 }: AgentCardGroup) =>
  (earlier.first ?? 1) >= first;

const lastQuestion = (messages: readonly AssistantBubble[]) =>
  messages.findLastIndex(({ role }) => role === 'user');

/** Takes the cards of first tries out of the turn under way. */
export function withoutOutdated(messages: AssistantBubble[], found: AgentCardGroup): AssistantBubble[] {
  const question = lastQuestion(messages);
  return messages.filter(({ group }, index) => index < question || !group || !isReplaced(group, found));
}

const canBook = (group: AgentCardGroup) =>
  group.kind === 'venues'
    ? group.items.some((venue) => !('isAuthorized' in venue) || venue.isAuthorized)
    : ['coaches', 'courses', 'groups'].includes(group.kind);

/** The model answers in the member's language: what puts it right has to be read, too. */
export const isInChinese = (messages: readonly AssistantBubble[]) =>
  messages.slice(lastQuestion(messages)).some(({ text = '' }) => /\p{Script=Han}/u.test(text));

export const denialIn = (chinese: boolean) =>
  chinese
    ? '助手不能替你预订、改期或取消，以「我的订单」为准'
    : 'The assistant cannot book, change or cancel: see 「我的订单」';

/** What only the member can do. Their words are few; those in which a model claims to have done it are not. */
const ACT = /订|约|取消|退|改|报名|留|book|reserve|cancel|refund|change|move/i;

const PRICE = /[¥￥]\s*\d|\d\s*(元|块|yuan|RMB)/i;

/** Without a card nothing stands beside a price that the model may have made up. */
const priceNoteIn = (chinese: boolean) =>
  chinese ? 'App 里的价格以卡片和付款页为准' : 'Prices in the app are those on its cards and payment page';

function noteOn(groups: AgentCardGroup[], question: string, answer: string, inChinese: boolean): string {
  if (groups.some(canBook)) {
    return inChinese
      ? '助手没有替你订、改或取消：点卡片付款后才算订好'
      : 'Nothing was booked, changed or cancelled: tap a card and pay to book';
  }
  if (!groups.some(({ kind }) => kind === 'create_group')) {
    return joined(
      [
        ACT.test(question) && denialIn(inChinese),
        PRICE.test(answer) && groups.length === 0 && priceNoteIn(inChinese),
      ],
      inChinese ? '；' : '. ',
    );
  }
  return inChinese
    ? '助手没有替你发布：点「去发起球局」填好才算'
    : 'Nothing is published yet: tap the card and fill in the form';
}

/** Models claim to have booked, in ever new words. So the app says what holds, under every answer that offers it. */
export function withNote(messages: AssistantBubble[]): AssistantBubble[] {
  const turn = messages.slice(lastQuestion(messages));
  const groups = turn.flatMap(({ group }) => group ?? []);
  const [question = '', ...answers] = turn.map(({ text = '' }) => text);
  const note = noteOn(groups, question, answers.join('\n'), isInChinese(messages));
  return note
    ? messages.map((bubble, index) => (index === messages.length - 1 ? { ...bubble, note } : bubble))
    : messages;
}
