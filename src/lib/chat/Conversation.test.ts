/*
 * Runs a Conversation against a fake backend that numbers its messages downwards, so a list of ids
 * shows at once whether something is lost, doubled or out of order. openChat sets up the session
 * and deletion routes and reads the newest page; the tests then change the server's ids between or
 * during reads. The later tests cover messages on their way out: how long they stay pending, and
 * when a chat counts as read.
 */
import { isForeground } from '@/lib/device/appState';
import { deferred } from '@/testing/deferred';
import '@/testing/deviceStorage';
import { fakeServer, gatewayError, noNetwork, platformReply, settle } from '@/testing/fakeServer';

import { Conversation } from './Conversation';

// In the foreground by default; the last test changes the answer per row.
jest.mock('@/lib/device/appState', () => ({ isForeground: jest.fn(() => true) }));
jest.mock('@/lib/device/notifications', () => require('@/lib/device/notifications.web'));
// Waits made through sleep end at once, so retries take no real time.
jest.mock('@/lib/load/sleep', () => ({ sleep: async () => {} }));

const BASE = '/v1/platform/message/member_chat';
/**
 * Both ends are included: countdown(3, 1) is [3, 2, 1], newest first like the backend's pages.
 */
const countdown = (from: number, to: number) => Array.from({ length: from - to + 1 }, (_, at) => from - at);

/** The backend cuts its pages first, and then leaves out the messages that this member deleted. */
async function openChat(count: number, pageSize = 30, deleted: number[] = []) {
  // Tests change this object in place: ids is what the backend holds now, failures how many of the
  // next page reads are refused.
  const server = { ids: countdown(count, 1), failures: 0 };
  const log = fakeServer({
    [`${BASE}/session`]({ path }) {
      if (server.failures-- > 0) return gatewayError();
      // Page 2 of 30 ends at 60, so it covers the positions 30 to 59.
      const end = Number(/page=(\d+)/.exec(path)?.[1]) * pageSize;
      // Filtering after the cut leaves short pages: with 99 and 98 deleted out of 100, page 1
      // covers 100 to 71 and holds 28.
      const page = server.ids.slice(end - pageSize, end).filter((id) => !deleted.includes(id));
      return platformReply({ messages: page.map((id) => ({ id })) });
    },
    [`${BASE}/delete_message`]({ body }) {
      // Unlike the ids in `deleted`, this one leaves before the cut, so later pages all move up by
      // one.
      server.ids = server.ids.filter((id) => id !== (body as { message_id: number }).message_id);
      return platformReply();
    },
  });
  const chat = new Conversation({ role: 'member', peerMemberId: 2 });
  await chat.readNewest();
  const shown = () => chat.store.getState().history.map(({ id }) => Number(id));
  // Nine turns are enough for the longest case: with 150 messages in pages of 20, seven turns
  // bring pages 2 to 8 and the eighth meets the empty page 9. After that, one more call must not
  // send a request.
  async function readToTheFirst() {
    for (let turn = 0; turn < 9; turn++) await chat.loadOlder();
    log.length = 0;
    await chat.loadOlder();
    expect(log).toEqual([]);
    return shown();
  }
  return { chat, server, log, shown, readToTheFirst };
}

test.each([
  ['five new messages', countdown(105, 1)],
  ['more new messages than a page holds', countdown(150, 1)],
  ['a deletion on another device', countdown(100, 1).filter((id) => id !== 90)],
  ['a cleared history', [101]],
])('scrolling back after %s misses nothing and repeats nothing', async (_, ids) => {
  // Pages of 20 stand for a backend that gives fewer messages than the 30 asked for.
  for (const pageSize of [30, 20]) {
    const { chat, server, readToTheFirst } = await openChat(100, pageSize);
    // Holding an older page matters here: a newest page of 20 is below PAGE_SIZE, and is joined to
    // the history only because older pages are known to exist.
    await chat.loadOlder();
    server.ids = ids;
    await chat.readNewest();
    expect(await readToTheFirst()).toEqual(ids);
  }
});

test.each([
  ['one page', 30, []],
  ['a few messages', 3, []],
  ['a page with a deleted message', 100, [90]],
  ['deleted messages on every page', 100, [99, 98, 60, 33, 2]],
])('a conversation of %s is read to its first message, and stays whole', async (_, count, deleted) => {
  // With 99 and 98 deleted the newest page has 28 messages, which must not be taken for the whole
  // conversation, neither at first nor when it is read again after everything was loaded.
  const { chat, readToTheFirst } = await openChat(count, 30, deleted);
  const all = countdown(count, 1).filter((id) => !deleted.includes(id));
  expect(await readToTheFirst()).toEqual(all);
  await chat.readNewest();
  expect(await readToTheFirst()).toEqual(all);
});

