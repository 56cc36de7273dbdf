import { numberOrNull } from '@/lib/read/fields';

export type Numeric = number | string | null | undefined;

interface NumberOptions {
  /** Exactly this many decimals. */
  digits?: number;
  /** At most this many decimals. */
  maxDigits?: number;
  empty?: string;
}

export const groupDigits = (digits: string) => digits.replace(/(.)(?=(?:.{3})+$)/g, '$1,');

/** Rounds halves up. Cutting to fifteen digits removes the machine's error first: 1.005 × 100 counts as 100.5. */
export const roundHalfUp = (value: number) => Math.round(Number(value.toPrecision(15)));

function split(value: number, decimals: number) {
  const factor = 10 ** decimals;
  const scaled = roundHalfUp(Math.abs(value) * factor);
  return {
    negative: value < 0 && scaled > 0,
    int: groupDigits(String(Math.floor(scaled / factor))),
    dec: decimals > 0 ? String(scaled % factor).padStart(decimals, '0') : '',
  };
}

/** "1,234.5". A text that is no number, such as "12元", passes through. */
export function formatNumber(value: Numeric, options: NumberOptions = {}): string {
  const { digits, maxDigits = 2, empty = '0' } = options;
  const number = numberOrNull(value);
  if (number === null) {
    return typeof value === 'string' && !/^([+-]?(NaN|Infinity))?$/.test(value.trim()) ? value : empty;
  }
  const { negative, int, dec } = split(number, digits ?? maxDigits);
  const decimals = digits === undefined ? dec.replace(/0+$/, '') : dec;
  return `${negative ? '-' : ''}${int}${decimals && `.${decimals}`}`;
}

/** The value, or the end of the range that it lies beyond. */
export const clamp = (value: number, least: number, most: number) => Math.max(least, Math.min(value, most));

export const sumOf = <Item>(items: readonly Item[], valueOf: (item: Item) => number) =>
  items.reduce((sum, item) => sum + valueOf(item), 0);
