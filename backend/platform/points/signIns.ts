import { DAY, dayOf, now, today } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { Table } from '../../core/table.ts';
import { addPointsSource, type PointsChange } from './changes.ts';

interface SignInRule {
  open: boolean;
  daily: number;
  /** On top, for every seventh day in a row. */
  weekBonus: number;
}

/** By store. A store that is missing here never set the sign-in up. */
export const signInRules = new Map<number, SignInRule>();

export const signIns = new Table<PointsChange & { id: number }>('签到记录不存在');

addPointsSource(() => signIns.all());

export const signedDaysOf = (memberId: number, storeId: number) =>
  new Set(
    signIns.where((row) => row.memberId === memberId && row.storeId === storeId).map(({ at }) => dayOf(at)),
  );

/** A run is not broken before today is over. */
export function daysInARow(signedDays: ReadonlySet<string>): number {
  const last = signedDays.has(today()) ? now() : now() - DAY;
  let days = 0;
  while (signedDays.has(dayOf(last - days * DAY))) days += 1;
  return days;
}

export function signIn(memberId: number, storeId: number): { points: number; days: number } {
  const rule = signInRules.get(storeId) ?? refuse('未找到签到配置');
  if (!rule.open) refuse('门店已关闭签到');
  const signedDays = signedDaysOf(memberId, storeId);
  if (signedDays.has(today())) refuse('今天已经签到过了');

  const days = daysInARow(signedDays) + 1;
  const bonus = days % 7 === 0 ? rule.weekBonus : 0;
  const points = rule.daily + bonus;
  signIns.add({ memberId, storeId, points, remark: bonus ? `连续签到 ${days} 天` : '每日签到', at: now() });
  return { points, days };
}
