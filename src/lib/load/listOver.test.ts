import { listOver } from './listOver';

test('keeps what others have changed, beside what was added, taken off and changed here', () => {
  const cards = (...pairs: [number, number][]) => pairs.map(([memberId, cardId]) => ({ memberId, cardId }));
  const shown = cards([1, 10], [2, 20], [3, 30], [4, 40]);
  const now = cards([1, 11], [2, 20], [3, 30], [5, 50]);
  const typed = cards([1, 10], [3, 31], [4, 40], [6, 60]);
  expect(listOver(now, shown, typed, ({ memberId }) => memberId)).toEqual(
    cards([1, 11], [5, 50], [3, 31], [6, 60]),
  );
  expect(listOver(['老会员', '右手'], ['老会员', '左手'], ['左手', '双打'])).toEqual(['右手', '双打']);
});
