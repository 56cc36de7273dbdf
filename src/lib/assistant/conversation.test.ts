/*
 * Plays whole turns of the assistant store against a fake server whose model replies are scripted.
 * `ask` sends one question and returns what the member sees, what the model will hear next, the
 * draft left in the input and the number of requests. The store is shared by the tests, so the
 * conversation is forgotten after each. The last block tests saving and loading alone, moving fake
 * time past the delayed write.
 */
import { keyValueStore } from '@/lib/device/storage';
import { forgetMemberBelongings } from '@/lib/session/signOut';
import { deferred } from '@/testing/deferred';
import { fakeServer, gatewayError, jsonReply, noNetwork, settle } from '@/testing/fakeServer';

import { clearSession, loadSession, saveSession } from './session';
import { useAssistant } from './store';
import type { AssistantBubble } from './types';

/**
 * A function, so that each request gets a fresh response with an unread body.
 */
type Reply = () => Response | Promise<Response>;

/**
 * Told apart from ordinary deltas by identity, so the two must remain separate objects even though
 * both are empty.
 */
const CUT = {};
const TOO_LONG = {};

/** A stream of these deltas, which breaks where it meets `CUT` and has reached its limit at `TOO_LONG`. */
const streamed =
  (...deltas: object[]): Reply =>
  () => {
    // Copied on each call, because `shift` empties the list and `ask` may play the same reply
    // several times.
    const left = [...deltas];
    async function read() {
      const delta = left.shift();
      if (delta === CUT) throw new TypeError('terminated');
      const choice = { delta, finish_reason: delta === TOO_LONG ? 'length' : null };
      const event = `data: ${JSON.stringify({ choices: [choice] })}\n\n`;
      return { done: !delta, value: new TextEncoder().encode(event) };
    }
    const body = { getReader: () => ({ read, cancel: async () => {} }) };
    return { ok: true, headers: new Headers(), body } as unknown as Response;
  };

const says = (content: string) => ({ content });
/**
 * The name doubles as the call's id. An undefined `index` vanishes in the JSON, which imitates a
 * service that sends none.
 */
const calls = (name: string, json = '', index?: number) => ({
  tool_calls: [{ index, id: name, function: { name, arguments: json } }],
});
const whole = (content: string) => () => jsonReply({ choices: [{ message: { content } }] });
const status = (code: number) => () => gatewayError(code);

/** One turn against a model that gives these replies, and the last one ever after. */
async function ask(...replies: Reply[]) {
  let asked = 0;
  fakeServer({
    '/v1/chat/completions': () => (replies[asked++] ?? replies.at(-1) ?? noNetwork)(),
    '/v1/platform/schedule/search': () => jsonReply({ status: 1, msg: '维护中' }),
  });
  await useAssistant.getState().send('你好');
  const { messages, history, draft } = useAssistant.getState();
  // Skips the greeting and the first question. On a second `ask` in one test the earlier answers
  // are therefore still in `shown`.
  const shown = messages.slice(2).map(({ text, group }) => text ?? group);
  return { asked, history, draft, shown };
}

afterEach(async () => {
  await forgetMemberBelongings();
  jest.useRealTimers();
});

test('words, cards and the answer follow each other, and the model hears of a tool that failed', async () => {
  // The arguments of `create_group_play` arrive in two pieces without an index, and must be joined
  // before they parse. Its result is expected ahead of those of the calls indexed 2 and 3, though
  // it was streamed after them.
  const { shown, history } = await ask(
    streamed(
      says('稍'),
      says('等'),
      calls('recommend_courses', '{}', 2),
      calls('book_venue', '{}', 3),
      calls('create_group_play', '{"sport":'),
      calls('', '"网球"}'),
    ),
    streamed(says('好了')),
  );
  expect(shown).toEqual(['稍等', expect.objectContaining({ kind: 'create_group', sport: '网球' }), '好了']);
  expect(history).toMatchObject([
    { role: 'user', content: '你好' },
    { role: 'assistant', content: '稍等', tool_calls: { length: 3 } },
    { role: 'tool', tool_call_id: 'create_group_play' },
    { role: 'tool', tool_call_id: 'recommend_courses', content: '工具执行失败：维护中' },
    { role: 'tool', tool_call_id: 'book_venue', content: '未知工具 book_venue' },
    { role: 'assistant', content: '好了' },
  ]);
});

const NO_ANSWER = '我这边没答上来，换个说法再问我一次～';

// Columns: title, replies, requests made, what is shown, draft. The question returns to the draft
// where the turn brought neither words nor cards, and the draft stays empty where it did. A stream
// cut before any word loses its tool call too, so the retry shows only 在; one cut after a word
// keeps the fragment and adds a new bubble.
test.each<[string, Reply[], number, unknown[], string]>([
  ['an empty answer', [streamed()], 1, [NO_ANSWER], '你好'],
  [
    'an empty answer under cards',
    [streamed(calls('create_group_play')), streamed()],
    2,
    [{ kind: 'create_group' }, '好的～'],
    '',
  ],
  [
    'an answer that is too long',
    [streamed(says('第一阶段'), TOO_LONG)],
    1,
    [expect.stringMatching(/^第一阶段……[^]*回复「继续」/)],
    '',
  ],
  ['a model that never stops calling', [streamed(calls('other'))], 4, [NO_ANSWER], '你好'],
  [
    'a model that never stops finding',
    [streamed(calls('create_group_play'))],
    4,
    Array(4).fill({ kind: 'create_group' }),
    '',
  ],
  ['a stream cut before any word', [streamed(calls('create_group_play'), CUT), whole('在')], 2, ['在'], ''],
  ['a stream cut after a word', [streamed(says('我'), CUT), streamed(says('我在'))], 2, ['我', '我在'], ''],
  ['a service that is down', [status(503)], 4, [NO_ANSWER], '你好'],
  ['a service that is busy', [status(429)], 2, [NO_ANSWER], '你好'],
  [
    'no network, then a refusal',
    [noNetwork, noNetwork, status(429)],
    4,
    ['网络好像断了，检查一下连接再发一次～'],
    '你好',
  ],
])('%s', async (_, replies, asked, shown, draft) => {
  const turn = await ask(...replies);
  expect(turn).toMatchObject({ asked, shown, draft });
  // Even after a failed turn the question stays in the history, unlike after a 400.
  expect(turn.history[0]).toEqual({ role: 'user', content: '你好' });
});

