// The assistant understands by rule: a few words choose the tool, which reads the rest for itself.

import type { Desk } from './Desk.ts';
import { daysIn, hoursIn } from './hearing.ts';
import type { Answer, Tool, Topic } from './records.ts';
import { freeCourts, lockCourts } from './tools/courts.ts';
import { ownPay, sales, takings } from './tools/figures.ts';
import { dueLeads, noteFollowUp } from './tools/leads.ts';
import { expiringCards, member } from './tools/members.ts';
import { sellCard } from './tools/selling.ts';
import { lessons, plays, trials } from './tools/timetable.ts';
import { waiting } from './tools/waiting.ts';
import { unlessRefused } from './trying.ts';
import { paragraphs } from './writing.ts';

/** The first that hears its words is taken. */
// prettier-ignore
const TOOLS: Tool[] = [
  noteFollowUp, sellCard, lockCourts,
  waiting, takings, sales, dueLeads, expiringCards, trials, lessons, plays, freeCourts, ownPay, member,
];

const QUESTION = /哪|多少|怎么|什么|吗|查|[?？]/;

/** Changes that no tool makes. A list in answer to one would look as if it were done. */
const OTHER_CHANGE =
  /取消|删|解锁|退[掉卡课]|改[成到为]|修改|通过|驳回|转[给卡]|充值|[给帮替把].*(?:订|报名|预约|排|退)/;

export const suggestionsFor = (desk: Desk) =>
  TOOLS.flatMap(({ suggestion, run }) =>
    suggestion && unlessRefused(() => run(desk, suggestion)) ? suggestion : [],
  );

/** The tool for these words, which may complete or vary the last request. The newer words come first, and so count. */
export function topicOf(words: string, last?: Topic): Topic | undefined {
  const tool = TOOLS.find(({ hears }) => hears.test(words));
  if (tool?.kind === 'write') return { tool, words };

  const continued = last && { tool: last.tool, words: `${words}，${last.words}` };
  const isQuestion = QUESTION.test(words);
  if (!isQuestion && OTHER_CHANGE.test(words)) return undefined;
  if (!isQuestion && words !== tool?.suggestion && last?.awaits?.test(words)) return continued;
  if (tool) return { tool, words };

  const namesTime = unlessRefused(() => daysIn(words) ?? hoursIn(words));
  return namesTime && /^那|呢[?？]?$/.test(words) && last?.tool.kind === 'read' ? continued : undefined;
}

export const notUnderstood = (desk: Desk): Answer => ({
  text: paragraphs(
    '这句话我没听懂，或者还办不了，没有做任何改动。你可以这样问：',
    suggestionsFor(desk)
      .map((words) => `- ${words}`)
      .join('\n'),
    '在你的权限内，我还能查会员、办卡、记跟进和锁场。',
  ),
});
