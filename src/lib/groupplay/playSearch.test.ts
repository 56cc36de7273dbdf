/*
 * Runs five plays through `arrangePlays`, changing one wish at a time, and compares the titles
 * that remain, in order, as one string.
 */
import { parseGroupPlayListing } from './parse';
import { arrangePlays, type PlayTaste } from './playSearch';

const ANY: PlayTaste = { order: 'smart', kind: 'all', level: 0 };

/**
 * D has 9 of 8 players and ranks as full. B and E have distance 0, which sorts after known
 * distances.
 */
const PLAYS = (
  [
    ['A', 2.5, 1, '20:00', ['双打', '3.0 以上']],
    ['B', 0, 1, '19:00', ['新手友好']],
    ['C', 2.5, 2, '18:00', ['混双']],
    ['D', 1, -1, '21:00', ['单打', '积分赛']],
    ['E', 0, 5, '17:00', []],
  ] as const
).map(([title, distance, open, clock, tags]) =>
  parseGroupPlayListing({
    title,
    distance,
    tags,
    max_count: 8,
    current_count: 8 - open,
    start_time: `2025-06-01 ${clock}`,
  }),
);

// Level 2 means rating 2.5, below A's 3.0; level 4 loses B, a beginners' play.
test.each<[Partial<PlayTaste>, string]>([
  [{}, 'DACBE'],
  [{ order: 'fill' }, 'BACED'],
  [{ order: 'time' }, 'ECBAD'],
  [{ kind: 'fill' }, 'ACB'],
  [{ kind: 'double' }, 'AC'],
  [{ kind: 'match' }, 'D'],
  [{ level: 2 }, 'DCBE'],
  [{ level: 4 }, 'DACE'],
])('%j gives %s', (taste, titles) => {
  expect(
    arrangePlays(PLAYS, { ...ANY, ...taste })
      .map(({ title }) => title)
      .join(''),
  ).toBe(titles);
});
