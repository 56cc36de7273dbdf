/*
 * Sends the group buy requests and turns the replies into typed values. Reads go through a parser,
 * while replies to posts are opened with record before single fields are picked. Posts that change
 * a team or an order carry the seenAsOrder result, and finishing or deleting a team is marked
 * repeatable on top.
 */
import { workHttp } from '@/lib/http/workClient';
import { num, numberOrNull, record } from '@/lib/read/fields';
import { seenOn } from '@/lib/work/core/seenOn';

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

/**
 * Teams share this path with orders, because a team's id is the id of its leader's order (see
 * teamIdOf).
 */
const ORDERS = '/api/market/group-buy-orders';

const seenAsOrder = () => seenOn('group-buy-orders', 'group-buys');
const endsOnce = () => ({ repeatable: true, ...seenAsOrder() });

export const groupConfigs = () => workHttp.getAll('/api/market/group-buys', parseGroupBuyConfig);

export const groupActivities = () =>
  workHttp.getAll('/api/market/activities', parseGroupBuyActivity, { type: 'group' });

export const groupOrders = (query: GroupOrdersQuery) => workHttp.getAll(ORDERS, parseGroupBuyOrder, query);

export const groupOrder = (id: number) => workHttp.getOne(`${ORDERS}/${id}`, parseGroupBuyOrderDetail);

export const groupOrderLogs = (id: number) => workHttp.getAll(`${ORDERS}/${id}/logs`, parseGroupBuyLog);

export async function joinTeam(groupBuyId: number, body: { leaderOrderId: number; memberId: number }) {
  const path = `/api/market/group-buys/${groupBuyId}/join`;
  const { payment, order } = record(await workHttp.post(path, body, seenAsOrder()));
  // payOrderId can be null, so check it before using it as an order to pay.
  return { payOrderId: numberOrNull(record(payment).orderId), order: parseGroupBuyOrder(record(order)) };
}

export const finishTeam = (teamId: number) => workHttp.post(`${ORDERS}/${teamId}/finish`, {}, endsOnce());

export const cancelTeam = (teamId: number, remark: string) =>
  workHttp.post(`${ORDERS}/${teamId}/cancel`, { remark }, seenAsOrder());

export const deleteTeam = (teamId: number, remark: string) =>
  workHttp.post(`${ORDERS}/${teamId}/delete`, { remark }, endsOnce());

export async function cancelGroupOrder(id: number, remark: string) {
  // The scope is what sets this apart from cancelTeam, which posts to the same path. For a
  // leader's order even the id is the same. Check supportsSingleCancel before calling.
  const body = { scope: 'order', remark };
  const reply = record(await workHttp.post(`${ORDERS}/${id}/cancel`, body, seenAsOrder()));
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
