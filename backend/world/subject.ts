import { isoText, MINUTE, moveClock, now } from '../core/clock.ts';
import { memberByPhone, members } from '../core/people.ts';
import { refuse } from '../core/refusal.ts';
import { memberSessions, staffSessions } from '../core/tokens.ts';
import type { Subject } from '../http/subject.ts';
import { faultLevers } from './faults.ts';
import { ledgerLevers } from './ledgerLevers.ts';
import { lostAnswerLevers } from './lostAnswers.ts';

export const world: Subject = {
  levers: {
    'clock-moves': {
      about:
        'The clock of the stand-in jumps `minutes` ahead. The app follows with the next reply that it gets.',
      example: { minutes: 15 },
      pull(input) {
        moveClock(input.number('minutes') * MINUTE);
        return isoText(now());
      },
    },
    'member-signs-in': {
      about:
        'The member `memberId`, or the one with that `phone`, signs in on another device. Answers that session.',
      example: { memberId: 1 },
      pull(input) {
        const byPhone = input.has('phone') && members.find(({ phone }) => phone === input.text('phone'));
        const member = byPhone || members.need(input.int('memberId'));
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
    ...ledgerLevers,
    ...faultLevers,
    ...lostAnswerLevers,
  },
};
