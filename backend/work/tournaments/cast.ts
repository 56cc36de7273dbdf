import type { Person } from '../../core/cast.ts';

const player = (id: number, name: string, gender: 1 | 2, phone: string): Person => ({
  id,
  name,
  gender,
  phone,
  about: 'plays the one-day tournaments of 朝阳公园店',
});

export const CONTESTANT = {
  first: player(911, '邵明轩', 1, '13810562743'),
  second: player(912, '谭静怡', 2, '18601374925'),
  third: player(913, '崔浩然', 1, '13521948306'),
  fourth: player(914, '段雨桐', 2, '15910683472'),
} as const;

/** One-day tournaments at 朝阳公园店. */
export const CUP = {
  /** Singles in four days: three have paid ¥88, and one has withdrawn. */
  entered: 31,
  /** Doubles in five days, free, with two pairs. */
  doubles: 32,
  /** In twelve days; nobody has entered. */
  empty: 33,
  /** Called off, with one fee still to be refunded. */
  cancelled: 34,
} as const;
