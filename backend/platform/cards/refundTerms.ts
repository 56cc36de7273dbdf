/** Up to then after its payment, an unused card is given back whole. */
export const COOLING_OFF_DAYS = 7;

/** What the business keeps of the value that is handed back later. */
export const PENALTY_RATE = 0.2;
