import type { Href } from 'expo-router';

import { lazyPart, type LazyPart } from '@/lib/load/lazyPart';

import { matchPaneRoute, type PaneRoute } from './matchPaneRoute';
import { loadScreen } from './routes';

const PANE_PATTERNS = [
  '/venue/[id]',
  '/venue/book',
  '/post',
  '/review',
  '/course/[id]',
  '/groupplay/[id]',
  '/club/[id]',
  '/tournament/[id]',
  '/orders/[id]',
  '/cards/[id]',
  '/support/[id]',
  '/talent/[id]',
  '/caddie/[id]',
  '/usergroup/[id]',
  '/mall/[id]',
  '/chat',
  '/work/coach/growth/[id]',
  '/work/my-contracts/[id]',
  '/work/salary/[id]',
  '/work/sales/customer/[id]',
  '/work/sales/tournament/[id]',
  '/work/coach/schedule/[id]',
  '/work/store/schedule/[id]',
  '/work/sales/member/[id]',
  '/work/store/member/[id]',
] as const;

export type PanePattern = (typeof PANE_PATTERNS)[number];

/** The screens that can stand beside a list: the route files themselves, each loaded when first drawn. */
export const PANE_SCREENS: Record<string, LazyPart<object>> = Object.fromEntries(
  PANE_PATTERNS.map((pattern) => [pattern, lazyPart(async () => (await loadScreen(pattern)).default)]),
);

export const toPaneRoute = (href: Href): PaneRoute | null => matchPaneRoute(href, PANE_PATTERNS);
