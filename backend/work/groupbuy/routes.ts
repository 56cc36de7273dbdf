/*
 * Turns HTTP calls on group-buying into lookups and team operations. A handler first demands a
 * right, which yields the acting staff member, and then finds the offer, team or order through a
 * filter on what that person may reach. Writes go on to the teaming functions, which hold the
 * rules on a team's state; reads go through the wire functions.
 */
import { isOpen } from '../../core/ledger.ts';
import { logOf } from '../../core/log.ts';
import { requireFile } from '../../core/memberFiles.ts';
import { refuse } from '../../core/refusal.ts';
import { storeIdsOf } from '../../core/staff.ts';
import { requireRight, type Acting } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { qrDataUri } from '../checkout/payPage.ts';
import { groupOrders, offers, ordersOfOffer, teams, type Team } from './records.ts';
import { cancelGroupOrder, cancelTeam, deleteTeam, finishTeam, joinTeam, orderBalance } from './teaming.ts';
import { activityToWire, logToWire, offerToWire, orderDetailToWire, orderToWire } from './wire.ts';

const MINI_PROGRAM_PAGE = 'pages/group-buy/detail';

const viewer = (call: Call) => requireRight(call, 'groupbuy.view', 'groupbuy:groupbuy:view');
const editor = (call: Call) =>
  requireRight(call, 'groupbuy.groupbuy_groupbuy_edit', 'groupbuy:groupbuy:edit');
const canceller = (call: Call) =>
  requireRight(call, 'groupbuy.groupbuy_groupbuy_delete', 'groupbuy:groupbuy:delete');

const offersOf = ({ staff }: Acting) => offers.where(({ storeId }) => storeIdsOf(staff).includes(storeId));

/** In the sales portal an advisor has their own teams only. */
const isTheirs = ({ staff, portal }: Acting, { offer, advisorId, state }: Team) =>
  state !== 'deleted' &&
  storeIdsOf(staff).includes(offer.storeId) &&
  (portal !== 'sales' || advisorId === staff.id);

/**
 * The reach check travels with the id into the lookup, so the handlers get no team that is
 * deleted, in a foreign store or, in the sales portal, another advisor's.
 */
const teamOf = (acting: Acting, id: number) => teams.need(id, (team) => isTheirs(acting, team));
const orderOf = (acting: Acting, call: Call) =>
  groupOrders.need(call.int('id'), ({ team }) => isTheirs(acting, team));

/**
 * The remark is trimmed before it is measured: blanks alone count as missing, 255 characters pass
 * and 256 are refused. Callers find the team or order first, so a wrong id is reported ahead of a
 * missing remark.
 */
function causeOf({ staff }: Acting, call: Call) {
  const remark = call.text('remark').trim() || refuse('请输入备注');
  return remark.length > 255 ? refuse('备注最多 255 个字') : { staffId: staff.id, remark };
}

export const routes: Routes = {
  'GET /api/market/group-buys': (call) => offersOf(viewer(call)).map(offerToWire),
  'GET /api/market/activities': (call) => offersOf(viewer(call)).map(activityToWire),

  'GET /api/market/group-buy-orders'(call) {
    const acting = viewer(call);
    // A `groupBuyId` of 0 matches each offer, while 3 matches offer 3 alone. Offers are narrowed
    // by store first, then the orders by team, which drops deleted teams. Newest come first, and
    // equal times fall back to the higher id.
    return offers
      .where(
        ({ id, storeId }) => acting.storeIds.includes(storeId) && [0, id].includes(call.int('groupBuyId')),
      )
      .flatMap(({ id }) => ordersOfOffer(id))
      .filter(({ team }) => isTheirs(acting, team))
      .sort((a, b) => b.first.createdAt - a.first.createdAt || b.id - a.id)
      .map(orderToWire);
  },
  'GET /api/market/group-buy-orders/:id': (call) => orderDetailToWire(orderOf(viewer(call), call)),
  'GET /api/market/group-buy-orders/:id/logs': (call) =>
    logOf('groupOrder', orderOf(viewer(call), call).id).map(logToWire),

  'POST /api/market/group-buys/:groupBuyId/join'(call) {
    const acting = requireRight(call, 'groupbuy.create', 'groupbuy:groupbuy:create', 'groupbuy:join');
    // A team has the same id as its leader's order, so `leaderOrderId` finds the team directly.
    const team = teamOf(acting, call.int('leaderOrderId'));
    if (team.offer.id !== call.int('groupBuyId')) refuse('团购不存在', 404);
    const file = requireFile(call.int('memberId'), acting.business.id);
    if (file.state !== 'normal') refuse('该会员已停用或在黑名单中，不能参团');
    const order = joinTeam(team, file.memberId, acting.staff.id);
    return { payment: { orderId: order.first.id }, order: orderToWire(order) };
  },

  'POST /api/market/group-buy-orders/:id/finish'(call) {
    const acting = editor(call);
    finishTeam(teamOf(acting, call.int('id')), acting.staff.id);
  },

  'POST /api/market/group-buy-orders/:id/cancel'(call) {
    const acting = canceller(call);
    // The `id` means an order only with scope `order`; otherwise it means a team. Because a
    // leader's order and its team share one number, the scope is what tells the two apart.
    if (call.text('scope') !== 'order') {
      return cancelTeam(teamOf(acting, call.int('id')), causeOf(acting, call));
    }
    const refund = cancelGroupOrder(orderOf(acting, call), causeOf(acting, call));
    // Both flags are false when there is no refund, or when it is neither open nor done.
    return { refundPending: !!refund && isOpen(refund), refunded: refund?.stage === 'done' };
  },

  'POST /api/market/group-buy-orders/:id/delete'(call) {
    const acting = canceller(call);
    deleteTeam(teamOf(acting, call.int('id')), causeOf(acting, call));
  },

  'POST /api/market/group-buy-orders/:id/balance'(call) {
    const acting = editor(call);
    return { orderId: orderBalance(orderOf(acting, call), acting.staff.id).id };
  },

  'POST /api/market/share-code'(call) {
    const acting = requireRight(call, 'coupons.create', 'coupon:type:create', 'groupbuy:share');
    const offer = offers.need(call.int('targetId'), (each) => offersOf(acting).includes(each));
    const team = call.has('leaderOrderId') ? teamOf(acting, call.int('leaderOrderId')) : undefined;
    // The link names a team only while it is forming and sells this very offer; otherwise it leads
    // to the offer alone. Offer 3 at store 2 with team 6110 gives `g=3&s=2&t=6110`, and without a
    // team `g=3&s=2`.
    const leaderOrderId = team?.offer === offer && team.state === 'forming' ? team.id : null;
    const scene = `g=${offer.id}&s=${offer.storeId}${leaderOrderId ? `&t=${leaderOrderId}` : ''}`;
    return { page: MINI_PROGRAM_PAGE, scene, leaderOrderId, qr: qrDataUri(`${MINI_PROGRAM_PAGE}?${scene}`) };
  },
};
