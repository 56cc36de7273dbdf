// The seeded staff who are not among the `PEOPLE`, as far as other seeds name them.

/** Someone on the staff who does not use the app. */
export const colleague = (n: number, name: string, gender: 1 | 2) => ({
  name,
  gender,
  phone: `139${String(n).padStart(8, '0')}`,
});

export const COACH = {
  su: colleague(5, '苏晴', 2),
  luo: colleague(9, '罗志强', 1),
  gu: colleague(11, '顾清', 2),
  shen: colleague(12, '沈一诺', 2),
  fang: colleague(13, '方振宇', 1),
  lu: colleague(14, '陆嘉树', 1),
  du: colleague(15, '杜明', 1),
} as const;
