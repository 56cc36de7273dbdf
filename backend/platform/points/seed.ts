/*
 * Seeds the sign-in rules of three stores, dated grants of points for two members and some past
 * sign-ins. The sign-ins go through signIn itself, so the rules have to be set first: signIn
 * refuses a store that has none.
 */
import { PEOPLE, STORE } from '../../core/cast.ts';
import { DAY, daysAgo, now } from '../../core/clock.ts';
import { grants } from './changes.ts';
import { signIn, signInRules } from './signIns.ts';

function grant(memberId: number, storeId: number, daysAgo: number, points: number, remark: string) {
  // In here `daysAgo` is the number passed in, which hides the clock function of the same name.
  grants.add({ memberId, storeId, points, remark, at: now() - daysAgo * DAY });
}

export function seedPoints(): void {
  const { regular, rival } = PEOPLE;
  signInRules.set(STORE.chaoyang, { open: true, daily: 10, weekBonus: 50 });
  signInRules.set(STORE.haidian, { open: false, daily: 5, weekBonus: 20 });
  signInRules.set(STORE.fengtai, { open: true, daily: 5, weekBonus: 30 });

  grant(regular.id, STORE.chaoyang, 300, 3000, '办卡赠送');
  grant(regular.id, STORE.chaoyang, 150, 2000, '金卡会员开卡礼');
  grant(regular.id, STORE.chaoyang, 96, 500, '生日礼遇');
  grant(regular.id, STORE.chaoyang, 41, 800, '会员积分赛 · 女单四强');
  grant(regular.id, STORE.chaoyang, 12, 300, '邀请好友到店');
  grant(regular.id, STORE.haidian, 240, 1000, '办卡赠送');
  grant(regular.id, STORE.haidian, 60, 260, '续卡赠送');
  grant(rival.id, STORE.chaoyang, 100, 200, '办卡赠送');

  // Oldest first, because each sign-in counts its run from the days already stored. Day 4 is left
  // out, so the runs count 1, 2 and then 1, 2, 3, and a sign-in today would be the fourth in a
  // row.
  for (const days of [6, 5, 3, 2, 1]) {
    daysAgo(days, () => signIn(regular.id, STORE.chaoyang));
  }
}
