import { eventJson } from '@/lib/http/eventStream';
import { errorText } from '@/lib/load/errorText';
import { record } from '@/lib/read/fields';

import { withLatest } from './cardGroups';
import { executeTool } from './executeTool';
import { callChat, callChatStream } from './modelApi';
import { buildSystemPrompt } from './prompt';
import { TOOLS } from './tools';
import type {
  AgentCardGroup,
  AgentEvent,
  AgentMessage,
  AgentTool,
  AgentToolCall,
  ModelReply,
  ToolResult,
} from './types';

const MAX_LOOK_UPS = 4;
const ANSWER_NOW = '\n\n【现在】查询次数用完了，不能再调用工具。请直接用已有的结果回答用户。';
const CALL_NOW = '\n\n【现在】你说了要查，却没有调用工具。请马上调用，或者直接回答。';
const EMPTY_ANSWER = '好的～';
const TO_BE_CONTINUED = '……\n\n（太长了，先写到这里。回复「继续」，我接着写～）';

/** A stream that fails is asked for again in one piece, unless that would repeat what the member has read. */
async function callWithFallback(
  messages: AgentMessage[],
  tools: AgentTool[],
  onText: (text: string) => void,
  signal?: AbortSignal,
): Promise<ModelReply> {
  let hasSpoken = false;
  function passOn(text: string) {
    hasSpoken = true;
    onText(text);
  }

  try {
    return await callChatStream(messages, tools, passOn, signal);
  } catch (error) {
    if (hasSpoken || signal?.aborted) throw error;
    const reply = await callChat(messages, tools, signal);
    if (reply.content) onText(reply.content);
    return reply;
  }
}

export const FAILED = '工具执行失败：';

/** A failure is told to the model, which tells the member. */
function runTool(
  { function: tool }: AgentToolCall,
  { messages, cards }: Turn,
  together: AgentToolCall[],
): Promise<ToolResult> {
  const question = messages.findLastIndex(({ role }) => role === 'user');
  const argumentsIn = (calls: AgentToolCall[]) =>
    calls.flatMap(({ function: other }) => (other.name === tool.name ? other.arguments : []));
  const callsIn = (part: AgentMessage[]) => part.flatMap(({ tool_calls = [] }) => tool_calls);
  return executeTool(
    tool.name,
    tool.arguments,
    cards,
    messages.flatMap(({ role, content }) => (role === 'user' && content ? content : [])),
    argumentsIn([...callsIn(messages.slice(question)), ...together]),
    argumentsIn(callsIn(messages.slice(0, question))).at(-1),
  ).catch((error: unknown) => ({
    group: null,
    summary: FAILED + errorText(error, '请稍后重试'),
  }));
}

/** Weak models write a call into their text. */
function writtenCalls(content: string): AgentToolCall[] {
  const [, json = ''] = /<tool_call>\s*(\{[^]*\})/.exec(content) ?? [];
  const { name, arguments: args } = record(eventJson(json));
  const text = typeof args === 'string' ? args : JSON.stringify(args ?? {});
  return typeof name === 'string'
    ? [{ id: `written_${content.length}`, type: 'function', function: { name, arguments: text } }]
    : [];
}

/** Who is told to wait waits for ever, unless something is looked for. */
const isPromise = (content: string) =>
  content.length < 80 &&
  /稍等|稍候|等一下|正在(为[你您]|帮[你您])?[查搜找]|let me (check|look)/i.test(content);

/** How far a turn has come. A further attempt goes on from there. */
export interface Turn {
  /** The history, with this turn's messages. */
  messages: AgentMessage[];
  cards: AgentCardGroup[];
}

/** The model calls tools until it answers in words, which it must after its last look-up. */
export async function runAgent(
  turn: Turn,
  onEvent: (event: AgentEvent) => void,
  signal?: AbortSignal,
): Promise<void> {
  const prompt = buildSystemPrompt();
  const say = (text: string) => onEvent({ type: 'delta', text });

  let hasPromised = false;
  for (let lookUps = 0; ; lookUps += 1) {
    const mustAnswer = lookUps === MAX_LOOK_UPS;
    const order = mustAnswer ? ANSWER_NOW : hasPromised ? CALL_NOW : '';
    const system: AgentMessage = { role: 'system', content: prompt + order };
    const reply = await callWithFallback([system, ...turn.messages], mustAnswer ? [] : TOOLS, say, signal);
    const { content, cutShort } = reply;
    const toolCalls = reply.toolCalls.length > 0 ? reply.toolCalls : writtenCalls(content);
    if (lookUps === 0 && toolCalls.length === 0 && isPromise(content)) {
      hasPromised = true;
      onEvent({ type: 'flush' });
      continue;
    }
    if (mustAnswer || toolCalls.length === 0) {
      // Under cards it may pass. Alone it would read as a yes to whatever was asked.
      if (!content.trim() && turn.cards.length === 0) throw new Error('AI 服务没有回答');
      if (!content) say(EMPTY_ANSWER);
      if (cutShort) say(TO_BE_CONTINUED);
      onEvent({ type: 'flush' });
      turn.messages = [...turn.messages, { role: 'assistant', content: content.trim() || EMPTY_ANSWER }];
      return;
    }

    hasPromised = false;
    onEvent({ type: 'flush' });
    const results: AgentMessage[] = [];
    for (const call of toolCalls) {
      const { group, latest, summary } = await runTool(call, turn, toolCalls);
      if (latest) {
        onEvent({ type: 'latest', found: latest });
        turn.cards = turn.cards.map((shown) => withLatest(shown, latest));
      }
      if (group) {
        onEvent({ type: 'cards', group });
        turn.cards = [...turn.cards, group];
      }
      results.push({ role: 'tool', tool_call_id: call.id, content: summary });
    }
    // Together: the service refuses a call without its result.
    const called: AgentMessage = { role: 'assistant', content: content || null, tool_calls: toolCalls };
    turn.messages = [...turn.messages, called, ...results];
  }
}
