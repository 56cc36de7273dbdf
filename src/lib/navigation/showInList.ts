import { router, type Href } from 'expo-router';
import { create } from 'zustand';

import { useStateOf } from '@/lib/load/useStateOf';

type ListPath = '/orders' | '/my-posts' | '/tournament/my' | '/support';

const useTimesShown = create<Partial<Record<ListPath, number>>>(() => ({}));

/** Leads to the list of what was just made or changed. One that lies under this screen starts anew. */
export function showInList(path: ListPath, href: Href = path): void {
  useTimesShown.setState((times) => ({ [path]: (times[path] ?? 0) + 1 }));
  router.dismissTo(href);
}

/** A list's tab or page, which may lack what `showInList` leads to. */
export const useListState = <T>(path: ListPath, initial: T) =>
  useStateOf(
    useTimesShown((times) => times[path]),
    initial,
  );
