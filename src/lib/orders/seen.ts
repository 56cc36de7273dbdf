// Where members can check whether a change was made when its answer got lost.

export const SEEN_IN_ORDERS = { seenIn: '我的订单', seenAt: '/orders' } as const;

// The store is named, since the member may hold no card there.

/** For lessons, also those that the member waits for. */
export const seenInLessons = (stadiumId: number) =>
  ({ seenIn: '我的课程', seenAt: `/course/my?sid=${stadiumId}` }) as const;

export const seenInWaits = (stadiumId: number) =>
  ({ seenIn: '我的候补', seenAt: `/alternate?sid=${stadiumId}` }) as const;

/** A place on the waitlist is not an order yet. */
export const seenPlace = (isAlternate: boolean, stadiumId: number) =>
  isAlternate ? seenInWaits(stadiumId) : SEEN_IN_ORDERS;
