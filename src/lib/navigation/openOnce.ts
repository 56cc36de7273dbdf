import type { Stack } from 'expo-router';
import type { ComponentProps } from 'react';

interface OpenScreen {
  name: string;
  params?: object;
  state?: { index?: number; routes: readonly OpenScreen[] };
}

/** A screen with its parameters. A layout, such as the workbench's, has a stack of its own. */
function addressOf({ name, params = {}, state }: OpenScreen): string {
  const inner = state?.routes[state.index ?? 0];
  return JSON.stringify([name, params]) + (inner ? addressOf(inner) : '');
}

/**
 * For a stack: a screen is never opened on top of itself with the same parameters, where back would seem to do nothing.
 * That would happen after a double press, or when a screen is replaced by the one beneath it.
 */
export const openOnce: ComponentProps<typeof Stack>['UNSTABLE_router'] = (router) => ({
  getStateForAction(state, action, options) {
    const next = router.getStateForAction(state, action, options);
    if (typeof next !== 'object' || !next || !['PUSH', 'REPLACE'].includes(action.type)) return next;
    const { routes, index = 0 } = next.state;
    const [beneath, top] = [routes[index - 1], routes[index]];
    if (!beneath || !top || addressOf(beneath) !== addressOf(top)) return next;
    return {
      state: { ...next.state, index: index - 1, routes: routes.filter((route) => route !== top) },
      affectedRouteKey: beneath.key,
      browserHistory: action.type === 'REPLACE' ? { type: 'pop', count: 1 } : undefined,
    };
  },
});
