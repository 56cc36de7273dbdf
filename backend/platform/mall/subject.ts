/*
 * Bundles the shop's routes, its seed and a lever that plays the store's part in delivery, which
 * the routes do not offer.
 */
import { refuse } from '../../core/refusal.ts';
import type { Subject } from '../../http/subject.ts';
import { deliver, isUnderWay } from './delivering.ts';
import { redemptions } from './records.ts';
import { mallRoutes } from './routes.ts';
import { seedMall } from './seed.ts';
import { redemptionToWire } from './wire.ts';

export const mall: Subject = {
  routes: mallRoutes,
  seed: seedMall,
  levers: {
    'store-delivers-redemption': {
      about:
        'The redemption `redemptionId`, or without one the latest that is under way, moves one step on: a parcel is sent, then received; a pickup is handed over.',
      pull(input) {
        // A given id is not tested here; `deliver` refuses it if it is closed, unpaid or already
        // received. The search without an id skips such rows.
        const redemption = input.has('redemptionId')
          ? redemptions.need(input.int('redemptionId'))
          : (redemptions.where(isUnderWay).at(-1) ?? refuse('没有待发货或待收货的兑换'));
        deliver(redemption);
        return redemptionToWire(redemption);
      },
    },
  },
};
