/*
 * Names, for six group-buying POST routes, one person who acts, one to be set against them, and
 * the values to call with. The four routes that decide on a team share one entry; joining and
 * sharing build theirs from a common base.
 */
import { PEOPLE } from '../../core/cast.ts';
import type { Guards } from '../../testing/guards.ts';
import { MEMBER } from '../members/cast.ts';
import { OFFER, TEAM } from './cast.ts';

const { manager, advisor, coach } = PEOPLE;

// The team has failed, so that trying the routes changes nothing.
const deciding = { by: manager, notBy: advisor, values: { id: TEAM.failed, remark: '不办了' } };
/**
 * The route's own keys are spread last and win over the default team. The failed team sells
 * `OFFER.balls`, so joining passes the offer check before its state is refused.
 */
const selling = (values: Record<string, unknown>) => ({
  by: manager,
  notBy: coach,
  values: { leaderOrderId: TEAM.failed, ...values },
});

export const GUARDS: Guards = {
  'POST /api/market/group-buys/:groupBuyId/join': selling({
    groupBuyId: OFFER.balls,
    memberId: MEMBER.keen.id,
  }),
  'POST /api/market/group-buy-orders/:id/finish': deciding,
  'POST /api/market/group-buy-orders/:id/cancel': deciding,
  'POST /api/market/group-buy-orders/:id/delete': deciding,
  'POST /api/market/group-buy-orders/:id/balance': deciding,
  'POST /api/market/share-code': selling({ targetId: OFFER.balls }),
};
