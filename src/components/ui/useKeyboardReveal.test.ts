import { revealOffset } from './useKeyboardReveal';

test.each([
  ['below the view', { y: 900, h: 30 }, 0, 542],
  ['above the view', { y: 100, h: 30 }, 300, 88],
  ['taller than the view', { y: 900, h: 500 }, 0, 888],
  ['in view', { y: 100, h: 30 }, 0, null],
  ['one point short of its margin', { y: 359, h: 30 }, 0, null],
])('a field %s', (_, field, offset, target) => {
  expect(revealOffset(field, offset, 400, 12)).toBe(target);
});
