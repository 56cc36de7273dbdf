import { errorText } from '@/lib/load/errorText';

import { executeTool } from './executeTool';
import { callChat, callChatStream } from './modelApi';
import { buildSystemPrompt } from './prompt';
import { TOOLS } from './tools';
import type { AgentEvent, AgentMessage, AgentTool, AgentToolCall, ModelReply, ToolResult } from './types';

const MAX_LOOK_UPS = 4;
const ANSWER_NOW = '\n\n【现在】查询次数用完了，不能再调用工具。请直接用已有的结果回答用户。';
const EMPTY_ANSWER = '好的～';
const TO_BE_CONTINUED = '……\n\n（太长了，先写到这里。回复「继续」，我接着写～）';

/**
 * A stream that fails is replaced by a request without streaming, unless the member has already read a part of the
 * answer.
 */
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

/** The model calls tools until it answers in words, which it must after its last look-up. */
export async function runAgent(
  turn: Turn,
  onEvent: (event: AgentEvent) => void,
  signal?: AbortSignal,
): Promise<void> {
  const prompt = buildSystemPrompt();
  const say = (text: string) => onEvent({ type: 'delta', text });

  for (let lookUps = 0; ; lookUps += 1) {
    const mustAnswer = lookUps === MAX_LOOK_UPS;
    const system: AgentMessage = { role: 'system', content: prompt + (mustAnswer ? ANSWER_NOW : '') };
    const reply = await callWithFallback([system, ...turn.messages], mustAnswer ? [] : TOOLS, say, signal);
    const { content, cutShort, toolCalls } = reply;
    if (mustAnswer || toolCalls.length === 0) {
      // An empty answer is accepted below cards. On its own, the usual text for it would look like a yes to the
      // question.
      if (!content.trim() && turn.cards === 0) throw new Error('AI 服务没有回答');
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
    const called: AgentMessage = { role: 'assistant', content: content || null, tool_calls: toolCalls };
    turn.messages = [...turn.messages, called, ...results];
  }
}
