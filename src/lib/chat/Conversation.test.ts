import { isForeground } from '@/lib/device/appState';
import { forgetAllSent } from '@/lib/http/unanswered';
import { deferred } from '@/testing/deferred';
import '@/testing/deviceStorage';
import { fakeServer, gatewayError, jsonReply, noNetwork, platformReply, settle } from '@/testing/fakeServer';

import { Conversation } from './Conversation';

jest.mock('@/lib/device/appState', () => ({ isForeground: jest.fn(() => true) }));
jest.mock('@/lib/device/notifications', () => require('@/lib/device/notifications.web'));
jest.mock('@/lib/load/sleep', () => ({ sleep: async () => {} }));

afterEach(forgetAllSent);

const BASE = '/v1/platform/message/member_chat';
const countdown = (from: number, to: number) => Array.from({ length: from - to + 1 }, (_, at) => from - at);

async function openChat(count: number) {
  const server = { ids: countdown(count, 1) };
  const log = fakeServer({
    [`${BASE}/session`]({ path }) {
      const page = Number(/page=(\d+)/.exec(path)?.[1]);
      return platformReply({ messages: server.ids.slice((page - 1) * 30, page * 30).map((id) => ({ id })) });
    },
  });
  const chat = new Conversation({ role: 'member', name: '', peerMemberId: 2 });
  await chat.readNewest();
  const shown = () => chat.store.getState().history.map(({ id }) => Number(id));
  return { chat, server, log, shown };
}

test.each([
  ['five new messages', countdown(105, 1)],
  ['more new messages than a page holds', countdown(150, 1)],
  ['a deletion on another device', countdown(100, 1).filter((id) => id !== 90)],
  ['a cleared history', [101]],
])('scrolling back after %s misses nothing and repeats nothing', async (_, ids) => {
  const { chat, server, log, shown } = await openChat(100);
  await chat.loadOlder();
  server.ids = ids;
  await chat.readNewest();
  for (let turn = 0; turn < 8; turn++) await chat.loadOlder();
  expect(shown()).toEqual(ids);

  log.length = 0;
  await chat.loadOlder();
  expect(log).toEqual([]);
});

test('a read without news redraws nothing', async () => {
  const { chat } = await openChat(40);
  const { history } = chat.store.getState();
  await chat.readNewest();
  expect(chat.store.getState().history).toBe(history);
});

test('a picture stays in the list while it goes up, and leaves when that fails', async () => {
  const { chat } = await openChat(1);
  const upload = deferred<string>();
  const sending = chat.send({ msgType: 3, mediaUrl: 'file:///a.jpg', upload: () => upload.promise });
  await chat.readNewest();
  expect(chat.store.getState().pending).toHaveLength(1);
  upload.reject(new Error('上传失败'));
  await expect(sending).rejects.toThrow('上传失败');
  expect(chat.store.getState().pending).toEqual([]);
});

const mine = (id: number, content = '好的') => ({ id, content, is_mine: true });

test('a text stays in the list while its sending is slow, and shows once when it has arrived', async () => {
  const messages = [mine(1)];
  const reply = deferred<Response>();
  fakeServer({
    [`${BASE}/session`]: () => platformReply({ messages }),
    [`${BASE}/send`]: () => reply.promise,
  });
  const chat = new Conversation({ role: 'member', name: '', peerMemberId: 2 });
  await chat.readNewest();
  const sending = chat.send({ msgType: 1, content: '好的' });
  const shown = async () => {
    await chat.readNewest();
    const { pending, history } = chat.store.getState();
    return [pending.length, history.length];
  };
  await settle();
  expect(await shown()).toEqual([1, 1]);
  messages.unshift(mine(2));
  expect(await shown()).toEqual([0, 2]);
  reply.resolve(platformReply());
  await sending;
});

test.each([
  ['only its reply was lost', gatewayError, [mine(2)], true],
  ['it never arrived, though the same words were said before', noNetwork, [], false],
  ['the other side said the same meanwhile', gatewayError, [{ ...mine(2), is_mine: false }], false],
  ['another message of mine arrived', gatewayError, [mine(2, '在吗')], false],
  ['it was refused', () => jsonReply({ status: 1, msg: '不行' }), [mine(2)], false],
])('whether a text counts as sent when %s', async (_, reply, news, sent) => {
  const messages = [mine(1)];
  fakeServer({
    [`${BASE}/session`]: () => platformReply({ messages }),
    [`${BASE}/send`]() {
      messages.unshift(...news);
      return reply();
    },
  });
  const chat = new Conversation({ role: 'member', name: '', peerMemberId: 2 });
  await chat.readNewest();
  const [outcome] = await Promise.allSettled([chat.send({ msgType: 1, content: '好的' })]);
  expect(outcome.status).toBe(sent ? 'fulfilled' : 'rejected');
  expect(chat.store.getState().pending).toEqual([]);
});

test('a text without an answer is reported once it stands in the chat after all', async () => {
  const messages = [mine(1)];
  let isDown = false;
  fakeServer({
    [`${BASE}/session`]: () => (isDown ? gatewayError() : platformReply({ messages })),
    [`${BASE}/send`]() {
      isDown = true;
      return gatewayError();
    },
  });
  const chat = new Conversation({ role: 'member', name: '', peerMemberId: 2 });
  await chat.readNewest();
  const onFound = jest.fn();
  await expect(chat.send({ msgType: 1, content: '好的', onFound })).rejects.toThrow('可能已经生效');
  isDown = false;
  await chat.readNewest();
  expect(onFound).not.toHaveBeenCalled();
  messages.unshift(mine(2));
  await chat.readNewest();
  await chat.readNewest();
  expect(onFound).toHaveBeenCalledTimes(1);
});

test.each([
  ['still stands last', [], 1],
  ['has had its answer', [{ ...mine(3, '几点？'), is_mine: false }], 2],
])('the same text after a reload is sent anew only if the first %s', async (_, answers, sent) => {
  let messages = [mine(1)];
  let isDown = false;
  const log = fakeServer({
    [`${BASE}/session`]: () => (isDown ? noNetwork() : platformReply({ messages })),
    [`${BASE}/send`]() {
      isDown = messages.length === 1;
      messages = [mine(messages.length + 1), ...messages];
      return isDown ? noNetwork() : platformReply();
    },
  });
  for (let run = 0; run < 2; run++) {
    const chat = new Conversation({ role: 'member', name: '', peerMemberId: 2 });
    await chat.readNewest();
    const [{ status }] = await Promise.allSettled([chat.send({ msgType: 1, content: '好的' })]);
    expect(status).toBe(run === 0 ? 'rejected' : 'fulfilled');
    isDown = false;
    messages = [...answers, ...messages];
  }
  expect(log.filter(({ path }) => path === `${BASE}/send`)).toHaveLength(sent);
});

test.each([
  ['in sight', true, true, 1],
  ['in the background', true, false, 0],
  ['after it was left', false, true, 0],
])('marking read: %s', async (_, watched, foreground, marks) => {
  const { chat, log } = await openChat(1);
  const leave = chat.watch();
  const reading = chat.readNewest();
  if (!watched) leave();
  jest.mocked(isForeground).mockReturnValue(foreground);
  await reading;
  await settle();
  expect(log.filter(({ path }) => path.endsWith('/mark_read'))).toHaveLength(marks);
});
