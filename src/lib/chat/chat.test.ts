/*
 * Checks the chat rules on messages built by the real parser: their kind, menu, time text and
 * photo size. The last test runs the conversation list against a fake backend whose three kinds
 * fail separately, to see which stored rows stand in and for whom.
 */
import { useAuthStore } from '@/lib/session/authStore';
import { parseUser } from '@/lib/session/user';
import '@/testing/deviceStorage';
import { fakeServer, noNetwork, platformReply } from '@/testing/fakeServer';

import { getCachedConversations, getConversations } from './api';
import { parseMessages } from './parse';
import { formatMsgTime, kindOf, menuActions, photoFrame, showsTime } from './rules';
import { STICKER_PREFIX } from './stickers';

jest.mock('@/lib/device/notifications', () => require('@/lib/device/notifications.web'));

/**
 * Fields in raw win, so a row may replace the id 1.
 */
const message = (raw: object) => parseMessages({ messages: [{ id: 1, ...raw }] })[0]!;
const LAST_STICKER = `${STICKER_PREFIX}sticker-84-mei_wen_ti_ya.png`;

// Recall needs an own message with a backend id, which "local-1" is not. In the third row
// is_recalled is present and false, so it outweighs recalled.
test.each([
  [{ content: '好', is_mine: 1 }, 'text', 'copy quote delete recall'],
  [{ content: '好', is_mine: 1, id: 'local-1' }, 'text', 'copy quote delete'],
  [{ content: '好', is_recalled: false, recalled: true }, 'text', 'copy quote delete'],
  [{ msg_type: 3, content: LAST_STICKER }, 'sticker', 'quote delete'],
  [{ msg_type: 3, media_url: `https://a.cn${LAST_STICKER}` }, 'photo', 'quote delete'],
  [{ msg_type: 4, content: '3', media_url: 'a.wav' }, 'voice', 'transcribe quote delete'],
])('%j is a %s with the menu %s', (raw, kind, menu) => {
  expect([kindOf(message(raw)), menuActions(message(raw)).join(' ')]).toEqual([kind, menu]);
});

// Month 5 is June, so today is 2025-06-10.
test.each([
  ['2025-06-10 09:05:00', '09:05'],
  ['2025-06-09 09:05:00', '昨天 09:05'],
  ['2025-03-08T09:05:00', '03-08 09:05'],
  ['2024-12-31 23:59:00', '2024-12-31 23:59'],
  ['aTbT', 'a bT'],
])('the time %s reads %s', (time, shown) => expect(formatMsgTime(time, new Date(2025, 5, 10))).toBe(shown));

test('a time row stands after five minutes of silence', () => {
  // Exactly 300 seconds are enough, 299 are not.
  const at = (clock: string) => message({ created_at: `2025-06-10 ${clock}` });
  expect(['09:05:00', '09:04:59'].map((clock) => showsTime(at(clock), at('09:00:00')))).toEqual([
    true,
    false,
  ]);
});

// At 4/3 the height is 200 / (4/3) = 150. At 10 it would be 20, but no side goes below 96.
test.each([
  [10, 200, 96],
  [0.1, 96, 200],
  [4 / 3, 200, 150],
])('a photo of ratio %d is %d by %d', (ratio, width, height) =>
  expect(photoFrame(390, ratio)).toEqual({ width, height }),
);

test('a kind of chat that cannot be read keeps its stored rows, for its own member only', async () => {
  const signIn = (id: number) => useAuthStore.setState({ user: parseUser({ id }) });
  const listOf =
    (...rows: [id: number, last: string, at: string][]) =>
    () =>
      platformReply({
        list: rows.map(([id, last_message, last_msg_at]) => ({ id, last_message, last_msg_at })),
      });
  const serve = (...[business, member, coach]: (() => Response | Promise<Response>)[]) =>
    fakeServer({
      '/v1/platform/message/business_chat/list': business!,
      '/v1/platform/message/member_chat/list': member!,
      '/v1/platform/tennis_chat/list': coach!,
    });

  signIn(7);
  // Member 2 has neither text nor unread messages, so it is never listed.
  serve(listOf([1, '旧', '01']), listOf([1, '旧', '02'], [2, '', '09']), listOf());
  await getConversations();
  // Business answers, so its old row 1 gives way to 5; member 1 comes from the storage, and "03"
  // sorts before "02".
  serve(listOf([5, '新', '03']), noNetwork, noNetwork);
  expect((await getConversations()).map(({ key }) => key)).toEqual(['business-5', 'member-1']);
  serve(noNetwork, noNetwork, noNetwork);
  await expect(getConversations()).rejects.toThrow('网络不可用，已显示本地缓存');
  signIn(8);
  expect(await getCachedConversations()).toEqual([]);
});
