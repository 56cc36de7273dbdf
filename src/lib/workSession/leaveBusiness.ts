import { belongingsOf } from '@/lib/session/belongings';

const business = belongingsOf('business');

/** Called once beside a store or cache that holds something of a business. A sign-out leaves it too. */
export const onLeaveBusiness = business.onForget;

export const forgetBusinessBelongings = business.forget;
