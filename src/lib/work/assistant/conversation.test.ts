/*
 * Runs whole turns of the conversation store against a fake server and compares the transcript,
 * the error and the requests sent. The cases cover streams that finish, break off or never start,
 * and replies that arrive after the state has moved on. The last test calls the trace rules
 * directly, without a store.
 */
import { deferred } from '@/testing/deferred';
import { fakeServer, gatewayError, noNetwork, settle } from '@/testing/fakeServer';
import { account, merchantReply, signInAsStaff } from '@/testing/merchant';

import { createConversation, type Conversation } from './conversation';
import { shownTraces, traceText, upsertTrace } from './rules';
import type { ToolEvent } from './types';

const BOOTSTRAP = '/api/assistant/bootstrap';
const CHAT = '/api/assistant/chat';
const STREAM = '/api/assistant/chat/stream';

/**
 * The stream's "done" event and the plain chat route give this same result, so only the request
 * log shows which of them answered.
 */
const result = { conversationId: 7, messageId: 71, reply: '全文' };
const delta = { type: 'delta', text: '半句' };
const done = { type: 'done', result };

/**
 * Strings are sent as they are, which lets a test slip in broken JSON; other values are
 * serialized. All events arrive in one chunk, then the stream closes.
 */
function stream(...events: unknown[]): Response {
  const text = events.map(
    (event) => `data: ${typeof event === 'string' ? event : JSON.stringify(event)}\n\n`,
  );
  const body = new ReadableStream({
    start(pieces) {
      pieces.enqueue(new TextEncoder().encode(text.join('')));
      pieces.close();
    },
  });
  return { ok: true, status: 200, headers: new Headers(), body } as Response;
}

const contents = (conversation: Conversation) =>
  conversation.getState().messages.map(({ content }) => content);

// Without an active account the stream would throw "NO_SESSION" before any request.
beforeEach(() => signInAsStaff(account(1)));

// prettier-ignore
test.each<[string, () => Response | Promise<Response>, string[], string, number]>([
  ['whole, among nonsense', () => stream(delta, '{', 'null', { type: 'ping' }, done, delta), ['问', '全文'], '', 0],
  ['ended after some text', () => stream(delta, { type: 'replace', text: '改' }, delta), ['问', '改半句'], '回复中断，请重试', 0],
  ['ended before any text', () => stream({ type: 'tool', status: 'start' }, { type: 'error' }), ['问', '全文'], '回复中断', 1],
  ['refused', () => gatewayError(401), ['问', '全文'], '', 1],
  ['unreachable', noNetwork, ['问', '全文'], '', 1],
])('a stream that is %s', async (_, reply, shown, error, repeats) => {
  // A delta decides whether the question is repeated on the chat route. In the second case "半句" is
  // replaced by "改" and then grows to "改半句", so there is no repeat. In the third no delta came, so
  // the repeat fills in the answer, while the error from the stream stays.
  const log = fakeServer({ [STREAM]: reply, [CHAT]: () => merchantReply(result) });
  const conversation = createConversation();
  await conversation.getState().send(' 问 ');
  expect(contents(conversation)).toEqual(shown);
  expect(conversation.getState()).toMatchObject({ error, busy: false });
  expect(conversation.getState().messages[1]?.streaming).toBeFalsy();
  // The first request and its repeat carry the same trimmed question. `reset` is true in both,
  // because no conversation had an id when the turn began.
  expect(log.map(({ body }) => body)).toEqual(
    Array.from({ length: 1 + repeats }, () => ({ message: '问', page: { title: '店长工作台' }, reset: true })),
  );
  expect([...(log[0]?.headers.keys() ?? [])].toSorted()).toEqual(['accept', 'authorization', 'content-type', 'x-portal', 'x-stadium-id']);
});

test('when the repeat fails too, only the question stays', async () => {
  fakeServer({ [STREAM]: () => gatewayError(), [CHAT]: () => gatewayError() });
  const conversation = createConversation();
  await conversation.getState().send('问');
  // The error shown is that of the repeat, and the empty answer is taken out again.
  expect([contents(conversation), conversation.getState().error]).toEqual([['问'], '请求失败 (502)']);
});

test('a late history goes in front of a turn, whose conversation goes on', async () => {
  const history = deferred<Response>();
  const log = fakeServer({ [BOOTSTRAP]: () => history.promise, [STREAM]: () => stream(done) });
  const conversation = createConversation();
  const { open, send } = conversation.getState();
  // Not awaited, so that the history is still loading while the first turn runs to its end.
  const opened = open();
  await send('问');
  history.resolve(merchantReply({ conversationId: 3, history: [{ id: 30, content: '旧' }] }));
  await opened;
  expect(contents(conversation)).toEqual(['旧', '问', '全文']);
  // Conversation 7 came from the turn and 3 from the late history. The next question must go on in
  // 7.
  await send('再问');
  expect(log.at(-1)?.body).toMatchObject({ conversationId: 7, reset: false });
});

test('a turn that ends after a new conversation began leaves nothing in it', async () => {
  const reply = deferred<Response>();
  fakeServer({ [STREAM]: () => reply.promise });
  const conversation = createConversation();
  const sent = conversation.getState().send('问');
  // Lets the request get under way before the new conversation begins.
  await settle();
  conversation.getState().startOver();
  // Both events belong to the old round: the id 7 must not be taken over, nor the text shown.
  reply.resolve(stream({ type: 'meta', conversationId: 7 }, delta));
  await sent;
  expect(conversation.getState()).toMatchObject({
    conversationId: null,
    messages: [],
    error: '',
    busy: false,
  });
});

test('the end of a tool closes its last open trace or adds one; a finished change of data is not shown', () => {
  const event = (tool: string, status: string, label: string, more?: object): ToolEvent => ({
    type: 'tool',
    kind: 'read',
    tool,
    status,
    label,
    ...more,
  });
  // The error closes "二", the later of the two open traces of tool "a", and keeps that label
  // instead of "别名". "一" stays open, and "b", which never started, is added as already finished.
  const traces = [
    event('a', 'start', '一'),
    event('a', 'start', '二'),
    event('a', 'error', '别名', { error: '超时' }),
    event('b', 'ok', '三'),
    event('c', 'ok', '四', { kind: 'write' }),
  ].reduce(upsertTrace, []);
  expect(shownTraces(traces).map(traceText)).toEqual(['… 一中', '⚠ 二：超时', '✓ 三']);
});
