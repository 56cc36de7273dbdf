/*
 * Maps three checkout routes to the person they are opened as and the parameters they take; the
 * last also carries a refusal text, because its card still awaits a contract.
 */
import { PEOPLE } from '../../../../backend/core/cast.ts';
import { CARD } from '../../../../backend/platform/cards/cast.ts';
import { MEMBER } from '../../../../backend/work/members/cast.ts';
import type { Screens } from '../../../testing/examples.ts';

const params = { memberId: MEMBER.keen.id };

export const SCREENS: Screens = {
  '/work/sales/recharge': { as: PEOPLE.advisor, params },
  '/work/store/recharge': { as: PEOPLE.manager, params },
  '/work/sales/card-checkout': {
    as: PEOPLE.manager,
    params: { cardId: CARD.awaitingContract },
    refusal: '请先签署电子合同',
  },
};
