/*
 * For selling a card, topping one up and setting its discount, pairs the owner in `by` with
 * finance in `notBy`.
 */
import { PEOPLE, STORE } from '../../../core/cast.ts';
import { CARD } from '../../../platform/cards/cast.ts';
import type { Guards } from '../../../testing/guards.ts';
import { MEMBER } from '../../members/cast.ts';

const selling = (values: Record<string, unknown>) => ({ by: PEOPLE.owner, notBy: PEOPLE.finance, values });

const FIRST_PAYMENT_TYPE = 71;

/**
 * Each key is a route and its values fill the path and the body alike, as `id` does for the
 * discount.
 */
export const GUARDS: Guards = {
  'POST /api/cards/sell-with-contract': selling({
    memberId: MEMBER.keen.id,
    stadiumId: STORE.chaoyang,
    cardTypeId: 1101,
  }),
  'POST /api/cards/recharge': selling({ cardId: CARD.courtValue, paymentTypeId: FIRST_PAYMENT_TYPE }),
  'PUT /api/cards/member-cards/:id/pay-discount': selling({ id: CARD.courtValue, manualDiscountAmount: 100 }),
};
