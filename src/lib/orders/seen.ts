// Where a member sees whether a change was made whose answer got lost.

export const SEEN_IN_ORDERS = { seenIn: '我的订单', seenAt: '/orders' } as const;

/** Whoever waits for a place has no order yet. */
export const seenPlace = (isAlternate: boolean) =>
  isAlternate ? ({ seenIn: '我的候补', seenAt: '/alternate' } as const) : SEEN_IN_ORDERS;
