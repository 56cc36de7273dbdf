import { isoText, MINUTE, moveClock, now } from '../core/clock.ts';
import { openRefundOf, orders, payOrder, reviewRefund, setPayDeadline } from '../core/ledger.ts';
import { memberByPhone, members } from '../core/people.ts';
import { refuse } from '../core/refusal.ts';
import { memberSessions, staffSessions } from '../core/tokens.ts';
import type { Subject } from '../http/subject.ts';
import { faultLevers } from './faults.ts';

export const world: Subject = {
  levers: {
    'clock-moves': {
      about: 'The clock jumps `minutes` ahead.',
      example: { minutes: 15 },
      pull(input) {
        moveClock(input.number('minutes') * MINUTE);
        return isoText(now());
      },
    },
    'member-signs-in': {
      about: 'The member `memberId` signs in on another device. Answers that session.',
      example: { memberId: 1 },
      pull(input) {
        const member = members.need(input.int('memberId'));
        const { accessToken, refreshToken } = memberSessions.open(member.id);
        return { accessToken, refreshToken, member };
      },
    },
    'access-tokens-expire': {
      about: 'Every access token of members and staff runs out; refresh tokens stay good.',
      pull() {
        memberSessions.expireAccessTokens();
        staffSessions.expireAccessTokens();
      },
    },
    'sessions-end': {
      about: 'Every session of the member with this `phone` is revoked, their staff sessions too.',
      example: { phone: '13800000001' },
      pull(input) {
        const { id } = memberByPhone(input.text('phone')) ?? refuse('用户不存在');
        memberSessions.revoke((pair) => pair.owner === id);
        staffSessions.revoke((pair) => pair.owner.memberId === id);
      },
    },
    'customer-pays': {
      about: 'The order `orderId` is paid by WeChat, outside the app.',
      example: { orderId: 5001 },
      pull: (input) => payOrder(orders.need(input.int('orderId')), { method: 'wechat' }),
    },
    'pay-deadline-nears': {
      about: 'The unpaid order `orderId` has only `seconds` left to be paid.',
      example: { orderId: 5001, seconds: 20 },
      pull(input) {
        setPayDeadline(orders.need(input.int('orderId')), now() + input.number('seconds') * 1000);
      },
    },
    'store-reviews-refund': {
      about: 'The store decides on the refund of `orderId` that waits for its review.',
      example: { orderId: 5001, approved: true },
      pull(input) {
        const refund = openRefundOf(orders.need(input.int('orderId'))) ?? refuse('该订单没有待审核的退款');
        reviewRefund(refund, input.flag('approved'));
      },
    },
    ...faultLevers,
  },
};
