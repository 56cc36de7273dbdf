import type { WorkAccess, WorkStadium } from '@/lib/session/workTypes';

type Store = Pick<WorkStadium, 'id' | 'name'>;

/** The stores that this staff member may use, their main store first. */
export function allowedStores(
  stores: readonly Store[],
  access: Pick<WorkAccess, 'stadiumIds'> | null | undefined,
  mainId: number | null | undefined,
): Store[] {
  if (!access) return [];
  const allowed = stores.filter(({ id }) => access.stadiumIds?.includes(id) ?? true);
  return [...allowed.filter(({ id }) => id === mainId), ...allowed.filter(({ id }) => id !== mainId)];
}

/** The value itself while it is allowed; otherwise all stores (null) or the first allowed one. */
export function validStoreId(value: number | null, allowed: readonly Store[], allowAll: boolean) {
  if (allowed.some(({ id }) => id === value)) return value;
  return allowAll ? null : (allowed[0]?.id ?? null);
}

/** Unlike the search of option lists, a blank inside the text counts. */
export const storeMatches = (store: Store, search: string) =>
  store.name.toLocaleLowerCase().includes(search.trim().toLocaleLowerCase());
