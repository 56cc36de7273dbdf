import { MERCHANT_API_BASE } from '@/lib/http/apiBase';

import { absoluteShareUrl, lessonInviteContent, withoutInviteToken } from './invite';

test.each([
  ['/share/3', `${MERCHANT_API_BASE}/share/3`],
  ['share/3', `${MERCHANT_API_BASE}/share/3`],
  ['HTTPS://example.com/3', 'HTTPS://example.com/3'],
  [null, ''],
])('%p is shared as %p', (url, shared) => expect(absoluteShareUrl(url)).toBe(shared));

test.each([
  ['/3?stadium_id=1&invite_token=abc', '/3?stadium_id=1'],
  ['/3?invite_token=abc&stadium_id=1', '/3?stadium_id=1'],
  ['/3?invite_token=abc', '/3'],
])('%s is shown as %s', (url, shown) => expect(withoutInviteToken(url)).toBe(shown));

test.each([
  [3, '3'],
  [undefined, '0'],
])('a lesson with %p places left says so', (surplusCount, places) => {
  const lesson = { id: 7, name: '少儿网球', date: '2025-03-08', startMin: 570, stadiumId: 2, surplusCount };
  expect(lessonInviteContent(lesson).text).toBe(
    `2025-03-08 09:30，少儿网球还有${places}个学位，欢迎联系我预约上课（名额以报名时为准）。`,
  );
});
