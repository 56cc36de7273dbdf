import type { Input } from './Input.ts';

function slice<T>(all: readonly T[], page: number, size: number) {
  const [number, pageSize] = [Math.max(1, page), Math.max(1, size)];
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

/** The page that `page` and `pageSize` ask for. Answered by a merchant route, it fills `data` and `page`. */
export class MerchantPage<T> {
  readonly data: unknown[];
  readonly page: { page: number; pageSize: number; total: number };

  constructor(input: Input, all: readonly T[], toWire: (row: T) => unknown = (row) => row) {
    const { rows, number, pageSize } = slice(all, input.int('page', 1), input.int('pageSize', 20));
    this.data = rows.map((row) => toWire(row));
    this.page = { page: number, pageSize, total: all.length };
  }
}
