import { MERCHANT_API_BASE } from '@/lib/http/apiBase';
import { enrollInvite } from '@/lib/work/checkout/enrollPay';
import { orderInvite } from '@/lib/work/checkout/orderPayTexts';
import { parsePlayOrder } from '@/lib/work/checkout/types';
import { playShareContent } from '@/lib/work/plays/sharing';
import { parsePlayPlan } from '@/lib/work/plays/types';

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

test('a member who is invited reads the price as members do, however staff read it', () => {
  const lesson = {
    orderId: 5,
    who: '小雨',
    amount: 18000,
    scheduleName: '少儿网球',
    when: '2025-03-08 09:30',
  };
  const invites = [
    enrollInvite(lesson),
    orderInvite('play', parsePlayOrder({ order: { cashAmount: 18000 } })),
    playShareContent(parsePlayPlan({ price: 18000 }), '朝阳公园店'),
  ];
  for (const { text, facts } of invites) {
    expect(text).toContain('¥180.00');
    expect(facts?.priceText).toContain('¥180.00');
  }
});
