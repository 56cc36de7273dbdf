import { sameData } from './sameData';

/**
 * The list as it is now, with what was changed here since it was `shown`. What others have added or taken off stays so.
 * Rows are told apart by their id, where they have one.
 */
export function listOver<Row>(
  now: Row[],
  shown: Row[],
  typed: Row[],
  idOf: (row: Row) => unknown = (row) => row,
): Row[] {
  const without = (list: Row[], others: Row[]) =>
    list.filter((one) => !others.some((other) => sameData(one, other)));
  const changed = without(typed, shown);
  const ids = [...changed, ...without(shown, typed)].map(idOf);
  return [...now.filter((row) => !ids.includes(idOf(row))), ...changed];
}
