import { workHttp } from '@/lib/http/workClient';
import { num, numberOrNull, record } from '@/lib/read/fields';
import { getPaymentTypes } from '@/lib/work/checkout/api';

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

const ORDERS = '/api/market/group-buy-orders';

export const getConfigs = () => workHttp.getAll('/api/market/group-buys', parseGroupBuyConfig);

export const getActivities = () =>
  workHttp.getAll('/api/market/activities', parseGroupBuyActivity, { type: 'group' });

export const getGroupOrders = (query: GroupOrdersQuery) => workHttp.getAll(ORDERS, parseGroupBuyOrder, query);

export const getGroupOrder = (id: number) => workHttp.getOne(`${ORDERS}/${id}`, parseGroupBuyOrderDetail);

export const getGroupOrderLogs = (id: number) => workHttp.getAll(`${ORDERS}/${id}/logs`, parseGroupBuyLog);

export async function joinTeam(groupBuyId: number, body: { leaderOrderId: number; memberId: number }) {
  const reply = record(await workHttp.post(`/api/market/group-buys/${groupBuyId}/join`, body));
  return {
    payOrderId: numberOrNull(record(reply.payment).orderId),
    order: parseGroupBuyOrder(record(reply.order)),
  };
}

export const finishTeam = (teamId: number) => workHttp.post(`${ORDERS}/${teamId}/finish`, {});

export const cancelTeam = (teamId: number, remark: string) =>
  workHttp.post(`${ORDERS}/${teamId}/cancel`, { remark });

export const deleteTeam = (teamId: number, remark: string) =>
  workHttp.post(`${ORDERS}/${teamId}/delete`, { remark });

export async function cancelGroupOrder(id: number, remark: string) {
  const reply = record(await workHttp.post(`${ORDERS}/${id}/cancel`, { scope: 'order', remark }));
  return { refundPending: !!reply.refundPending, refunded: !!reply.refunded };
}

export async function orderBalance(id: number) {
  return { orderId: num(record(await workHttp.post(`${ORDERS}/${id}/balance`, {})).orderId) };
}

export async function createShareCode(targetId: number, stadiumId?: number, leaderOrderId?: number) {
  const body = {
    target: 'group',
    targetId,
    stadiumId: stadiumId || undefined,
    leaderOrderId: leaderOrderId || undefined,
  };
  return parseGroupShareCode(record(await workHttp.post('/api/market/share-code', body)));
}

export const getOrderPaymentTypes = (orderId: number) => getPaymentTypes({ orderId });
