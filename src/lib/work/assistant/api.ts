/*
 * Carries the assistant's traffic: the opening data, a question answered as a stream or in one
 * piece, and the decision on a proposed action. The stream is opened with `send` and headers built
 * here, while the other calls go through `workHttp`. Whatever comes back passes a parser from
 * `./types` before a caller sees it.
 */
import { eventJson, readEventStream } from '@/lib/http/eventStream';
import { JSON_TYPE, send } from '@/lib/http/send';
import { LONG_WAIT, TIME_LIMIT_MS, withTimeLimit } from '@/lib/http/timeLimit';
import { portalHeaders, WORK_API_BASE, workHttp } from '@/lib/http/workClient';
import { isRecord, record } from '@/lib/read/fields';
import { getActiveAccount } from '@/lib/workSession/savedWorkSession';

import {
  parseBootstrap,
  parseEvent,
  parseProposal,
  parseReply,
  type WorkAssistantEvent,
  type WorkAssistantProposal,
  type WorkAssistantRequest,
} from './types';

/**
 * Throws a bare code such as "HTTP_401" before any event is heard. The account is read at each
 * call, so the token is the one saved at that moment.
 */
async function openStream(request: WorkAssistantRequest, signal: AbortSignal) {
  const account = getActiveAccount();
  if (!account) throw new Error('NO_SESSION');
  const response = await send(`${WORK_API_BASE}/api/assistant/chat/stream`, {
    method: 'POST',
    headers: {
      ...JSON_TYPE,
      Accept: 'text/event-stream',
      Authorization: `Bearer ${account.accessToken}`,
      ...portalHeaders(),
    },
    body: request,
    signal,
  });
  if (!response.ok) throw new Error(`HTTP_${response.status}`);
  if (!response.body) throw new Error('NO_STREAM');
  return response.body;
}

/** The stream renews no token, and its error codes are not for users: the caller falls back on `chat`. */
const chatStream = (request: WorkAssistantRequest, onEvent: (event: WorkAssistantEvent) => void) =>
  withTimeLimit(TIME_LIMIT_MS.thinking, async (signal, goesOn) =>
    readEventStream(await openStream(request, signal), (dataLines) => {
      // Called before the event is parsed, so an unreadable one still counts as a sign that the
      // stream goes on.
      goesOn();
      // An event may span several data lines, which the event stream format joins with line
      // breaks. Anything that is not a record, such as `null`, is skipped.
      const event = eventJson(dataLines.join('\n'));
      if (isRecord(event)) onEvent(parseEvent(event));
    }),
  );

export const assistantApi = {
  chatStream,

  bootstrap: (path?: string) => workHttp.getOne('/api/assistant/bootstrap', parseBootstrap, { path }),

  chat: async (request: WorkAssistantRequest) =>
    parseReply(record(await workHttp.ask('/api/assistant/chat', request, LONG_WAIT))),

  // Resolves to the proposal as the backend now has it, whose `status` tells whether the action
  // was done or failed.
  decide: async (messageId: number, actionId: WorkAssistantProposal['id'], approve: boolean) =>
    parseProposal(
      record(
        await workHttp.post(
          '/api/assistant/actions/decide',
          { messageId, actionId, approve },
          { advice: '请重新打开助手，查看这一步的状态，再决定是否重新执行。' },
        ),
      ),
    ),
};
