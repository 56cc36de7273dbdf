import { errorText } from '@/lib/load/errorText';

import { executeTool } from './executeTool';
import { callChat, callChatStream } from './modelApi';
import { buildSystemPrompt } from './prompt';
import { TOOLS } from './tools';
import type { AgentEvent, AgentMessage, AgentToolCall, ModelReply, ToolResult } from './types';

const MAX_MODEL_CALLS = 4;
const EMPTY_ANSWER = '好的～';
const TO_BE_CONTINUED = '……\n\n（太长了，先写到这里。回复「继续」，我接着写～）';

/**
 * A stream that fails is replaced by a request without streaming, unless the member has already read a part of the
 * answer.
 */
async function callWithFallback(
  messages: AgentMessage[],
  onText: (text: string) => void,
  signal?: AbortSignal,
): Promise<ModelReply> {
  let hasSpoken = false;
  function passOn(text: string) {
    hasSpoken = true;
    onText(text);
  }

  try {
    return await callChatStream(messages, TOOLS, passOn, signal);
  } catch (error) {
    if (hasSpoken || signal?.aborted) throw error;
    const reply = await callChat(messages, TOOLS, signal);
    if (reply.content) onText(reply.content);
    return reply;
  }
}

/** If a tool fails, the model is told, and explains it to the member. */
const runTool = ({ function: tool }: AgentToolCall, firstCard: number): Promise<ToolResult> =>
  executeTool(tool.name, tool.arguments, firstCard).catch((error: unknown) => ({
    group: null,
    summary: `工具执行失败：${errorText(error, '请稍后重试')}`,
  }));

/** How far a turn has come. Another attempt continues from there. */
export interface Turn {
  /** The history, with this turn's messages. */
  messages: AgentMessage[];
  /** How many cards it has shown. */
  cards: number;
}

/** The model calls tools until it answers in words, or has been called often enough. */
export async function runAgent(
  turn: Turn,
  onEvent: (event: AgentEvent) => void,
  signal?: AbortSignal,
): Promise<void> {
  const system: AgentMessage = { role: 'system', content: buildSystemPrompt() };
  const say = (text: string) => onEvent({ type: 'delta', text });

  for (let called = 0; called < MAX_MODEL_CALLS; called += 1) {
    const { content, cutShort, toolCalls } = await callWithFallback([system, ...turn.messages], say, signal);
    if (toolCalls.length === 0) {
      // An empty answer is accepted below cards. On its own, the usual text for it would look like a yes to the
      // question.
      if (!content.trim() && turn.cards === 0) break;
      if (!content) say(EMPTY_ANSWER);
      if (cutShort) say(TO_BE_CONTINUED);
      onEvent({ type: 'flush' });
      turn.messages = [...turn.messages, { role: 'assistant', content: content.trim() || EMPTY_ANSWER }];
      return;
    }

    onEvent({ type: 'flush' });
    const results: AgentMessage[] = [];
    for (const call of toolCalls) {
      const { group, summary } = await runTool(call, turn.cards + 1);
      if (group) {
        onEvent({ type: 'cards', group });
        turn.cards += 'items' in group ? group.items.length : 1;
      }
      results.push({ role: 'tool', tool_call_id: call.id, content: summary });
    }
    // Calls and results are added together, since the service refuses a call without its result.
    const request: AgentMessage = { role: 'assistant', content: content || null, tool_calls: toolCalls };
    turn.messages = [...turn.messages, request, ...results];
  }
  if (turn.cards === 0) throw new Error('AI 服务没有回答');
}
