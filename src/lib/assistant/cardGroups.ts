import { joined } from '@/lib/format/text';
import { firstSlotOf } from '@/lib/match/cards';

import type { AgentCardGroup, AssistantBubble, CoachHours, FoundCards, ToolResult } from './types';

/** What tells the cards of one answer apart: a venue stands there for each time and court, a coach for each day. */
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
      return group.items.map(({ coachId }) =>
        joined([`coach ${coachId}`, group.free?.[coachId]?.[0]?.date], ' '),
      );
    case 'groups':
      return group.items.map(({ id }) => `play ${id}`);
    case 'posts':
      return group.items.map(({ postId }) => `post ${postId}`);
    case 'create_group':
      return [`create ${group.sport} ${group.date} ${group.start}`];
    default:
      return [];
  }
}

/** The latest hours that were found take the place of earlier ones of their day: the answer speaks of them. */
export function withHours(group: AgentCardGroup, hours: CoachHours): AgentCardGroup {
  if (group.kind !== 'coaches') return group;
  const latest = group.items.map(({ coachId }) => {
    const [before = [], now = []] = [group.free?.[coachId], hours[coachId]];
    const isOtherDay = before[0] && before[0].date !== now[0]?.date;
    return [coachId, isOtherDay ? before : now];
  });
  return { ...group, free: Object.fromEntries(latest) };
}

/** Counts the cards on from those that the answer has, and leaves out the ones that it has already. */
export function numbered(found: FoundCards, answer: readonly AgentCardGroup[]): ToolResult {
  const { group, summary, cards = [] } = found;
  if (!group) return { group, summary };
  const hours = group.kind === 'coaches' ? group.free : undefined;
  const shown = answer.flatMap((each) => idsOf(hours ? withHours(each, hours) : each));
  // A coach whose hours were not read is the one that is shown with some.
  const ids = idsOf(group).map((id) => shown.find((each) => each.startsWith(`${id} `)) ?? id);
  const all = [...new Set([...shown, ...ids])];
  const lines = cards.map((words, index) => `${all.indexOf(ids[index] ?? '') + 1}. ${words}`);
  const isNew = (_: unknown, index: number) => !shown.includes(ids[index] ?? '');
  const fresh = 'items' in group ? ({ ...group, items: group.items.filter(isNew) } as AgentCardGroup) : group;
  return {
    group: all.length > shown.length ? { ...fresh, first: shown.length + 1 } : null,
    hours,
    summary: lines.length > 0 ? [summary, '卡片编号：', ...lines].join('\n') : summary,
  };
}

const lastQuestion = (messages: readonly AssistantBubble[]) =>
  messages.findLastIndex(({ role }) => role === 'user');

export const withLatestHours = (messages: readonly AssistantBubble[], hours: CoachHours) =>
  messages.map((bubble, index) =>
    bubble.group && index > lastQuestion(messages)
      ? { ...bubble, group: withHours(bubble.group, hours) }
      : bubble,
  );

const isOffer = (group: AgentCardGroup) => group.kind === 'venues' && group.offer;

const canBook = (group: AgentCardGroup) =>
  group.kind === 'venues'
    ? !group.offer && group.items.some((venue) => !('isAuthorized' in venue) || venue.isAuthorized)
    : ['coaches', 'courses', 'groups'].includes(group.kind);

/** The model answers in the member's language: what puts it right has to be read, too. */
export const isInChinese = (messages: readonly AssistantBubble[]) =>
  messages.slice(lastQuestion(messages)).some(({ text = '' }) => /\p{Script=Han}/u.test(text));

export const denialIn = (chinese: boolean) =>
  chinese
    ? '助手不能替你预订、改期或取消，以「我的订单」为准'
    : 'The assistant cannot book, change or cancel: see 「我的订单」';

const refundDenialIn = (chinese: boolean) =>
  chinese
    ? '助手没有替你退款，也不能预订、改期或取消，以「我的订单」为准'
    : 'Nothing was refunded: the assistant cannot book, change or cancel, see 「我的订单」';

/**
 * A member who wants what only they can do, chooses among earlier cards, or doubts that it was done. Their words are
 * few; those in which a model claims to have done it are not.
 */
const ACT =
  /订|(?<!大)约|取消|退(?!步|役)|改(?!善|正|进)|报(?!告|道)|留(?!意|学)|就[这那要周第]|第[一二三四五六\d]个|真的|book|reserve|cancel|refund|change|move/i;

const REFUND = /退(?!出|步|役)|refund/i;

/** Such claims where nothing was asked for; and what a model says of others' doing, or of what is still to come. */
const DONE =
  /(已经?|[帮替给为][你您]).*(订|约|报名|报上|取消|退|改|留|锁|发布|下单).*(了|啦|好|定|成功|完成)|已经?[帮替给为][你您].*(订|约|报名|取消|发布|下单)|(订|约|报名|取消|下单|改期|退款|发布)成功|(订|约|报|留)[好上下][了啦]|安排[好上][了啦]|退款已|已退款/;
const NOT_DONE = /[才没不后可能满]|如果|未|[你您]已/;
const DONE_IN_ENGLISH = /\b(booked|reserved|cancell?ed|rescheduled|refunded|enrolled|signed \w+ up)\b/i;
const NOT_DONE_IN_ENGLISH = /\b(not|cannot|can|once|after|until|if|when|fully|be)\b|n't/i;

const isClaim = (clause: string) =>
  (DONE.test(clause) && !NOT_DONE.test(clause)) ||
  (DONE_IN_ENGLISH.test(clause) && !NOT_DONE_IN_ENGLISH.test(clause));

const CLAUSE_END = /[，。！？；～,!?;\n]|\.\s|[☀-➿🌀-🫿]/u;

const PRICE = /[¥￥]\s*\d|\d\s*(元|块|yuan|RMB)/i;

/** Without a card nothing stands beside a price that the model may have made up. */
const priceNoteIn = (chinese: boolean) =>
  chinese ? 'App 里的价格以卡片和付款页为准' : 'Prices in the app are those on its cards and payment page';

function denial(groups: AgentCardGroup[], question: string, answer: string, inChinese: boolean): string {
  const isAbout = ACT.test(question) || answer.split(CLAUSE_END).some(isClaim);
  if (REFUND.test(question) || (isAbout && groups.length === 0 && REFUND.test(answer))) {
    return refundDenialIn(inChinese);
  }
  if (groups.some(canBook)) {
    return inChinese
      ? '助手没有替你订、改或取消：点卡片付款后才算订好'
      : 'Nothing was booked, changed or cancelled: tap a card and pay to book';
  }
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

/**
 * Models claim to have booked, in ever new words. So the app says what holds under every answer that offers it or was
 * asked for it, whatever the answer says.
 */
export function withNote(messages: AssistantBubble[]): AssistantBubble[] {
  const turn = messages.slice(lastQuestion(messages));
  const groups = turn.flatMap(({ group }) => group ?? []);
  const [question = '', ...answers] = turn.map(({ text = '' }) => text);
  const answer = answers.join('\n');
  const inChinese = isInChinese(messages);
  const denied = denial(groups, question, answer, inChinese);
  const priceNote = groups.length === 0 && PRICE.test(answer) && priceNoteIn(inChinese);
  const note = joined([denied, priceNote], inChinese ? '；' : '. ');
  return note
    ? messages.map((bubble, index) =>
        index === messages.length - 1 ? { ...bubble, note, isDenial: denied !== '' } : bubble,
      )
    : messages;
}
