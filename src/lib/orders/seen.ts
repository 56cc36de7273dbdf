// Where members can check whether a change was made when its answer got lost.

export const SEEN_IN_ORDERS = { seenIn: '我的订单', seenAt: '/orders' } as const;

/** A place on the waitlist is not an order yet. */
export const seenPlace = (isAlternate: boolean) =>
  isAlternate ? ({ seenIn: '我的候补', seenAt: '/alternate' } as const) : SEEN_IN_ORDERS;
