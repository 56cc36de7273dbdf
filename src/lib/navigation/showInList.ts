import { router, type Href } from 'expo-router';

import { useStateOf } from '@/lib/load/useStateOf';

import { useScreenParams } from './pane';

/** Leads to the list of what was just made or changed. One that lies under this screen starts anew. */
export const showInList = (href: Href & string): void =>
  router.dismissTo(`${href}${href.includes('?') ? '&' : '?'}since=${Date.now()}` as Href);

/** A list's tab or page, which may lack what `showInList` leads to. */
export const useListState = <T>(initial: T) => useStateOf(useScreenParams().since, initial);
