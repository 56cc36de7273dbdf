import type { Href } from 'expo-router';

export type RouteParams = Record<string, string>;

export interface PaneRoute {
  /** The pattern that matched, such as `/orders/[id]`. */
  pathname: string;
  params: RouteParams;
}

const segmentsOf = (path: string) => path.split('/').filter(Boolean);
const parameterName = (segment: string) => /^\[(\w+)\]$/.exec(segment)?.[1];
const parameterCount = (pattern: string) => segmentsOf(pattern).filter(parameterName).length;

// Screens are named in words and records by number: /mall/cart is the cart, never the goods "cart".
const namesAScreen = (segment: string) => /^[a-z][a-z-]*$/.test(segment);

function decodePair(piece: string): [string, string] {
  const [name = '', value = ''] = piece.split('=');
  try {
    return [decodeURIComponent(name), decodeURIComponent(value)];
  } catch {
    return [name, value];
  }
}

/** The values that are present, each as a text. */
export function toRouteParams(values: object): RouteParams {
  const present = Object.entries(values).filter(([, value]) => value != null);
  return Object.fromEntries(present.map(([name, value]) => [name, String(value)]));
}

function readHref(href: Href): { path: string; params: RouteParams } {
  if (typeof href !== 'string') return { path: href.pathname, params: toRouteParams(href.params ?? {}) };
  const [path = '', query = ''] = href.split('?');
  return { path, params: Object.fromEntries(query.split('&').filter(Boolean).map(decodePair)) };
}

function bindSegments(pattern: string[], path: string[]): RouteParams | null {
  if (pattern.length !== path.length) return null;
  const bound: RouteParams = {};
  for (const [index, segment] of path.entries()) {
    const expected = pattern[index] ?? '';
    if (segment === expected) continue;
    const name = parameterName(expected);
    if (!name || (name === 'id' && namesAScreen(segment))) return null;
    bound[name] = segment;
  }
  return bound;
}

/** The pattern that `href` names, literal ones first, with its parameters. */
export function matchPaneRoute(href: Href, patterns: readonly string[]): PaneRoute | null {
  const { path, params } = readHref(href);
  const segments = segmentsOf(path);
  let best: PaneRoute | null = null;
  for (const pathname of patterns) {
    const bound = bindSegments(segmentsOf(pathname), segments);
    if (bound && (!best || parameterCount(pathname) < parameterCount(best.pathname))) {
      best = { pathname, params: { ...params, ...bound } };
    }
  }
  return best;
}
