import { ctx } from 'expo-router/_ctx';

import { hasRoute, withoutOptionalSegments } from '@/lib/navigation/routes';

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

test('asking for an address that is neither built nor planned fails a test', () => {
  expect(hasRoute('/orders/12')).toBe(true);
  expect(() => hasRoute('/order/12')).toThrow('neither a route nor');
});
