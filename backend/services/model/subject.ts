/*
 * Answers chat-completion requests from rules. Once the bearer token matches, the messages go to
 * `answerTo`, which returns a text and perhaps a wish. The wish becomes a tool call, and both
 * leave either as one JSON body or, if `stream` is set, as the chunks of `chunksOf`.
 */
import { randomUUID } from 'node:crypto';

import { refuse } from '../../core/refusal.ts';
import { eventStream } from '../../http/eventStream.ts';
import type { Subject } from '../../http/subject.ts';
import { settings } from '../../settings.ts';
import { answerTo } from './answers.ts';

interface ToolCall {
  id: string;
  type: 'function';
  function: { name: string; arguments: string };
}

/**
 * The `s` flag lets a piece contain line breaks and `u` keeps surrogate pairs whole. Empty text
 * matches nothing and gives no pieces.
 */
const piecesOf = (text: string, length: number) => text.match(new RegExp(`.{1,${length}}`, 'gsu')) ?? [];

const chunk = (delta: object, finishReason: string | null = null) => ({
  object: 'chat.completion.chunk',
  choices: [{ index: 0, delta, finish_reason: finishReason }],
});

function* chunksOf(text: string, toolCall?: ToolCall) {
  yield chunk({ role: 'assistant' });
  for (const content of piecesOf(text, 2)) yield chunk({ content });
  if (toolCall) {
    const { name, arguments: json } = toolCall.function;
    // The id and the name are sent once, with empty arguments. The pieces that follow carry only
    // the index, and the client joins them into the JSON string.
    yield chunk({ tool_calls: [{ index: 0, ...toolCall, function: { name, arguments: '' } }] });
    for (const piece of piecesOf(json, 12)) {
      yield chunk({ tool_calls: [{ index: 0, function: { arguments: piece } }] });
    }
  }
  yield chunk({}, toolCall ? 'tool_calls' : 'stop');
  yield '[DONE]';
}

/** The chat-completion service behind the members' assistant. */
export const model: Subject = {
  routes: {
    'POST /v1/chat/completions'(call) {
      if (call.bearerToken !== settings.serviceToken) refuse('访问令牌无效', 401);
      const { text, call: wish } = answerTo(
        call.records('messages').map((said) => ({ role: said.text('role'), content: said.text('content') })),
      );
      const toolCall: ToolCall | undefined = wish && {
        id: `call_${randomUUID()}`,
        type: 'function',
        function: { name: wish.name, arguments: JSON.stringify(wish.args) },
      };
      if (call.flag('stream')) return eventStream(chunksOf(text, toolCall));

      // Empty text is sent as null. Without a wish `tool_calls` is undefined, which JSON leaves
      // out.
      const message = { role: 'assistant', content: text || null, tool_calls: toolCall && [toolCall] };
      return Response.json({
        object: 'chat.completion',
        choices: [{ index: 0, message, finish_reason: toolCall ? 'tool_calls' : 'stop' }],
      });
    },
  },
};
