import { useSegments } from 'expo-router';
import { useEffect } from 'react';

import { openingAddress } from '@/lib/device/appRun';
import { fetchAhead } from '@/lib/device/fetchAhead';

import { PANE_SCREENS } from './paneScreens';
import { loadLayouts, loadScreen, patternAt, withoutOptionalSegments } from './routes';

/** From each screen, where people mostly go next, the likeliest first. */
const NEXT_SCREENS: Record<string, readonly string[]> = {
  '/': [
    '/venue-directory',
    '/profile',
    '/venue/[id]',
    '/discover',
    '/ai',
    '/message',
    '/venue/book',
    '/review',
    '/tournament',
  ],
  '/ai': ['/venue/book', '/course/[id]', '/coach/[id]'],
  '/ai/venue': ['/venue/book', '/ai/venue-match'],
  '/ai/venue-match': ['/venue/[id]'],
  '/ai/coach': ['/coach/[id]', '/ai/coach-match'],
  '/ai/course': ['/course/[id]', '/ai/course-match'],
  '/rank': ['/venue/[id]'],
  '/stadium-map': ['/venue-directory'],
  '/club': ['/club/[id]'],
  '/club/[id]': ['/venue/[id]', '/venue/book'],
  '/talent': ['/talent/[id]'],
  '/caddie': ['/caddie/[id]', '/caddie/slots'],
  '/caddie/[id]': ['/caddie/slots'],
  '/caddie/slots': ['/caddie/book', '/caddie/order/[id]', '/login'],
  '/venue-directory': ['/venue/[id]', '/venue/book', '/stadium-map'],
  '/favorites': ['/post', '/venue/[id]', '/venue/book'],
  '/discover': ['/post', '/video', '/member/[id]', '/publish', '/search'],
  '/search': ['/post', '/member/[id]', '/video'],
  '/post': ['/member/[id]'],
  '/video': ['/member/[id]'],
  '/member/[id]': ['/post', '/video'],
  '/publish': ['/my-posts', '/drafts'],
  '/drafts': ['/publish'],
  '/my-posts': ['/post', '/publish'],
  '/venue/[id]': ['/venue/book', '/venue/reviews', '/payment', '/login'],
  '/venue/book': ['/payment', '/login'],
  '/payment': ['/orders', '/orders/[id]'],
  '/profile': [
    '/orders',
    '/cards',
    '/bookings',
    '/checkin/member',
    '/score',
    '/wallet',
    '/favorites',
    '/settings',
    '/profile/edit',
    '/login',
  ],
  '/motion': ['/motion/new', '/motion/[id]', '/motion/growth', '/motion/profiles'],
  '/motion/[id]': ['/motion/ask'],
  '/message': ['/chat', '/notifications'],
  '/support': ['/support/[id]', '/support/new'],
  '/bookings': ['/orders/[id]', '/payment'],
  '/orders': ['/orders/[id]', '/payment'],
  '/orders/[id]': ['/payment'],
  '/course/browse': ['/course/[id]'],
  '/course/[id]': ['/payment', '/login'],
  '/course/my': ['/course/review', '/course/browse'],
  '/course/pending': ['/course/review'],
  '/coach/[id]': ['/coach/book'],
  '/training/feedback': ['/training/feedback-detail'],
  '/training/growth': ['/training/growth-detail'],
  '/identity': ['/identity/apply'],
  '/cards': ['/cards/[id]'],
  '/score': ['/mall'],
  '/mall': ['/mall/[id]', '/mall/cart', '/mall/orders'],
  '/mall/[id]': ['/mall/cart'],
  '/ai/match': ['/groupplay/[id]', '/usergroup/[id]', '/ai/match-search', '/ai/group', '/payment'],
  '/ai/match-search': ['/groupplay/[id]', '/payment'],
  '/ai/group': ['/usergroup/[id]'],
  '/groupplay/[id]': ['/payment'],
  '/usergroup': ['/usergroup/[id]', '/ai/group'],
  '/usergroup/[id]': ['/payment', '/buddy', '/member/[id]'],
  '/buddy': ['/member/[id]', '/chat', '/buddy-map', '/usergroup/[id]'],
  '/buddy-map': ['/venue/[id]'],
  '/tournament': ['/tournament/[id]', '/tournament/my', '/tournament/calendar'],
  '/tournament/[id]': ['/tournament/[id]/signup', '/tournament/[id]/draw', '/tournament/[id]/order'],
  '/tournament/[id]/signup': ['/tournament/[id]/entry'],
  '/tournament/[id]/entry': ['/payment', '/tournament/my'],
  '/tournament/board': ['/tournament/level'],
  '/tournament/organize': ['/tournament/organize/edit', '/tournament/organize/entries'],
  '/work/hq/finance': ['/work/hq/membership-fees'],
  '/work/hq/member-spend': ['/work/store/member/[id]'],
  '/work/hq/payments': ['/work/store/finance-payment-detail'],
  '/work/hr/employees': ['/work/hr/[section]'],
  '/work/store/classes': ['/work/store/class-detail', '/work/store/class-tasks'],
  '/work/store/class-detail': ['/work/store/class-edit'],
  '/work/store/courses': ['/work/store/course-detail', '/work/store/course-edit'],
  '/work/store/finance-payments': ['/work/store/finance-payment-detail'],
  '/work/store/finance-general': ['/work/store/finance-general-detail', '/work/store/finance-general-new'],
  '/work/approvals': ['/work/finance/documents'],
  '/work/finance/documents': ['/work/finance/document-new'],
  '/work/finance/leases': ['/work/finance/documents'],
  '/work/approvals/card-ops': ['/work/sales/member-ops'],
  '/work/store/finance-refunds': ['/work/store/finance-refund-detail'],
  '/work/sales/plays': ['/work/sales/play-detail', '/work/store/play-new', '/work/sales/play-orders'],
  '/work/sales/play-detail': ['/work/sales/play-order', '/work/sales/play-book', '/work/sales/play-waitlist'],
  '/work/sales/tournaments': ['/work/sales/tournament/[id]', '/work/sales/tournament-publish'],
  '/work/sales/tournament/[id]': ['/work/sales/tournament-edit'],
  '/work/store/group-buy': ['/work/store/group-buy-detail'],
  '/work/store/group-buy-detail': ['/work/store/group-buy-order'],
  '/work/store/group-buy-orders': ['/work/store/group-buy-order'],
  '/work/sales/play-book': ['/work/sales/order-pay'],
  '/work/sales/play-orders': ['/work/sales/play-order'],
  '/work/sales/play-waitlist': ['/work/sales/play-order'],
  '/work/coach/schedules': ['/work/coach/schedule/[id]'],
  '/work/sales/schedules': ['/work/sales/schedule/[id]'],
  '/work/coach/trials': ['/work/sales/trial-detail'],
  '/work/sales/trials': ['/work/sales/trial-detail'],
  '/work/store/trials': ['/work/sales/trial-detail'],
  '/work/sales/trial-detail': ['/work/sales/trial-edit'],
  '/work/sales/spaces': ['/work/sales/space-book', '/work/sales/order-pay', '/work/sales/space-lock'],
  '/work/store/space-orders': ['/work/store/space-order-detail'],
  '/work/store/space-order-detail': ['/work/sales/order-pay'],
  '/work/store/schedules': ['/work/store/schedule/[id]', '/work/store/schedule-new'],
  '/work/store/schedule-new': ['/work/store/schedule/[id]'],
  '/work/store/schedule-calendar': ['/work/store/schedule/[id]'],
  '/work/sales/members': ['/work/sales/member/[id]'],
  '/work/store/members': ['/work/store/member/[id]'],
  '/work/sales/member/[id]': ['/work/sales/member-edit'],
  '/work/store/member/[id]': ['/work/sales/member-edit'],
  '/work/sales/member-ops': [
    '/work/sales/member-edit',
    '/work/sales/member-phone',
    '/work/sales/card-op-apply',
  ],
  '/work/sales/member-cards': ['/work/sales/member-card/[id]'],
  '/work/store/member-cards': ['/work/store/member-card/[id]'],
  '/work': ['/work/notifications', '/work/me', '/work/common-menu', '/work/assistant'],
  '/work/salary': ['/work/salary/[id]'],
  '/work/my-contracts': ['/work/my-contracts/[id]'],
  '/work/sales/recharge': ['/work/sales/card-checkout'],
  '/work/store/call-records': ['/work/store/call-record-detail'],
  '/work/store/call-extensions': ['/work/store/call-extension-detail', '/work/store/call-extension-edit'],
  '/work/store/call-numbers': ['/work/store/call-number-detail'],
  '/work/store/recharge': ['/work/sales/card-checkout'],
  '/work/sales/customers': ['/work/sales/customer/[id]', '/work/sales/customer-new'],
  '/work/coach/growth': ['/work/coach/growth/[id]'],
  '/work/store/complaints': ['/work/store/complaint-detail', '/work/store/complaint-reply'],
  '/work/store/esign-templates': ['/work/store/esign-template-detail', '/work/store/esign-template-edit'],
  '/work/store/esign-contracts': ['/work/store/esign-contract-detail'],
  '/work/sales/customer/[id]': ['/work/sales/customer-follow'],
};