test('what was found before the line broke is not looked up again, and stays known', async () => {
  const look = streamed(calls('create_group_play', '{"sport":"网球"}'));
  // The line stays broken for every later request, since the last reply repeats. The finished tool
  // call and its result must survive in the history for the next question.
  const broken = await ask(look, noNetwork);
  expect(broken.shown).toEqual([
    expect.objectContaining({ kind: 'create_group', sport: '网球', first: 1 }),
    expect.stringContaining('网络'),
  ]);
  expect(broken.history).toMatchObject([{ role: 'user' }, { role: 'assistant' }, { role: 'tool' }]);
});

test('words that the service refuses are left out of what it hears next', async () => {
  // Were the refused question kept, the next request would carry it again.
  const refused = await ask(status(400));
  expect(refused).toMatchObject({ asked: 2, shown: [NO_ANSWER], draft: '你好', history: [] });
});

test('after midnight the model starts anew, below a line', async () => {
  // Only 54 minutes pass between the two questions, so it is the change of date that counts, not
  // the time elapsed.
  jest.useFakeTimers({ now: new Date('2026-12-27T23:50') });
  await ask(streamed(says('明天见')));
  jest.setSystemTime(new Date('2026-12-28T00:44'));
  const { history, shown } = await ask(streamed(says('今天见')));
  expect(history).toEqual([
    { role: 'user', content: '你好' },
    { role: 'assistant', content: '今天见' },
  ]);
  expect(shown).toEqual(['明天见', expect.stringContaining('新的一天'), '你好', '今天见']);
});

test('an answer that does not come can be given up, and its words sent again', async () => {
  const reply = deferred<Response>();
  const turn = ask(() => reply.promise);
  // Lets the turn run far enough to store the question while the reply is still pending.
  await settle();
  await settle();
  // The app may be closed before the answer comes.
  expect((await loadSession())?.messages.at(-1)).toMatchObject({ role: 'user', text: '你好' });
  useAssistant.getState().stop();
  expect(useAssistant.getState()).toMatchObject({ busy: false, draft: '你好', history: [] });
  // The reply arrives after `stop`, and must add neither words nor history.
  reply.resolve(await streamed(says('迟到'))());
  expect(await turn).toMatchObject({ shown: [] });
  // The abandoned question is still shown, hence the leading 你好, but the history holds only the
  // new question and its answer.
  expect(await ask(streamed(says('在')))).toMatchObject({ shown: ['你好', '在'], history: { length: 2 } });
});

test('a sign-out forgets the conversation, and an answer that comes after it', async () => {
  const reply = deferred<Response>();
  const turn = ask(() => reply.promise);
  await settle();
  await forgetMemberBelongings();
  // Fake timers go in before the late reply, so a delayed write that it might start is run below
  // and would show up in `loadSession`.
  jest.useFakeTimers();
  reply.resolve(await streamed(says('迟到'))());
  await turn;
  await jest.runAllTimersAsync();
  expect(useAssistant.getState()).toMatchObject({ messages: [{ id: 0 }], history: [], busy: false });
  expect(await loadSession()).toBeNull();
});

describe('the stored conversation', () => {
  const HISTORY = [{ role: 'user', content: '你好' } as const];
  const bubbles = (count: number, text = '') =>
    Array.from({ length: count }, (_, id): AssistantBubble => ({ id, role: 'ai', text }));

  beforeEach(() => void jest.useFakeTimers());

  // The first row meets the limit on the count. In the second, 33 bubbles hold 396,000 characters
  // and 34 would hold 408,000, so size decides. In the third the newest is kept although it is
  // longer than that alone.
  test.each([
    [61, 1, 60],
    [60, 12_000, 33],
    [3, 600_000, 1],
  ])('of %i bubbles of %i characters the last %i are kept', async (count, length, kept) => {
    saveSession(bubbles(count, 'x'.repeat(length)), HISTORY, 1);
    await jest.advanceTimersByTimeAsync(800);
    // `nextId` follows the highest id, not the number kept, so a new bubble cannot repeat an id.
    expect(await loadSession()).toMatchObject({
      messages: { length: kept },
      history: HISTORY,
      nextId: count,
    });
  });

  test('on the next day it comes back without its history', async () => {
    saveSession(bubbles(2), HISTORY, 2);
    // A full day in milliseconds, which also lets the delayed write happen. The bubbles return,
    // but the model's history does not.
    await jest.advanceTimersByTimeAsync(86_400_000);
    expect(await loadSession()).toMatchObject({ messages: { length: 2 }, history: [], contextReset: true });
  });

  test('a write that was waiting does not undo a clearing, and a damaged record is none', async () => {
    // Only schedules the write; the clearing comes before its timer fires and must cancel it.
    saveSession(bubbles(2), HISTORY, 2);
    await clearSession();
    await jest.runAllTimersAsync();
    expect(await loadSession()).toBeNull();
    // JSON cut off in the middle has to load as no conversation instead of throwing.
    await keyValueStore.set('ai_assistant_session_v1', '{"messages":[');
    expect(await loadSession()).toBeNull();
  });
});
