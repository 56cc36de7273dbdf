import { chinaDay, chinaMoment } from '@/lib/format/time';
import { serverNow } from '@/lib/http/serverClock';
import type { MaybeAccess } from '@/lib/work/core/permissions';

const MOST_CENTS = 2_000_000_000;
const MOST_COUNT = 1_000_000;
const LONGEST_ACCOUNT = 100;

export const DAILY_FIELDS = [
  { key: 'publishedContent', label: '已发图文/视频', money: false },
  { key: 'budget', label: '平台预算', money: true },
  { key: 'spend', label: '实际花费', money: true },
  { key: 'incoming', label: '进线', money: false },
  { key: 'contacts', label: '留咨', money: false },
  { key: 'invitations', label: '邀约', money: false },
  { key: 'experiences', label: '体验', money: false },
  { key: 'deals', label: '成单', money: false },
  { key: 'dealAmount', label: '成单金额', money: true },
] as const;

/** All are counts: a target in yuan is whole yuan, not cents. */
export const TARGET_FIELDS = [
  { key: 'incomingTarget', label: '进线目标', money: false },
  { key: 'invitationTarget', label: '邀约目标', money: false },
  { key: 'newCustomerTarget', label: '新客业绩目标值', money: false },
] as const;

export const UNITS = [
  { value: 'people', label: '人' },
  { value: 'orders', label: '单' },
  { value: 'yuan', label: '元' },
] as const;

export type DailyKey = (typeof DAILY_FIELDS)[number]['key'];
export type TargetKey = (typeof TARGET_FIELDS)[number]['key'];

interface Field<Key> {
  key: Key;
  label: string;
  money: boolean;
}

/** A value for each field, under its key. */
export const byField = <Key extends string, Value>(
  fields: readonly Field<Key>[],
  valueOf: (field: Field<Key>) => Value,
) => Object.fromEntries(fields.map((field) => [field.key, valueOf(field)])) as Record<Key, Value>;

/** Stricter than for other rights: neither a permission key nor a grant of the whole domain is enough. */
export const canOperations = (access: MaybeAccess, action: 'view' | 'edit') =>
  !!access && (access.full || access.apiCodes.includes(`workbench:operations:${action}`));

export const operationsToday = () => chinaDay(serverNow());

export function validOperationsDate(day: string): boolean {
  const moment = chinaMoment(day);
  return !Number.isNaN(moment) && chinaDay(moment) === day;
}

export function reject(message: string): never {
  throw new Error(message);
}

/** A typed figure, money in cents; null when it was left empty. `where` leads the message of a fault. */
export function operationsNumber(typed: string, money: boolean, where = ''): number | null {
  const figure = typed.trim();
  if (!figure) return null;
  if (money && !/^\d+(\.\d{1,2})?$/.test(figure)) reject(`${where}金额须为非负数，最多两位小数`);
  if (!money && !/^\d+$/.test(figure)) reject(`${where}数量须为非负整数`);
  const [whole = '', decimals = ''] = figure.split('.');
  const value = Number(money ? whole + decimals.padEnd(2, '0') : whole);
  return value > (money ? MOST_CENTS : MOST_COUNT) ? reject(`${where}数值超出允许范围`) : value;
}

/** The id that a form holds as text; 0 when none is chosen. */
export const chosenId = (typed: string) => (/^\d+$/.test(typed) ? Number(typed) : 0);

export function checkedAccount(typed: string, where = ''): string {
  const account = typed.trim();
  return account && account.length <= LONGEST_ACCOUNT
    ? account
    : reject(`${where}请填写平台账号（最多 100 字）`);
}

/** The names of a record's changes in its history. */
export const SOURCE_NAME = { entered: '每日工作登记', report: '日报修改', target: '月度目标修改' } as const;

export type SourceName = (typeof SOURCE_NAME)[keyof typeof SOURCE_NAME];
