// Trial sessions at 朝阳公园店: members' lists leave them out, and they hold no courts.

/** `PEOPLE.coach` teaches all of them. The coming ones have room. */
export const TRIAL_LESSON = { today: 47_001, tomorrow: 47_002 } as const;

/** `PEOPLE.advisor` is in charge of all but `colleagues`. */
export const TRIAL = {
  /** Today, free. */
  booked: { id: 7001, name: '乔若溪' },
  /** Today, the second half; paid by WeChat. */
  paid: { id: 7002, name: '孟凡宇' },
  /** Tomorrow; its WeChat fee has not come. */
  unpaid: { id: 7003, name: '苏念慈' },
  /** Yesterday; the coach has written nothing yet. */
  completed: { id: 7004, name: '段星河' },
  converted: { id: 7005, name: '江晚晴' },
  /** Did not come. */
  failed: { id: 7006, name: '尹浩宸' },
  canceled: { id: 7007, name: '廖思远' },
  colleagues: { id: 7008, name: '夏语桐' },
} as const;
