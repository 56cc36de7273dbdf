import type { PaneRoute } from './matchPaneRoute';

/** Bottom first: what the list opened, then what was opened from there. */
export type PaneStack = readonly PaneRoute[];

export const pushAbove = (stack: PaneStack, index: number, route: PaneRoute): PaneStack => [
  ...stack.slice(0, index + 1),
  route,
];

/** Without a route the layer is removed, unless it is the only one. */
export function replaceAt(stack: PaneStack, index: number, route: PaneRoute | null): PaneStack {
  if (route) return [...stack.slice(0, index), route];
  return stack.length > 1 ? stack.slice(0, index) : stack;
}

/** The key of a layer's screen. New parameters make a new screen, so none ever sees its parameters change. */
export const layerIdentity = ({ pathname, params }: PaneRoute, index: number) =>
  `${index}:${pathname}:${JSON.stringify(params)}`;
