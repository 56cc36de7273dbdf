import type { WorkStadium } from '@/lib/workSession/types';

type Store = Pick<WorkStadium, 'id' | 'name'>;

export const mainStoreFirst = (stores: readonly Store[], mainId: number | null | undefined): Store[] => [
  ...stores.filter(({ id }) => id === mainId),
  ...stores.filter(({ id }) => id !== mainId),
];

/** The value itself while it is allowed; otherwise all stores (null) or the first allowed one. */
export function validStoreId(value: number | null, allowed: readonly Store[], allowAll: boolean) {
  if (allowed.some(({ id }) => id === value)) return value;
  return allowAll ? null : (allowed[0]?.id ?? null);
}

/** Unlike the search of option lists, a blank inside the text counts. */
export const storeMatches = (store: Store, search: string) =>
  store.name.toLocaleLowerCase().includes(search.trim().toLocaleLowerCase());
