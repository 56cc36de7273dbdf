import { authorInitial, compact } from './text';

test.each([
  ['a  b\n c', 3, 'a b...'],
  ['a  b\n c', 5, 'a b c'],
  ['打🎾吗', 2, '打🎾...'],
  ['打🎾吗', 3, '打🎾吗'],
])('%p in %p whole characters is %p', (text, max, cut) => expect(compact(text, max)).toBe(cut));

test('an initial is one whole character', () => {
  expect(['  球友', '🎾小王', ' ', null].map(authorInitial)).toEqual(['球', '🎾', 'U', 'U']);
});
