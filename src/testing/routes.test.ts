import { ctx } from 'expo-router/_ctx';

import { PANE_SCREENS } from '@/lib/navigation/paneScreens';
import { hasRoute, withoutOptionalSegments } from '@/lib/navigation/routes';
import { WORK_MENU } from '@/lib/work/core/menuCatalogue';

test('every route has exactly one example in an e2e/<subject>/screens.ts', () => {
  const routes = ctx
    .keys()
    .filter((file) => !/\/[_+]/.test(file))
    .map((file) => withoutOptionalSegments(file.replace(/^\.|\.tsx$/g, '')));
  const files: string[] = require('node:fs').globSync('e2e/*/**/screens.ts');
  const examples = files.flatMap((file) => Object.keys(require(`../../${file}`).SCREENS));

  expect({
    withoutExample: routes.filter((route) => !examples.includes(route)),
    withoutRoute: examples.filter((route) => !routes.includes(route)),
    twice: examples.filter((route, index) => examples.indexOf(route) !== index),
  }).toEqual({ withoutExample: [], withoutRoute: [], twice: [] });
});

test('every function of the staff menu and every side pane has its screen', () => {
  const functions = Object.values(WORK_MENU).flatMap((items) => items.map(({ route }) => route));
  expect([...functions, ...Object.keys(PANE_SCREENS)].filter((route) => !hasRoute(route))).toEqual([]);
});
