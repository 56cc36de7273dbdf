import type { Input } from './Input.ts';

function slice<T>(all: readonly T[], page: number, size: number) {
  const number = Math.max(1, page);
  const pageSize = Math.max(1, size);
  return { rows: all.slice((number - 1) * pageSize, number * pageSize), number, pageSize };
}

/** The page that `page` and `page_size` ask for, and the platform's `page` object for it. */
export function platformPage<T>(input: Input, all: readonly T[], defaultSize = 20) {
  const { rows, number, pageSize } = slice(all, input.int('page', 1), input.int('page_size', defaultSize));
  const page = {
    page: number,
    page_size: pageSize,
    total: all.length,
    has_more: number * pageSize < all.length,
  };
  return { rows, page };
}

/** The rows that `offset` and `number` ask for. */
export function offsetPage<T>(input: Input, all: readonly T[]): T[] {
  const offset = Math.max(0, input.int('offset'));
  return all.slice(offset, offset + Math.max(1, input.int('number', 50)));
}

/** A staff list: the page that `page` and `pageSize` ask for. Only its own rows are put into wire form. */
export function listPage<T, Row>(input: Input, all: readonly T[], toWire: (row: T) => Row) {
  const { rows, number, pageSize } = slice(all, input.int('page', 1), input.int('pageSize', 20));
  return { list: rows.map((row) => toWire(row)), total: all.length, page: number, pageSize };
}
