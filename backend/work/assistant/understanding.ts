// The assistant understands by rule: a few words choose the tool, which reads the rest for itself.

import type { Desk } from './Desk.ts';
import { daysIn } from '../../services/model/when.ts';
import { hoursIn } from './hearing.ts';
import type { Answer, Tool, Topic } from './records.ts';
import { freeCourts, lockCourts } from './tools/courts.ts';
import { ownPay, sales, takings, targetProgress } from './tools/figures.ts';
import { dueLeads, newLeads, noteFollowUp } from './tools/leads.ts';
import { expiringCards, member, phoneNamedIn } from './tools/members.ts';
import { sellCard } from './tools/selling.ts';
import { lessons, plays, trials } from './tools/timetable.ts';
import { waiting } from './tools/waiting.ts';
import { unlessRefused } from './trying.ts';
import { paragraphs } from './writing.ts';

/** The first that hears its words is taken. */
// prettier-ignore
const TOOLS: Tool[] = [
  noteFollowUp, sellCard, lockCourts,
  waiting, targetProgress, takings, sales, newLeads, dueLeads, expiringCards, trials, lessons, plays, freeCourts, ownPay, member,
];

const LONGEST_NAME = 4;

const QUESTION = /哪|多少|几|谁|怎么|什么|吗|有没有|[查看]|[?？]/;

/** Changes that no tool makes. A list in answer to one would look as if it were done. */
const OTHER_CHANGE =
  /取消|删|解锁|退[掉卡课]|[改换][成到为]|修改|通过|驳回|转[给卡]|充值|[给帮替把].*(?:订|报名|约|排|退)/;

/** "换成3号场", "改到 8 点". */
const CORRECTION = /^(?:不对|错了)?[，,\s]*[改换][成到为]/;

export const suggestionsFor = (desk: Desk) =>
  TOOLS.flatMap(({ suggestion, run }) =>
    suggestion && unlessRefused(() => run(desk, suggestion)) ? suggestion : [],
  );

/**
 * The tool for these words, which may complete or vary the last request. The newer words are put first, on a line of
 * their own, so that they count.
 */
export function topicOf(desk: Desk, said: string, last?: Topic): Topic | undefined {
  const phone = phoneNamedIn(desk, said);
  // A name alone is a question about that person.
  const words = phone && said.length <= LONGEST_NAME ? phone : said;
  const tool = TOOLS.find(({ hears }) => hears.test(words));
  if (tool?.kind === 'write') return { tool, words };

  const continued = last && { tool: last.tool, words: `${words}\n${last.words}` };
  const isQuestion = QUESTION.test(words);
  const isAnswer = !isQuestion && words !== tool?.suggestion && last?.awaits?.test(words);
  // An answer for a note may speak of changes. With other tools, such words can only reword the request.
  const isMeant =
    last?.tool === noteFollowUp ? isAnswer : last?.tool.kind === 'write' && CORRECTION.test(words);
  if (isMeant) return continued;
  if (!isQuestion && OTHER_CHANGE.test(words)) return undefined;
  if (isAnswer) return continued;
  if (tool) return { tool, words };
  if (phone && isQuestion) return { tool: member, words: phone };

  if (last?.tool.kind !== 'read' || !/^那|呢[?？]?$/.test(words)) return undefined;
  const namesOther =
    /店/.test(words) ||
    desk.colleaguesIn(words).length > 0 ||
    unlessRefused(() => daysIn(words) ?? hoursIn(words));
  return namesOther ? continued : undefined;
}

const GREETING = /^(?:你好|您好|嗨|hi|hello|在吗|早)|你(?:能|会|可以)|怎么用|帮助/i;
const THANKS = /^(?:谢|多谢|辛苦|好[的吧]?|嗯|ok)/i;
const DECISION = /^(?:好的?|行|可以|确[认定]|执行|嗯|对|是的?|ok|取消|算了|不[用要])[执行吧了呀啊的。！!]*$/i;

function openingFor(words: string): string {
  if (GREETING.test(words)) return '你好！你可以这样问：';
  if (THANKS.test(words)) return '不客气。还可以这样问：';
  return '这句话我没听懂，或者还办不了，没有做任何改动。你可以这样问：';
}

/** The answer to words that no tool hears. */
export function answerTo(desk: Desk, words: string, hasProposal: boolean): Answer {
  if (hasProposal && DECISION.test(words)) {
    return { text: '请点卡片上的「确认执行」或「取消」。只回复文字，我不会做任何改动。' };
  }
  const abilities = TOOLS.flatMap(({ ability, run }) =>
    ability && unlessRefused(() => run(desk, '')) ? ability : [],
  );
  return {
    text: paragraphs(
      openingFor(words),
      suggestionsFor(desk)
        .map((question) => `- ${question}`)
        .join('\n'),
      abilities.length > 0 && `我还能${abilities.join('、')}。`,
    ),
  };
}
