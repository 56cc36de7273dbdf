import { sendOnce } from '@/lib/http/sendOnce';
import { workHttp } from '@/lib/http/workClient';
import { num, numberOrNull, record } from '@/lib/read/fields';
import { seenOn } from '@/lib/work/core/seenOn';

import { GROUP_ORDER_STATUS } from './labels';
import { hasStatus, teamIdOf } from './teams';
import {
  parseGroupBuyActivity,
  parseGroupBuyConfig,
  parseGroupBuyLog,
  parseGroupBuyOrder,
  parseGroupBuyOrderDetail,
  parseGroupShareCode,
} from './types';

export interface GroupOrdersQuery {
  groupBuyId?: number | null;
  stadiumId?: string;
}

const { WAIT_PAY, SUCCESS, FAILED, CANCELED, WAIT_BALANCE } = GROUP_ORDER_STATUS;

const ORDERS = '/api/market/group-buy-orders';

const seenAsOrder = () => seenOn('group-buy-orders');

export const groupConfigs = () => workHttp.getAll('/api/market/group-buys', parseGroupBuyConfig);

export const groupActivities = () =>
  workHttp.getAll('/api/market/activities', parseGroupBuyActivity, { type: 'group' });

export const groupOrders = (query: GroupOrdersQuery) => workHttp.getAll(ORDERS, parseGroupBuyOrder, query);

export const groupOrder = (id: number) => workHttp.getOne(`${ORDERS}/${id}`, parseGroupBuyOrderDetail);

export const groupOrderLogs = (id: number) => workHttp.getAll(`${ORDERS}/${id}/logs`, parseGroupBuyLog);

const getTeamOrders = async (teamId: number) =>
  (await workHttp.getAll(ORDERS, parseGroupBuyOrderDetail)).filter((order) => teamIdOf(order) === teamId);

export function joinTeam(groupBuyId: number, body: { leaderOrderId: number; memberId: number }) {
  const joining = () =>
    workHttp
      .post(`/api/market/group-buys/${groupBuyId}/join`, body, seenAsOrder())
      .then(record)
      .then(({ payment, order }) => ({
        payOrderId: numberOrNull(record(payment).orderId),
        order: parseGroupBuyOrder(record(order)),
      }));
  return sendOnce(joining, async () => {
    const unpaid = (await getTeamOrders(body.leaderOrderId)).filter(hasStatus(WAIT_PAY));
    const order = unpaid.find(({ memberId }) => memberId === body.memberId);
    return order && { payOrderId: order.orderId, order };
  });
}

export const finishTeam = (teamId: number) =>
  sendOnce(
    () => workHttp.post(`${ORDERS}/${teamId}/finish`, {}, seenAsOrder()),
    async () => (await getTeamOrders(teamId)).some(hasStatus(SUCCESS, WAIT_BALANCE)),
  );

export const cancelTeam = (teamId: number, remark: string) =>
  sendOnce(
    () => workHttp.post(`${ORDERS}/${teamId}/cancel`, { remark }, seenAsOrder()),
    async () =>
      (await getTeamOrders(teamId)).some((order) => order.teamFailed || order.orderStatus === FAILED),
  );

export const deleteTeam = (teamId: number, remark: string) =>
  sendOnce(
    () => workHttp.post(`${ORDERS}/${teamId}/delete`, { remark }, { repeatable: true }),
    async () => (await getTeamOrders(teamId)).length === 0,
  );

/** After a lost reply nothing is known of the refund, and both flags are off. */
export async function cancelGroupOrder(id: number, remark: string) {
  const reply = record(
    await sendOnce(
      () => workHttp.post(`${ORDERS}/${id}/cancel`, { scope: 'order', remark }, seenAsOrder()),
      async () => (await groupOrder(id)).orderStatus === CANCELED,
    ),
  );
  return { refundPending: !!reply.refundPending, refunded: !!reply.refunded };
}

export async function orderBalance(id: number) {
  return { orderId: num(record(await workHttp.ask(`${ORDERS}/${id}/balance`, {})).orderId) };
}

export async function shareCode(targetId: number, stadiumId?: number, leaderOrderId?: number) {
  const body = {
    target: 'group',
    targetId,
    stadiumId: stadiumId || undefined,
    leaderOrderId: leaderOrderId || undefined,
  };
  return parseGroupShareCode(record(await workHttp.ask('/api/market/share-code', body)));
}
