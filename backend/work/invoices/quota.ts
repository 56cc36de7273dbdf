// How much each company may invoice in a month.

import { thisMonth } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { totalOf } from '../../core/sums.ts';
import { Table } from '../../core/table.ts';
import { invoicesOfSeller, isOpen } from '../../platform/invoice/records.ts';

/** It holds from its month until the next setting. The company's default has an empty month. */
interface QuotaSetting {
  id: number;
  sellerId: number;
  month: string;
  /** In cents; 0 for no limit. */
  quota: number;
}

const MOST_QUOTA = 100_000_000_000;

export const quotaSettings = new Table<QuotaSetting>('额度不存在');

const settingsOf = quotaSettings.index((setting) => setting.sellerId);

export const checkedMonth = (month: string) =>
  /^\d{4}-(0[1-9]|1[0-2])$/.test(month) ? month : refuse('月份格式不正确');

export function quotaOf(sellerId: number, month: string) {
  const setting = settingsOf(sellerId)
    .filter((each) => each.month <= month)
    .toSorted((a, b) => (a.month < b.month ? -1 : 1))
    .at(-1);
  const quota = setting?.quota ?? 0;
  const all = invoicesOfSeller(sellerId);
  const issued = totalOf(all.filter(({ issue }) => issue?.day.startsWith(month)));
  const pending = month < thisMonth() ? 0 : totalOf(all.filter(isOpen));
  return {
    quota,
    quotaSource: setting?.month === month ? 'month' : setting?.month ? 'carry' : 'default',
    issued,
    pending,
    remaining: quota > 0 ? Math.max(0, quota - issued) : null,
    exceeded: quota > 0 && pending > 0 && issued + pending > quota,
  };
}

/** Null takes the month's own setting away. */
export function setQuota(sellerId: number, month: string, quota: number | null): void {
  if (checkedMonth(month) < thisMonth()) refuse('过去的月份不能修改额度');
  if (quota !== null && !(Number.isInteger(quota) && quota >= 0 && quota <= MOST_QUOTA)) refuse('额度不正确');
  for (const setting of settingsOf(sellerId)) if (setting.month === month) quotaSettings.remove(setting.id);
  if (quota !== null) quotaSettings.add({ sellerId, month, quota });
}
