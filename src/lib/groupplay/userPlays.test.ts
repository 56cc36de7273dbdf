/*
 * Feeds raw play records through mapUGC and checks what a member gets to read and press: the fee,
 * the levels, the sign-ups, the button and the plays open for invitations. The join reply is
 * tested through a faked server instead.
 */
import { fakeServer, platformReply } from '@/testing/fakeServer';

import { feeText, levelText } from './labels';
import { hostedPlays, signedUpText, userPlayButton } from './rules';
import { joinUserGroupPlay } from './userPlayApi';
import { mapUGC } from './userPlayParse';

// In the split case the amount to pay on joining, 2500, wins over the fee of 2000.
test.each([
  [{ fee_cent: 5000 }, '免费'],
  [{ fee_mode: 'split', fee_cent: 2000, join_pay_amount_cent: 2500 }, 'AA ¥25.00/人'],
  [{ fee_mode: 'fixed', fee_cent: 5000 }, '¥50.00/人'],
  [{ fee_mode: 'split' }, 'AA 面议'],
])('the fee of %j', (raw, fee) => expect(feeText(mapUGC(raw))).toBe(fee));

// Three players are counted but two are listed with status 1, which leaves 3 - 2 = 1 waiting. A
// free play shows no such remainder.
test('a place that waits for its payment is told apart from those who are in', () => {
  const play = { participants: [{ status: 1 }, { status: 1 }], current_players: 3 };
  const texts = ['fixed', 'free'].map((fee_mode) => signedUpText(mapUGC({ ...play, fee_mode })));
  expect(texts).toEqual(['已报名 2 人 · 另有 1 人待支付', '已报名 2 人']);
});

// A bound of 0 means unset, so 0 to 5 shows only the 5, and equal bounds show once.
test.each([
  [0, 0, '不限水平'],
  [3, 5, '3-5 级'],
  [4, 4, '4 级'],
  [0, 5, '5 级'],
])('levels %i to %i', (min, max, levels) => expect(levelText(min, max)).toBe(levels));

// An order of 0 cents needs no payment. The second reply has no nested order, so its my_ fields
// are read.
test.each([
  [{ order: { platform_order_id: 7, pay_amount_cent: 0 } }, { orderId: 7, needPay: false }],
  [
    { my_platform_order_id: 88, my_pay_amount_cent: 3000 },
    { orderId: 88, payAmountCent: 3000, needPay: true },
  ],
])('a join answered with %j', async (reply, result) => {
  fakeServer({ '/v1/platform/user_group_play/5/join': () => platformReply(reply) });
  expect(await joinUserGroupPlay(5)).toMatchObject(result);
});

// An unpaid order has one label but two actions: 'pay' at status 2, and 'join' at status 1 where
// joining is open. Without an order id the payment flag is dropped, so the plain offer to join
// appears.
test.each([
  [{ status: 3, is_creator: true }, { label: '已取消' }],
  [
    { status: 2, is_creator: true, is_joined: true },
    { label: '取消球局', action: 'cancel' },
  ],
  [
    { status: 2, is_joined: true },
    { label: '取消报名', action: 'cancel' },
  ],
  [
    { status: 2, can_join: true, fee_mode: 'split', fee_cent: 2500 },
    { label: '报名加入 · AA ¥25.00/人', action: 'join' },
  ],
  [
    { status: 2, viewer_payment_required: true, viewer_platform_order_id: 88 },
    { label: '继续支付', action: 'pay' },
  ],
  [
    { status: 1, viewer_payment_required: true, viewer_platform_order_id: 88, can_join: true },
    { label: '继续支付', action: 'join' },
  ],
  [
    { status: 1, viewer_payment_required: true, can_join: true, fee_mode: 'fixed', fee_cent: 2500 },
    { label: '报名加入 · ¥25.00/人', action: 'join' },
  ],
  [{ is_creator: true, start_at: '2001-01-01 18:00', end_at: '2001-01-01 20:00' }, { label: '已结束' }],
  [{ is_joined: true, start_at: '2001-01-01 18:00', end_at: '2999-01-01 20:00' }, { label: '已开始' }],
  [{ status: 1 }, { label: '招募中' }],
  [{ status: 9 }, { label: '不可报名' }],
])('the button of %j', (raw, button) => expect(userPlayButton(mapUGC(raw), new Date())).toEqual(button));

// Each entry spoils one condition of a valid own play, except the last, which changes only the
// title.
test('buddies are invited only to own plays that are still to be played', () => {
  const own = { is_creator: true, status: 1, end_at: '2025-06-02 20:00' };
  const plays = [
    { status: 3 },
    { is_creator: false, is_joined: true },
    { end_at: '2025-05-31 20:00' },
    { title: '这场' },
  ];
  const hosted = hostedPlays(
    plays.map((play) => mapUGC({ ...own, ...play })),
    new Date('2025-06-01T12:00'),
  );
  expect(hosted.map(({ title }) => title)).toEqual(['这场']);
});
