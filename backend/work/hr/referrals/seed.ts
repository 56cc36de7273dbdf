/*
 * Seeds referral shares and views for the coach by calling the funnel's own counters, then moves
 * one existing reward through approval and payment. Views are backdated with `on`. The reward
 * steps are backdated too and go in order: HR approves 35 days ago, the owner marks it paid 33
 * days ago.
 */
import { PEOPLE } from '../../../core/cast.ts';
import { staffOf } from '../../../core/staff.ts';
import { HIRING_REQUEST, REWARD } from '../cast.ts';
import { on } from '../seedSteps.ts';
import { countShare, countView } from './funnel.ts';
import { decideReward, rewards } from './rewards.ts';

const SHARED: [job: number | null, daysAgo: number, shares: number, viewers: number][] = [
  [HIRING_REQUEST.filled, 80, 2, 9],
  [null, 30, 1, 4],
  [HIRING_REQUEST.resultInReview, 16, 3, 14],
  [HIRING_REQUEST.recruiting, 6, 2, 7],
];

export function seedReferrals(): void {
  const staffId = staffOf(PEOPLE.coach).id;
  for (const [hiringRequestId, daysAgo, shares, viewers] of SHARED) {
    const link = { staffId, hiringRequestId };
    for (let count = 0; count < shares; count++) countShare(link);
    // Every third comes back the next day.
    for (let viewer = 0; viewer < viewers; viewer++) {
      // Viewers 0, 3, 6 and so on get two days under one viewer key. The first row, 9 viewers 80
      // days ago, makes 12 calls: nine on day 80 and three on day 79.
      const days = viewer % 3 === 0 ? [daysAgo, daysAgo - 1] : [daysAgo];
      for (const day of days) on(day, 20, () => countView(link, `${daysAgo}-${viewer}`));
    }
  }

  const reward = rewards.need(REWARD.paid);
  const hr = staffOf(PEOPLE.hr);
  const owner = staffOf(PEOPLE.owner);
  on(35, 10, () =>
    decideReward(reward, hr, { action: 'approve', amount: 50_000, note: '入职满一个月，按销售岗标准' }),
  );
  on(33, 15, () => decideReward(reward, owner, { action: 'paid', note: '银行转账，流水尾号 4417' }));
}
