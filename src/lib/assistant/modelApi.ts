/*
 * Sends a talk and its tools to the chat service and gives back one `ModelReply`, whether the
 * answer is streamed or comes whole. Both ways share the request, the time limit and the readers
 * for choices, text and tool calls. A stream also hands its text on while it arrives, and its tool
 * calls are put together from pieces.
 */
import { eventJson, readEventStream } from '@/lib/http/eventStream';
import { JSON_TYPE, readEnvelope, send, type Outgoing } from '@/lib/http/send';
import { TIME_LIMIT_MS, withTimeLimit } from '@/lib/http/timeLimit';
import { record, records, text, type Raw } from '@/lib/read/fields';
import { settings } from '@/lib/settings';

import type { AgentMessage, AgentTool, AgentToolCall, ModelReply } from './types';

/**
 * Tool calls count towards this too, so their arguments can end in the middle of the JSON.
 */
const MAX_TOKENS = 2000;

/** The service replied, but with no answer. */
export class ServiceError extends Error {
  constructor(readonly status: number) {
    super(`AI 服务错误 (${status})`);
  }
}

async function complete(
  messages: AgentMessage[],
  tools: AgentTool[],
  stream: boolean,
  ends: Pick<Outgoing, 'signal' | 'stop'>,
) {
  const response = await send(`${settings.chatCompletionBase}/v1/chat/completions`, {
    method: 'POST',
    headers: {
      Authorization: `Bearer ${settings.chatCompletionToken}`,
      ...JSON_TYPE,
      ...(stream && { Accept: 'text/event-stream' }),
    },
    body: {
      messages,
      tools,
      tool_choice: 'auto',
      stream,
      max_tokens: MAX_TOKENS,
    },
    ...ends,
  });
  if (!response.ok) throw new ServiceError(response.status);
  return response;
}

const firstChoice = (reply: unknown) => record(records(record(reply).choices)[0]);

/** Whether the reply ended at `MAX_TOKENS`. */
const isCutShort = (choice: Raw) => choice.finish_reason === 'length';

/**
 * A reply made of tool calls alone may have null here, which becomes empty text.
 */
const contentOf = ({ content }: Raw) => (typeof content === 'string' ? content : '');

/** A streamed call comes in pieces: its id and name whole, its arguments bit by bit. */
function withPiece(call: AgentToolCall | undefined, piece: Raw): AgentToolCall {
  // An id or name that is empty in a later piece keeps the earlier one, while arguments are
  // appended: `{"a"` and then `:1}` give `{"a":1}`.
  const { name, arguments: more } = record(piece.function);
  return {
    id: text(piece.id) || (call?.id ?? ''),
    type: 'function',
    function: {
      name: text(name) || (call?.function.name ?? ''),
      arguments: (call?.function.arguments ?? '') + text(more),
    },
  };
}

async function readReply(
  body: ReadableStream<Uint8Array>,
  onText: (text: string) => void,
  onPiece: () => void,
): Promise<ModelReply> {
  let content = '';
  let cutShort = false;
  const calls: (AgentToolCall | undefined)[] = [];
  await readEventStream(body, (dataLines) => {
    // Called before the data is read, so events without text, such as pieces of a tool call, count
    // as progress as well.
    onPiece();
    for (const data of dataLines) {
      const choice = firstChoice(eventJson(data));
      const delta = record(choice.delta);
      // Stays true once set, whatever later events bring.
      cutShort ||= isCutShort(choice);
      const words = contentOf(delta);
      content += words;
      if (words) onText(words);
      for (const piece of records(delta.tool_calls)) {
        // Pieces of several calls may be mixed, and the index tells them apart. Without one, the
        // piece goes to the first call.
        const index = typeof piece.index === 'number' ? piece.index : 0;
        calls[index] = withPiece(calls[index], piece);
      }
    }
  });
  // Indexes that were skipped leave gaps, which are removed here.
  return { content, cutShort, toolCalls: calls.filter((call) => call !== undefined) };
}

export const callChatStream = (
  messages: AgentMessage[],
  tools: AgentTool[],
  onText: (text: string) => void,
  stop?: AbortSignal,
): Promise<ModelReply> =>
  withTimeLimit(
    TIME_LIMIT_MS.thinking,
    async (signal, goesOn) => {
      const { body } = await complete(messages, tools, true, { signal, stop });
      if (!body) throw new Error('AI 服务未返回数据流');
      // Reading happens inside the time limit, not just the request.
      return readReply(body, onText, goesOn);
    },
    stop,
  );

export async function callChat(
  messages: AgentMessage[],
  tools: AgentTool[],
  stop?: AbortSignal,
): Promise<ModelReply> {
  const reply = await withTimeLimit(
    TIME_LIMIT_MS.thinking,
    async (signal) => readEnvelope(await complete(messages, tools, false, { signal, stop })),
    stop,
  );
  if (!reply) throw new Error('AI 服务返回的内容无法读取');
  const choice = firstChoice(reply);
  const message = record(choice.message);
  // A whole call passes as a single piece, so both ways give the same shape.
  return {
    content: contentOf(message),
    cutShort: isCutShort(choice),
    toolCalls: records(message.tool_calls).map((call) => withPiece(undefined, call)),
  };
}
