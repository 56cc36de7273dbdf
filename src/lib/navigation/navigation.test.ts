import type { Href } from 'expo-router';

import { toPaneRoute } from './paneScreens';
import { hasRoute } from './routes';

jest.mock('expo-router/_ctx', () => ({
  ctx: {
    keys: () =>
      [
        '_layout',
        '+not-found',
        '(tabs)/_layout',
        '(tabs)/index',
        '(tabs)/profile',
        'login/index',
        'post',
        'payment',
        'venue/[id]',
        'venue/book',
        'venue/reviews',
        'course/[id]',
        'mall/[id]',
        'mall/cart',
        'support/[id]',
        'tournament/[id]/index',
        'tournament/[id]/draw',
        'work/hr/[section]',
      ].map((name) => `./${name}.tsx`),
  },
}));

test.each<[Href, boolean]>([
  ['/', true],
  ['/(tabs)', true],
  ['/(tabs)/profile', true],
  ['/login?next=/a/index', true],
  ['/login/index', true],
  ['/venue/12', true],
  ['/tournament/3', true],
  [{ pathname: '/tournament/[id]/draw', params: { id: 3 } }, true],
  ['/work/hr/leave', true],
  ['/venue', false],
  ['/course/browse', false],
  ['/course/my-reviews', false],
  ['/_layout', false],
  ['/+not-found', false],
])('hasRoute(%j) is %s', (href, expected) => {
  expect(hasRoute(href)).toBe(expected);
});

test.each<[Href, string, Record<string, string>]>([
  ['/support/5?scope=staff&id=9', '/support/[id]', { scope: 'staff', id: '5' }],
  ['/venue/book?id=12&name=%E7%90%83+a', '/venue/book', { id: '12', name: '球+a' }],
  ['venue//12/', '/venue/[id]', { id: '12' }],
  ['/venue/12?a=%E0', '/venue/[id]', { a: '%E0', id: '12' }],
  ['/venue/12?a=b=c&&flag?x=1', '/venue/[id]', { a: 'b', flag: '', id: '12' }],
  ['/tournament/3', '/tournament/[id]', { id: '3' }],
  [{ pathname: '/mall/[id]', params: { id: 7, sid: '2' } }, '/mall/[id]', { id: '7', sid: '2' }],
  [{ pathname: '/post', params: { id: 5, extra: undefined } }, '/post', { id: '5' }],
])('%j opens in the pane as %s', (href, pathname, params) => {
  expect(toPaneRoute(href)).toStrictEqual({ pathname, params });
});

test.each([
  ['a screen beside the [id] one', '/venue/reviews?id=12'],
  ['another such screen', '/mall/cart'],
  ['such a screen that is not there', '/mall/orders'],
  ['a longer path', '/tournament/3/draw'],
  ['a screen that never stands in a pane', '/payment?orderId=1'],
])('%s is left to the router: %s', (_, href) => {
  expect(toPaneRoute(href)).toBeNull();
});