const preloadScreen = (pattern: string) =>
  Promise.all([loadLayouts(pattern), PANE_SCREENS[pattern]?.preload() ?? loadScreen(pattern)]);

/** Fetches a screen's code as soon as a finger touches the link to it. */
export function fetchScreen(route: string): void {
  // What did not arrive is asked for again by the screen itself.
  preloadScreen(route.replace(/\?.*/, '')).catch(() => {});
}

// Fetches the first screen now: the router asks for it only once the layouts around it are drawn.
const opening = openingAddress();
const openingScreen = opening && patternAt(new URL(opening).pathname);
if (openingScreen) fetchScreen(openingScreen);

const loadsOf = (patterns: readonly string[]) => patterns.map((pattern) => () => preloadScreen(pattern));

export function useNextScreens(): void {
  const shown = withoutOptionalSegments(`/${useSegments().join('/')}`);
  useEffect(() => {
    // Fetched at once: the layout around the screen may draw it only once it knows who is signed in.
    const arrived = preloadScreen(shown).catch(() => {});
    // The shown screen is first in the queue, so that nothing competes with its code.
    return fetchAhead([() => arrived, ...loadsOf(NEXT_SCREENS[shown] ?? [])]);
  }, [shown]);
}

/** Fetches the code of screens ahead, for links that depend on who is looking. */
export function useScreensAhead(routes: readonly string[]): void {
  const patterns = routes.map((route) => route.replace(/\?.*/, '')).join();
  useEffect(() => fetchAhead(loadsOf(patterns ? patterns.split(',') : [])), [patterns]);
}
