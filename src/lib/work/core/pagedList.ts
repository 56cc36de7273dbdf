import { num, record, rows, type Raw } from '@/lib/read/fields';

export interface PagedList<T> {
  list: T[];
  total: number;
}

/** Some servers answer a bare list where others answer `{ list, total }`. */
export const parsePagedList = <T>(reply: unknown, parseRow: (raw: Raw) => T): PagedList<T> => ({
  list: rows(reply, 'list').map((raw) => parseRow(raw)),
  total: Array.isArray(reply) ? reply.length : num(record(reply).total),
});
