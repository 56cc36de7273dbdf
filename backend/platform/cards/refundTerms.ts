/** For this many days after its payment, an unused card is refunded in full. */
export const COOLING_OFF_DAYS = 7;

/** The share of the value that the business keeps when a card is handed back later. */
export const PENALTY_RATE = 0.2;
