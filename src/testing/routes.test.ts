import { ctx } from 'expo-router/_ctx';
import { getStateFromPath as matchAll } from 'expo-router/build/fork/getStateFromPath';
import { getNavigationConfig } from 'expo-router/build/getLinkingConfig';
import { getRoutes } from 'expo-router/build/getRoutes';

import { getStateFromPath } from '@/lib/navigation/getStateFromPath';
import { PANE_SCREENS } from '@/lib/navigation/paneScreens';
import { hasRoute, withoutOptionalSegments } from '@/lib/navigation/routes';
import { WORK_MENU } from '@/lib/work/core/menuCatalogue';
import { SCREEN_RIGHTS } from '@/lib/work/core/screenRights';

const routes = ctx
  .keys()
  .filter((file) => !/\/[_+]/.test(file))
  .map((file) => withoutOptionalSegments(file.replace(/^\.|\.tsx$/g, '')));

test('every route has exactly one example in an e2e/<subject>/screens.ts', () => {
  const files: string[] = require('node:fs').globSync('e2e/*/**/screens.ts');
  const examples = files.flatMap((file) => Object.keys(require(`../../${file}`).SCREENS));

  expect({
    withoutExample: routes.filter((route) => !examples.includes(route)),
    withoutRoute: examples.filter((route) => !routes.includes(route)),
    twice: examples.filter((route, index) => examples.indexOf(route) !== index),
  }).toEqual({ withoutExample: [], withoutRoute: [], twice: [] });
});

test('every function of the staff menu, every side pane and every right has its screen', () => {
  const functions = Object.values(WORK_MENU).flatMap((items) => items.map(({ route }) => route));
  const named = [...functions, ...Object.keys(PANE_SCREENS), ...Object.keys(SCREEN_RIGHTS)];
  expect(named.filter((route) => !hasRoute(route))).toEqual([]);
});

test('every address leads to the same screen as if the router had all of them to choose from', () => {
  const files = Object.assign(() => ({ default: () => null }), ctx);
  const config = getNavigationConfig(getRoutes(files)!, false, { sitemap: false, notFound: true });
  const addresses = ctx
    .keys()
    .map((file) => file.replace(/^\.|\.tsx$|\/index(?=\.)/g, '').replace(/\[\w+\]/g, '12'));
  const others = ['/', '/nowhere', '/venue/12/nowhere', '/profile?a=1/2#b', 'http://club.example/work/'];

  for (const address of [...addresses, ...others]) {
    expect(getStateFromPath(address, config)).toEqual(matchAll(address, config));
  }
});
