import { belongingsOf } from '@/lib/session/belongings';

const business = belongingsOf('business');

/** Registers what to clear when staff leave a business or sign out. Call it beside a store or cache of its data. */
export const onLeaveBusiness = business.onForget;

export const forgetBusinessBelongings = business.forget;
