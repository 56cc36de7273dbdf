import { router, useLocalSearchParams, type Href } from 'expo-router';
import { createContext, useContext, useEffect, useRef, type ReactNode } from 'react';

import { goBack } from './goBack';
import { toRouteParams, type PaneRoute, type RouteParams } from './matchPaneRoute';
import { toPaneRoute } from './paneScreens';

export interface SplitHostState {
  /** What the list has opened: the bottom of the pane stack. */
  current: PaneRoute | null;
  open(route: PaneRoute): void;
  setEmpty(empty: boolean): void;
}

export interface PaneState {
  params: RouteParams;
  canBack: boolean;
  back(): void;
  push(route: PaneRoute): void;
  replace(route: PaneRoute | null): void;
}

export const SplitHostContext = createContext<SplitHostState | null>(null);
export const PaneContext = createContext<PaneState | null>(null);

/** What a layout puts around its screens, for those that stand in a pane. */
export const PaneLayoutContext = createContext((_: PaneRoute, screen: ReactNode) => screen);

export const useSplitHost = () => useContext(SplitHostContext);

/** The screen's parameters, whether it fills the window or stands in a pane. */
export function useScreenParams(): Partial<RouteParams> {
  const pane = useContext(PaneContext);
  const routerParams = useLocalSearchParams();
  return pane ? pane.params : toRouteParams(routerParams);
}

export function usePaneBack(): { inPane: boolean; canBack: boolean; back: () => void } {
  const pane = useContext(PaneContext);
  return pane
    ? { inPane: true, canBack: pane.canBack, back: pane.back }
    : { inPane: false, canBack: true, back: goBack };
}

/** Opens in the pane what can stand there, and everything else as a full screen. */
export function usePaneNav(): { push: (href: Href) => void; replace: (href: Href) => void } {
  const host = useSplitHost();
  const pane = useContext(PaneContext);
  return {
    push(href) {
      const open = pane?.push ?? host?.open;
      const route = toPaneRoute(href);
      if (open && route) open(route);
      else router.push(href);
    },
    replace(href) {
      if (!pane) return router.replace(href);
      const route = toPaneRoute(href);
      pane.replace(route);
      if (!route) router.push(href);
    },
  };
}

/**
 * Once a list is `ready`, opens its first item beside it, or gives an empty list the whole width.
 * A function for `href` is called only when the item opens, so it may leave a handoff.
 */
export function useSplitAutoOpen(href: Href | (() => Href) | null | undefined, ready: boolean): void {
  const host = useSplitHost();
  const done = useRef(false);
  useEffect(() => {
    if (!host || !ready || done.current) return;
    done.current = true;
    if (host.current) return;
    const route = href ? toPaneRoute(typeof href === 'function' ? href() : href) : null;
    if (route) host.open(route);
    else host.setEmpty(true);
  }, [host, href, ready]);
}
