/** Leads of 晨光's 朝阳公园店. */
export const LEAD = {
  /** The advisor's: overdue, with a long history. */
  overdue: { id: 3001, name: '宋雅琴', phone: '15901062841' },
  /** The advisor's, from a locked channel. */
  locked: { id: 3002, name: '贺子轩', phone: '18610459326' },
  /** The advisor's, and a member with a card by now. */
  converted: { id: 3003, name: '梁思琪', phone: '13520816493' },
  inPool: { id: 3004, name: '袁浩然', phone: '15011298564' },
  /** Another advisor's. */
  colleagues: { id: 3005, name: '曹文慧', phone: '18501924678' },
} as const;
