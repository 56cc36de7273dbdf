import { router, type Href } from 'expo-router';
import { create } from 'zustand';

import { useStateOf } from '@/lib/load/useStateOf';

type ListPath = '/orders' | '/my-posts' | '/tournament/my' | '/support';

const useTimesShown = create<Partial<Record<ListPath, number>>>(() => ({}));

/** Opens the list that holds what was just made or changed. If it is open beneath this screen, it starts anew. */
export function showInList(path: ListPath, href: Href = path): void {
  useTimesShown.setState((times) => ({ [path]: (times[path] ?? 0) + 1 }));
  router.dismissTo(href);
}

/** State of a list, such as its tab or page, that `showInList` resets: another tab may lack what was just made. */
export const useListState = <T>(path: ListPath, initial: T) =>
  useStateOf(
    useTimesShown((times) => times[path]),
    initial,
  );
