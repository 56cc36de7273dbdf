import { list } from '@/lib/read/fields';

import { roundHalfUp } from './number';
import { addDays, localDay } from './time';

const SPORT_PREFIX =
  /^(网球|羽毛球|篮球|足球|乒乓球|乒乓|游泳|健身|体能|网羽|壁球|台球|保龄球|保龄|射击射箭|射击|射箭|攀岩|棒垒球|棒垒|溜冰|滑冰|滑雪|马术|高尔夫|综合)\s*[•·｜|：:]/;

/** "网球 · 城东店" is "城东店". */
export function stripSportPrefix<T extends string | null | undefined>(title: T): string | T {
  return (title ?? '').replace(SPORT_PREFIX, '').trim() || title;
}

const SHORT_NAME = 9;

/**
 * Shortens a long name in the middle, since the stores of a chain differ only in the branch at the end. A name that
 * stands for several stores ("...等3家") loses its beginning instead.
 */
export const withBranchInView = (name: string) =>
  name.length > SHORT_NAME
    ? name.replace(/^.+（(.+店)）(?=等)/, '$1').replace(/^(..).+（(.+店)）/, '$1…$2')
    : name;

/** For a place so narrow that only the branch fits. */
export const branchAlone = (name: string) => name.replace(/^.+（(.+店)）/, '$1');

/** 12345 is "1.2万". */
export function formatCount(count: number): string {
  if (count >= 1e8) return `${Math.round(count / 1e7) / 10}亿`;
  if (count >= 1e4) return `${Math.round(count / 1e3) / 10}万`;
  return String(count);
}

/** What a count's badge says; nothing when there is nothing to count. */
export function badgeText(count: number): string | undefined {
  if (count <= 0) return undefined;
  return count > 99 ? '99+' : String(count);
}

/** 45 tenths are "4.5". */
export const tenthsText = (tenths: number) => (roundHalfUp(tenths) / 10).toFixed(1);

export const rating = (score?: number | null) => (score ? tenthsText(score) : '暂无');

/** "今天", "明天" or "MM-DD" for a text that begins with a day. */
export function friendlyDate(text: string | null | undefined, now: Date): string {
  const day = (text ?? '').slice(0, 10);
  if (day === localDay(now)) return '今天';
  if (day === localDay(addDays(now, 1))) return '明天';
  return day.slice(5);
}

export function distanceText(km?: number | null): string {
  if (!km || km < 0) return '';
  return km < 1 ? `${roundHalfUp(km * 1000)}m` : `${tenthsText(km * 10)}km`;
}

/** The texts of a list that may arrive as a list or as JSON text. */
export function parseJsonArray(value: unknown): string[] {
  try {
    const entries = list(typeof value === 'string' ? JSON.parse(value) : value);
    return entries.filter((entry) => typeof entry === 'string');
  } catch {
    return [];
  }
}
