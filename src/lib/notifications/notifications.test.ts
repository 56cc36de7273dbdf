import '@/testing/deviceStorage';
import { fakeServer, gatewayError, platformReply } from '@/testing/fakeServer';

import { listNotifications } from './api';
import { parseNotification, parseNotificationSummary, parsePage } from './parse';
import { notificationHref, notificationTime } from './rules';

test.each([
  [
    'reactions',
    { action: 'collect', post_id: '12px' },
    { title: '有人 收藏了你的帖子', body: '点击查看帖子详情' },
  ],
  ['comments', { action: 'Mention', user: { name: '阿哲' } }, { title: '阿哲 评论了你的帖子' }],
  ['comments', { type: 'mention', post_title: '夜场' }, { title: '有人 @ 了你', body: '《夜场》' }],
  ['follows', { is_read: '0', read: true }, { id: 'follows-4-4', isRead: false, body: '点击查看他的主页' }],
] as const)('a row of %s: %j', (category, row, expected) =>
  expect(parseNotification(row, category, 4)).toMatchObject(expected),
);

test('the summary adds up by itself only when the backend gives no total', () => {
  const total = (unread_total: unknown) => parseNotificationSummary({ unread_total, follow_unread: 3 }).total;
  expect([total(0), total('9')]).toEqual([3, 9]);
});

test.each([
  [{ page: { total: 45, page: 2, page_size: 20 } }, true],
  [{ page: { total: 45, page: 3, page_size: 20 } }, false],
  [{ has_more: false, page: { has_more: true } }, false],
])('more after %j: %s', (reply, more) => expect(parsePage(reply, 'system', 1, 20).hasMore).toBe(more));

test('the first path that answers counts, even without rows', async () => {
  const log = fakeServer({
    '/v1/platform/message/notifications': () => gatewayError(404),
    '/v1/platform/message/notifications/follow': () => platformReply({ list: [] }),
  });
  expect((await listNotifications('follows')).items).toEqual([]);
  expect(log).toHaveLength(2);
});

test.each([
  [{ url: ' /post?id=7 ' }, '/post?id=7'],
  [{ url: '/orders/12' }, '/orders/12'],
  [{ url: '/pages/index/index' }, '/(tabs)'],
  [{ url: '/pages-sub/community/detail?post_id=12&id=3' }, '/post?id=12'],
  [{ url: '/pages-sub/venue/detail?id=&stadium_id=5', post_id: 3 }, '/post?id=3'],
  [{ url: '/pages-sub/group-play/detail?id=4&stadiumId=2' }, '/groupplay/4?sid=2'],
  [{ url: '/pages-sub/group-play/user-detail?id=4' }, '/usergroup/4'],
  [{ url: 'https://elsewhere.cn/orders/1', member_id: 9 }, ''],
])('the system notice %j opens "%s"', (row, href) =>
  expect(notificationHref(parseNotification(row, 'system'))).toBe(href),
);

test.each([
  ['2026-05-01 00:05:00', '上午12:05'],
  ['2026-05-01T13:40:00', '下午1:40'],
  ['2026-03-08 13:40:00', '03-08'],
  ['2025-03-08 13:40:00', '2025-03-08'],
])('%s reads %s', (time, shown) => expect(notificationTime(time, new Date(2026, 4, 1))).toBe(shown));
