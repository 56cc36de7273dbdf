// Lessons at 朝阳公园店 that the store fills itself: members' lists leave them out, and they hold no courts.

export const PLAN_COURSE = { camp: 41, private: 42 } as const;

/** `PEOPLE.coach` teaches all of them; `PEOPLE.academic` opened them. */
export const PLAN = {
  /** Today: 40 of its 42 places are paid with lesson hours, and nobody was called yet. */
  camp: 41_001,
  /** Yesterday, with its roll call taken. */
  completed: 41_002,
  /** Tomorrow: three short of the people that it needs at its confirm time. */
  short: 41_003,
  /** In two days, without anybody. Its coaches may manage it. */
  empty: 41_004,
  /** In three days. */
  cancelled: 41_005,
  /** Today, private: `STUDENT.parent` has its place. */
  family: 41_006,
  /** In two days, private: `STUDENT.seated` has its place, and `STUDENT.waiting` waits with a card. */
  awaited: 41_007,
  /** Yesterday, private: begun and never completed. */
  running: 41_008,
} as const;

/** By the id of their file. Each has a card of lesson hours. */
export const STUDENT = {
  /** Brings one of two children. */
  parent: { id: 202_001, name: '温雅琴', phone: '13701256418' },
  seated: { id: 202_002, name: '贺之恒', phone: '13520847731' },
  waiting: { id: 202_003, name: '黎书宁', phone: '18601394526' },
} as const;
