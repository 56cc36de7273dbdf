/*
 * Bundles the routes and the seed with a lever that plays the customer: it finds the team or
 * offer, opens a member file by phone, joins or opens a team, and pays at once.
 */
import { payOrder } from '../../core/ledger.ts';
import { openFileByPhone } from '../../core/memberFiles.ts';
import type { Subject } from '../../http/subject.ts';
import { OFFER } from './cast.ts';
import { offers, teams } from './records.ts';
import { routes } from './routes.ts';
import { seedGroupBuys } from './seed.ts';
import { joinTeam, openTeam } from './teaming.ts';

export const groupBuying: Subject = {
  routes,
  seed: seedGroupBuys,
  levers: {
    'customer-buys-in-group': {
      about:
        'In the mini-program, a customer opens a team for the offer `groupBuyId`, or joins `teamId`, and pays.',
      example: { groupBuyId: OFFER.balls, phone: '13900001234' },
      pull(input) {
        // A `teamId` takes precedence: the offer then comes from the team and `groupBuyId` is not
        // read.
        const team = input.has('teamId') ? teams.need(input.int('teamId')) : undefined;
        const offer = team?.offer ?? offers.need(input.int('groupBuyId'));
        const { memberId, advisorId } = openFileByPhone(input.text('phone'), offer.storeId);
        const order = team ? joinTeam(team, memberId) : openTeam(offer, memberId, { advisorId });
        // This payment can be the one that completes the team.
        payOrder(order.first, { method: 'wechat' });
        return { id: order.id, teamId: order.team.id };
      },
    },
  },
};
