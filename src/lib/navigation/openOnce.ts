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
 * For a stack: the same address never lies on itself. Only a double press asks for that, or a screen that gives way
 * to the one it was opened from, and back would then seem to do nothing.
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
