// What the HR routes read alike.

import { isDay } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import type { Store } from '../../core/stores.ts';
import type { Input } from '../../http/Input.ts';
import { listPage } from '../../http/paging.ts';
import { requireStore, type Post } from '../../http/rights.ts';

/**
 * Text of blanks alone is trimmed to nothing and refused like a missing field.
 */
export const textIn = (input: Input, name: string, label: string) =>
  input.text(name).trim() || refuse(`请填写${label}`);

export const noteIn = (input: Input) => textIn(input, 'note', '处理意见');

export const dayIn = (input: Input, name: string, label: string) =>
  isDay(input.text(name)) ? input.text(name) : refuse(`请选择${label}`);

/**
 * Both bounds are included. A missing number falls back to NaN, which is no integer, so it is
 * refused instead of passing as 0.
 */
export function wholeIn(input: Input, name: string, label: string, [least, most]: [number, number]): number {
  const value = input.number(name, NaN);
  const fits = Number.isInteger(value) && value >= least && value <= most;
  return fits ? value : refuse(`${label}应为 ${least} 至 ${most} 的整数`);
}

export function codeIn<Code extends string>(
  input: Input,
  name: string,
  label: string,
  table: Record<Code, unknown>,
): Code {
  // Looks at the table's own keys only, so an inherited name such as `toString` isn't taken for a
  // code.
  const code = input.text(name);
  return Object.hasOwn(table, code) ? (code as Code) : refuse(`请选择${label}`);
}

/**
 * An id of 0 counts as no choice and is refused before the store is looked up.
 */
export const storeIn = (input: Input, post: Post): Store =>
  requireStore(post, input.int('stadiumId') || refuse('请选择门店'));

/**
 * Ignores case. An empty keyword is contained in every text, so it filters nothing out.
 */
export const hasKeyword = (input: Input, ...texts: string[]) =>
  texts.join(' ').toLowerCase().includes(input.text('keyword').trim().toLowerCase());

/**
 * Lets everything through when no status was sent, and compares as text because some statuses are
 * numbers.
 */
export const hasStatus = (input: Input, status: string | number) =>
  !input.has('status') || input.text('status') === String(status);

/** HR lists call their records `rows`. */
export function hrPage<T, Row>(input: Input, all: readonly T[], toWire: (row: T) => Row) {
  const { list, ...paging } = listPage(input, all, toWire);
  return { rows: list, ...paging };
}

/**
 * Tests the month by its first day, then returns it without the day.
 */
export const monthIn = (input: Input, name: string) =>
  isDay(`${input.text(name)}-01`) ? input.text(name) : refuse('请选择月份');