test('a backend that answers every page alike is not asked forever', async () => {
  const log = fakeServer({ [`${BASE}/session`]: () => platformReply({ messages: [{ id: 2 }, { id: 1 }] }) });
  const chat = new Conversation({ role: 'member', peerMemberId: 2 });
  await chat.readNewest();
  log.length = 0;
  await chat.loadOlder();
  await chat.loadOlder();
  // The first call asks for page 2, which brings nothing new, and page 3, which ends like page 2
  // and so counts as the end. The second call asks nothing.
  expect(log).toHaveLength(2);
});

test('an older page that fails is read as soon as it can be', async () => {
  const { chat, server, shown } = await openChat(40);
  // Both refusals are overcome within the one loadOlder below.
  server.failures = 2;
  await chat.loadOlder();
  expect(shown()).toEqual(countdown(40, 1));
});

test('what arrives or is deleted while an older page is read keeps its place', async () => {
  const { chat, server, readToTheFirst } = await openChat(100);
  // Three arrivals shift page 2 to 73 to 44, so it overlaps the held 100 to 71 by three messages.
  server.ids = countdown(103, 1);
  await Promise.all([chat.loadOlder(), chat.readNewest()]);
  // The list starts at 103, so index 5 is message 98.
  await chat.delete(chat.store.getState().history[5]!);
  expect(await readToTheFirst()).toEqual(countdown(103, 1).filter((id) => id !== 98));
});

test('a read without news redraws nothing', async () => {
  const { chat } = await openChat(40);
  const { history } = chat.store.getState();
  await chat.readNewest();
  // Compares identity, not content: a new array with equal messages would still notify the
  // subscribers.
  expect(chat.store.getState().history).toBe(history);
});

test('a picture stays in the list while it goes up, and leaves when that fails', async () => {
  const { chat } = await openChat(1);
  const upload = deferred<string>();
  const sending = chat.send({ msgType: 3, mediaUrl: 'file:///a.jpg', upload: () => upload.promise });
  // This read must leave the picture alone, since the backend has not taken it yet.
  await chat.readNewest();
  expect(chat.store.getState().pending).toHaveLength(1);
  upload.reject(new Error('上传失败'));
  await expect(sending).rejects.toThrow('上传失败');
  expect(chat.store.getState().pending).toEqual([]);
});

test('a text stays in the list until it has arrived, and then shows once', async () => {
  // The history already has a message with the same text, so a pending one cannot be recognised as
  // arrived by its content.
  const messages = [{ id: 1, content: '好的', is_mine: true }];
  const reply = deferred<Response>();
  fakeServer({
    [`${BASE}/session`]: () => platformReply({ messages }),
    [`${BASE}/send`]: () => reply.promise,
  });
  const chat = new Conversation({ role: 'member', peerMemberId: 2 });
  await chat.readNewest();
  const sending = chat.send({ msgType: 1, content: '好的' });
  const shown = () => {
    const { pending, history } = chat.store.getState();
    return [pending.length, history.length];
  };
  await chat.readNewest();
  expect(shown()).toEqual([1, 1]);
  messages.unshift({ id: 2, content: '好的', is_mine: true });
  reply.resolve(platformReply());
  await sending;
  // send resolves before the read that it starts has finished; that read removes the pending
  // message and adds the stored one in a single update.
  await settle();
  expect(shown()).toEqual([0, 2]);
});

test('a text without an answer is sent once, and is gone from the list', async () => {
  const log = fakeServer({ [`${BASE}/send`]: noNetwork });
  const chat = new Conversation({ role: 'member', peerMemberId: 2 });
  await expect(chat.send({ msgType: 1, content: '好的' })).rejects.toThrow('请先看看聊天里有没有这条消息');
  expect(chat.store.getState().pending).toEqual([]);
  expect(log.filter(({ path }) => path === `${BASE}/send`)).toHaveLength(1);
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
  // Set while the read is under way, as is leaving the chat above: both conditions are judged when
  // the messages have come, not when they were asked for.
  jest.mocked(isForeground).mockReturnValue(foreground);
  await reading;
  await settle();
  expect(log.filter(({ path }) => path.endsWith('/mark_read'))).toHaveLength(marks);
});
