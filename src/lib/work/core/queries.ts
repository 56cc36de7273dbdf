// What the queries of staff requests share. Absent and empty fields are not sent; a list is joined by commas.
import type { DaySpan } from '@/lib/format/daySpan';

/** One store, or head office's stores as `useHqStadiumParam` gives them. Without it the store in use holds. */
export interface StoreQuery {
  stadiumId?: number | string | null;
}

/** Both ends count, as "YYYY-MM-DD". */
export interface RangeQuery extends StoreQuery {
  dateStart?: string;
  dateEnd?: string;
}

export const daysQuery = (range: DaySpan | null) => ({ dateStart: range?.start, dateEnd: range?.end });

export interface PageQuery {
  /** From 1. */
  page?: number;
  pageSize?: number;
}

/** The date of a record that a range applies to. */
export type DateBasis = 'legacy' | 'review' | 'completed' | 'beijing';
