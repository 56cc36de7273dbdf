/*
 * Fills two wallets with a past, through the same rules that serve members, so each step must be
 * legal at its backdated moment. Amounts are in cents.
 */
import { PEOPLE } from '../../core/cast.ts';
import { daysAgo } from '../../core/clock.ts';
import { runDueWork } from '../../core/queue.ts';
import { confirmTicket } from '../../services/wechat/model.ts';
import { openids } from './records.ts';
import { creditWallet, takeBackFromWallet, withdraw } from './rules.ts';

export function seedWallets(): void {
  // Has never withdrawn, and so has no WeChat account bound.
  const regular = PEOPLE.regular.id;
  daysAgo(34, () => creditWallet(regular, 18_000, '约球报名费 · 周六上午网球双打'));
  daysAgo(20, () => creditWallet(regular, 13_500, '约球报名费 · 下班后羽毛球局'));
  daysAgo(19, () => takeBackFromWallet(regular, 4500, '球友退出 · 下班后羽毛球局'));
  daysAgo(6, () => creditWallet(regular, 8000, '约球报名费 · 新手友好拉球局'));

  const rival = PEOPLE.rival.id;
  openids.set(rival, 'o-seeded-rival');
  daysAgo(28, () => creditWallet(rival, 24_000, '约球报名费 · 周日 3.5 单打循环赛'));
  daysAgo(25, () => withdraw(rival, 20_000));
  // Lets the unconfirmed withdrawal expire. Without its return only 4,000 of the 24,000 would be
  // available, and the next withdrawal of 20,000 would be refused.
  daysAgo(23, runDueWork);
  daysAgo(12, () => confirmTicket(withdraw(rival, 20_000).confirmation.package_info));
  daysAgo(3, () => creditWallet(rival, 4850, '约球报名费 · 早起晨练局'));
}
