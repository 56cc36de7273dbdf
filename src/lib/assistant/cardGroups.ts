import { joined } from '@/lib/format/text';
import type { CourseListing } from '@/lib/course/types';
import { firstSlotOf } from '@/lib/match/cards';

import type { AgentCardGroup, AssistantBubble, FoundCards, ToolResult } from './types';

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
      return group.items.map(({ id, stadiumId }) => `play ${stadiumId} ${id}`);
    case 'posts':
      return group.items.map(({ postId }) => `post ${postId}`);
    case 'create_group':
      return [`create ${group.sport} ${group.date} ${group.start}`];
    default:
      return [];
  }
}

/** What a later search says of cards that are all shown already, since it adds none that could say it. */
function withCaveats(group: AgentCardGroup, { caveats, ...found }: AgentCardGroup): AgentCardGroup {
  const shown = idsOf(group);
  const isSame = caveats && idsOf(found).every((id) => shown.includes(id));
  if (!isSame) return group;
  const isWhole = shown.length === idsOf(found).length;
  return { ...group, caveats: isWhole ? caveats : [...new Set([...(group.caveats ?? []), ...caveats])] };
}

/**
 * Of a coach, the latest hours that were found take the place of earlier ones of their day: the answer speaks of them. A
 * class gains the lessons that a wider search has found.
 */
export function withLatest(before: AgentCardGroup, found: AgentCardGroup): AgentCardGroup {
  const group = withCaveats(before, found);
  if (group.kind === 'courses' && found.kind === 'courses') {
    const sessionsOf = ({ scheduleId, campusSessions }: CourseListing) => {
      const latest = found.items.find((lesson) => lesson.scheduleId === scheduleId)?.campusSessions ?? [];
      return latest.length > campusSessions.length ? latest : campusSessions;
    };
    return { ...group, items: group.items.map((item) => ({ ...item, campusSessions: sessionsOf(item) })) };
  }
  if (group.kind !== 'coaches' || found.kind !== 'coaches') return group;
  const hours = found.free ?? {};
  const latest = group.items.map(({ coachId }) => {
    const [before = [], now = []] = [group.free?.[coachId], hours[coachId]];
    const isOtherDay = before[0] && before[0].date !== now[0]?.date;
    return [coachId, isOtherDay ? before : now];
  });
  return { ...group, free: Object.fromEntries(latest) };
}

/** What the model is ordered to say, in words to the member. A wish that no search knows is told by its English name. */
export const caveatsIn = (summary: string) =>
  [...summary.matchAll(/(?:⚠️ |（(?=地图))((?:(?!⚠️|没有用上)[^\n])+?)，回复时(?:必须说|可以这样)/g)].map(
    ([, caveat = '']) => caveat.replaceAll('用户', '你').replaceAll('给他', '给你'),
  );

const withoutDistances = (group: AgentCardGroup) =>
  'items' in group
    ? ({
        ...group,
        items: group.items.map((item) => ({ ...item, distance: 0, distanceKm: 0 })),
      } as AgentCardGroup)
    : group;

/** Counts the cards on from those that the answer has, and leaves out the ones that it has already. */
export function numbered(found: FoundCards, answer: readonly AgentCardGroup[]): ToolResult {
  const { group: sought, summary, cards = [], heading, from, isBroad } = found;
  const group = sought && from === '' ? withoutDistances(sought) : sought;
  if (!group) return { group, summary };
  const latest = isBroad ? undefined : group;
  const shown = answer.flatMap((each) => idsOf(latest ? withLatest(each, latest) : each));
  // A coach whose hours were not read is the one that is shown with some.
  const ids = idsOf(group).map((id) => shown.find((each) => each.startsWith(`${id} `)) ?? id);
  const all = [...new Set([...shown, ...ids])];
  const lines = cards.map((words, index) => `${all.indexOf(ids[index] ?? '') + 1}. ${words}`);
  const isNew = (_: unknown, index: number) => !shown.includes(ids[index] ?? '');
  const fresh = 'items' in group ? ({ ...group, items: group.items.filter(isNew) } as AgentCardGroup) : group;
  const start = group.kind === 'venues' || !from ? [] : [`距离从「${from}」算起`];
  const caveats = [...new Set([summary, ...cards].flatMap(caveatsIn)), ...start];
  const hasMore = all.length > shown.length;
  return {
    group: hasMore
      ? { ...fresh, first: shown.length + 1, heading, ...(caveats.length > 0 && { caveats }) }
      : null,
    latest: hasMore || !latest || caveats.length === 0 ? latest : { ...group, caveats },
    summary: lines.length > 0 ? [summary, '卡片编号：', ...lines].join('\n') : summary,
  };
}

export const lastQuestion = (messages: readonly AssistantBubble[]) =>
  messages.findLastIndex(({ role }) => role === 'user');

export const withLatestFound = (messages: readonly AssistantBubble[], found: AgentCardGroup) =>
  messages.map((bubble, index) =>
    bubble.group && index > lastQuestion(messages)
      ? { ...bubble, group: withLatest(bubble.group, found) }
      : bubble,
  );
