// Plays the model that reads a transcript: every finding is drawn from what was said, by rule.

import { hhmm } from '../../core/clock.ts';
import type { Turn } from './conversations.ts';

/**
 * Only the status is certain. A call in which no customer speaks has just `isValid` 0, a title and
 * the dialogue, so readers must expect the other fields to be absent.
 */
export interface Analysis {
  aiTaskStatus: 'SUCCESS' | 'FAILED';
  isValid?: 0 | 1;
  title?: string;
  summary?: string;
  intentionLevel?: number;
  businessType?: string;
  keywords?: string;
  followUpObj?: { action: string; reason: string; evidence: string[] };
  qaList?: { Q: string; A: string }[];
  serviceInspectionList?: { dimension: string; is_match: boolean; remarks: string }[];
  dialogue?: string;
}

// prettier-ignore
const TOPICS = [
  { heard: /别家|不用了/, about: '已另有安排', business: '培训', next: '暂停邀约，有新活动时再告知' },
  { heard: /取消|退款/, about: '询问如何取消订场', business: '订场', next: '确认退款是否到账，并推荐其他时段' },
  { heard: /续费/, about: '了解续费活动', business: '培训', next: '备好续费方案，到店时当面办理' },
  { heard: /孩子/, about: '咨询少儿启蒙班', business: '培训', next: '发送周末课表和教练介绍，约孩子来体验' },
  { heard: /私教/, about: '咨询私教课', business: '培训', next: '推荐合适的教练，约一节试课' },
  { heard: /体验课/, about: '想上体验课', business: '培训', next: '确定体验课的时间和教练' },
  { heard: /球友|约球/, about: '想找球友', business: '畅打', next: '邀请参加最近一场同水平的约球' },
  { heard: /长期订场/, about: '咨询长期订场', business: '订场', next: '发送固定场的报价和储值方案' },
  { heard: /场地/, about: '询问场地价格', business: '订场', next: '补发场地价目和储值卡方案' },
];
const OTHER_TOPIC = { about: '一般咨询', business: '', next: '回访了解具体需求' };

/** The first that fits counts. */
const SIGNALS = [
  { heard: /别家|不用了/, level: 1, reason: '客户明确表示不再考虑' },
  { heard: /尽快|就办/, level: 5, reason: '客户已经做了决定' },
  { heard: /想给|想请|先试/, level: 4, reason: '客户需求明确，并主动询问细节' },
  { heard: /商量|考虑|看看/, level: 3, reason: '客户有需求，但还没有决定' },
];
/**
 * Used when no signal fits, so its pattern does not choose anything. It only picks the customer's
 * questions as evidence.
 */
const NO_SIGNAL = { heard: /？/, level: 2, reason: '客户只是询问，没有提到购买' };

/**
 * The `g` flag makes `match` return all hits as plain strings. Without it, `match` would stop at
 * the first.
 */
const KEYWORDS =
  /启蒙班|体验课|私教|发球|零基础|教练|周末|工作日|长期订场|场地|价格|折扣|储值卡|停车|球友|约球|续费|赠课|报名|取消|退款/g;

/**
 * Tested against the agent's lines alone. The lookbehind keeps the stock greeting, which ends in
 * 帮您？, from passing as a question about the customer's needs.
 */
const CHECKS = [
  { dimension: '礼貌问候', heard: /^您好/, advice: '开场没有问候客户。' },
  { dimension: '了解需求', heard: /(?<!帮您)？/, advice: '没有追问客户的情况和需求。' },
  { dimension: '邀约到店', heard: /建议|安排|欢迎/, advice: '没有邀请客户到店。' },
  { dimension: '礼貌结束', heard: /再见/, advice: '结束时没有致谢或道别。' },
];

const saidBy = (turns: Turn[], speaker: Turn['speaker']) =>
  turns.filter((turn) => turn.speaker === speaker).map(({ text }) => text);

/**
 * The first line that fits is quoted as proof; if none does, the advice becomes the remark.
 */
function inspect(agentSaid: string[]) {
  return CHECKS.map(({ dimension, heard, advice }) => {
    const quote = agentSaid.find((text) => heard.test(text));
    return { dimension, is_match: !!quote, remarks: quote ? `“${quote}”` : advice };
  });
}

/**
 * Works only from the turns and the two names, so the same call gives the same analysis again.
 */
export function analyse(turns: Turn[], names: { customer: string; agent: string }): Analysis {
  // Minutes and seconds read like hours and minutes.
  const dialogue = turns
    .map(({ speaker, second, text }) => `${speaker} [${hhmm(second)}]: ${text}`)
    .join('\n');
  const customerSaid = saidBy(turns, '客户');
  const agentSaid = saidBy(turns, '客服');
  // A recording with a single line has the speaker 通话, which is neither side, so voicemail ends
  // here.
  if (customerSaid.length === 0) {
    return { aiTaskStatus: 'SUCCESS', isValid: 0, title: '转入语音信箱', dialogue };
  }

  // Tables are searched row by row over all that the customer said, so row order beats the order
  // of speech. In the child's class call, 想给 gives level 4 although 看看, worth 3, is said as well.
  // 孩子 likewise stands before 体验课 among the topics.
  const wasSaid = ({ heard }: { heard: RegExp }) => customerSaid.some((text) => heard.test(text));
  const topic = TOPICS.find(wasSaid) ?? OTHER_TOPIC;
  const signal = SIGNALS.find(wasSaid) ?? NO_SIGNAL;
  // A question must end its turn with ？, and whatever turn comes next is taken as the answer. A
  // question in the last turn gets an empty one.
  const qaList = turns.flatMap(({ speaker, text }, index) =>
    speaker === '客户' && text.endsWith('？') ? [{ Q: text, A: turns[index + 1]?.text ?? '' }] : [],
  );
  const customer = names.customer || '客户';
  const agent = names.agent || '客服';
  const answered = qaList.length > 0 ? `，${agent}回答了 ${qaList.length} 个问题` : '';
  // Keywords come from the whole dialogue, the agent's words included, each once in order of first
  // mention. Without a hit `match` gives null, from which `Set` makes an empty set.
  return {
    aiTaskStatus: 'SUCCESS',
    isValid: 1,
    title: customer + topic.about,
    summary: `${customer}在电话中${topic.about}${answered}。${signal.reason}。`,
    intentionLevel: signal.level,
    businessType: topic.business,
    keywords: [...new Set(dialogue.match(KEYWORDS))].join('、'),
    followUpObj: {
      action: `请${agent}${topic.next}。`,
      reason: signal.reason,
      evidence: customerSaid.filter((text) => signal.heard.test(text)),
    },
    qaList,
    serviceInspectionList: inspect(agentSaid),
    dialogue,
  };
}
