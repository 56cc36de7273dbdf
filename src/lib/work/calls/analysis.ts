/*
 * Turns the raw result of a call's AI analysis into the view that is shown and into a short
 * intention tag. callAiView settles the state in a fixed order: no result, failed task, invalid
 * call, full analysis. callIntentionTag shares the failure check but does not look at isValid, so
 * an invalid call can still have a tag.
 */
import { joined } from '@/lib/format/text';
import { isRecord, list, record, text, texts } from '@/lib/read/fields';

import { CALL_INTENTION_LABELS } from './labels';
import type { CallAiResult } from './types';

export interface CallTurn {
  role: 'agent' | 'user';
  time: string;
  text: string;
}

export interface CallAiView {
  state: 'none' | 'failed' | 'invalid' | 'ok';
  title: string;
  summary: string;
  intention: string;
  businessType: string;
  keywords: string[];
  followUp: { action: string; reason: string; evidence: string[] } | null;
  qa: { question: string; answer: string }[];
  inspections: { dimension: string; pass: boolean; remarks: string }[];
  turns: CallTurn[];
}

const NO_ANALYSIS: CallAiView = {
  state: 'none',
  title: '',
  summary: '',
  intention: '',
  businessType: '',
  keywords: [],
  followUp: null,
  qa: [],
  inspections: [],
  turns: [],
};

export const callBusinessTypeLabel = (type: string) => (type === '畅打' ? '约球' : type);

const hasFailed = (ai: CallAiResult) => ai.aiTaskStatus === 'FAILED';

/**
 * A level without a label, such as 6, gives an empty text.
 */
const intentionOf = (ai: CallAiResult) => CALL_INTENTION_LABELS[Number(text(ai.intentionLevel))] ?? '';

const businessTypeOf = (ai: CallAiResult) => callBusinessTypeLabel(text(ai.businessType));

/**
 * The business type never stands alone: without an intention there is no tag. Level 4 with 畅打
 * gives 高意向·约球.
 */
export function callIntentionTag(ai: CallAiResult | null): string {
  if (!ai || hasFailed(ai) || !intentionOf(ai)) return '';
  return joined([intentionOf(ai), businessTypeOf(ai)], '·');
}

/**
 * Trimming comes before the filter, so a piece of mere spaces is dropped too.
 */
const pieces = (joined: unknown, separator: RegExp) =>
  text(joined)
    .split(separator)
    .map((piece) => piece.trim())
    .filter(Boolean);

export const parseCallDialogue = (dialogue: unknown): CallTurn[] =>
  pieces(dialogue, /\n/).map((line) => {
    // A line in another form is kept whole: exec gives null, the empty array leaves `who`
    // undefined, and `words` falls back to the line. 客服[00:09]：再见 has a full-width colon, so it
    // becomes a user turn without a time.
    const [, who, time = '', words = line] = /^(客服|客户|通话)\s*\[([^\]]*)\]:\s*(.*)$/.exec(line) ?? [];
    return { role: who === '客服' ? 'agent' : 'user', time, text: words };
  });

function followUpOf(ai: CallAiResult): CallAiView['followUp'] {
  const { action, reason, evidence } = record(ai.followUpObj);
  // A reason or evidence without an action is not shown.
  if (!text(action)) return null;
  return {
    action: text(action),
    reason: text(reason),
    evidence: texts(evidence),
  };
}

export function callAiView(ai: CallAiResult | null): CallAiView {
  if (!ai) return NO_ANALYSIS;
  const title = text(ai.title);
  const summary = text(ai.summary);
  const turns = parseCallDialogue(ai.dialogue);
  // This must come before the isValid check, or a failed task with isValid 0 would read as an
  // invalid call.
  if (hasFailed(ai)) {
    return {
      ...NO_ANALYSIS,
      state: 'failed',
      summary: summary.replace(/^分析失败：/, '') || '转写或模型调用异常',
    };
  }
  // Only the number 0 marks a call as invalid. The text '0' goes on to the full analysis.
  if (ai.isValid === 0) {
    return {
      ...NO_ANALYSIS,
      state: 'invalid',
      title: title || '无效通话',
      summary: summary || '只有系统提示音或没人应答，没有进入分析。',
      turns,
    };
  }
  return {
    state: 'ok',
    title,
    summary,
    intention: intentionOf(ai),
    businessType: businessTypeOf(ai),
    keywords: pieces(ai.keywords, /[、,，]/),
    followUp: followUpOf(ai),
    qa: list(ai.qaList)
      .filter(isRecord)
      .map((pair) => ({
        question: text(pair.Q ?? pair.q ?? pair.question),
        answer: text(pair.A ?? pair.a ?? pair.answer),
      }))
      .filter(({ question, answer }) => question || answer),
    inspections: list(ai.serviceInspectionList)
      .filter(isRecord)
      .map((one) => ({
        dimension: text(one.dimension),
        pass: !!one.is_match,
        remarks: text(one.remarks),
      }))
      .filter(({ dimension }) => dimension),
    turns,
  };
}
