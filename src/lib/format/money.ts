import { numberOrNull } from '@/lib/read/fields';

import { formatNumber, roundHalfUp, type Numeric } from './number';

interface MoneyOptions {
  /** False leaves out the "¥". */
  symbol?: boolean;
  /** Stands for a value that holds no number, in place of "¥0.00". */
  empty?: string;
}

/** "-¥1,234.50" */
export function formatYuan(value: Numeric, { symbol, empty }: MoneyOptions = {}): string {
  const amount = numberOrNull(value);
  if (amount === null && empty !== undefined) return empty;
  const digits = formatNumber(amount ?? 0, { digits: 2 });
  return symbol === false ? digits : digits.replace(/^-?/, (sign) => `${sign}¥`);
}

export function formatCents(value: Numeric, options?: MoneyOptions): string {
  const cents = numberOrNull(value);
  return formatYuan(cents === null ? null : cents / 100, options);
}

/** A price in cents, or "面议" when there is none. */
export const yuan = (cents?: number | null) => (cents != null && cents > 0 ? formatCents(cents) : '面议');

/** The cents of an amount in yuan. */
export const toCents = (amount: number) => roundHalfUp(amount * 100);

/** The largest amount that the backend stores. */
const MAX_CENTS = 2_147_483_647;

/** Digits with at most two decimals: no sign, no grouping, no bare point. */
export const isYuanText = (text: string) => /^\d+(\.\d{1,2})?$/.test(text.trim());

/** The cents of a typed amount; null when it is malformed or outside the bounds, which are cents too. */
export function yuanToCents(text: string, { min = 0, max = MAX_CENTS } = {}): number | null {
  if (!isYuanText(text)) return null;
  const cents = toCents(Number(text));
  return cents >= min && cents <= max ? cents : null;
}

/** Cents as a field holds them, without grouping: 123450 is "1234.50". */
export const centsToInput = (cents: number) => (cents / 100).toFixed(2);

/** Without needless zeros: "1234", "1234.5". */
export const centsToPlainInput = (cents?: number | null) => String(roundHalfUp(cents ?? 0) / 100);

/** As one would type them: "1234", "1234.50". */
export const centsToShortInput = (cents: number) => (cents / 100).toFixed(cents % 100 === 0 ? 0 : 2);
