import { railOverlap } from './rails';

test.each([
  [1000, 48],
  [980, 28],
  [940, 0],
])('a screen that ends at %p of 1000 points keeps %p clear of a rail of 48', (end, right) => {
  const box = { x: 80, y: 0, width: end - 80, height: 600 };
  expect(railOverlap({ left: 48, right: 48 }, box, 1000)).toEqual({ left: 0, right });
});
