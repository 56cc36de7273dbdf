// What the screens piece together from several requests.
import * as groupBuyApi from '@/lib/work/facades/groupBuyApi';

import type { GroupOrdersQuery } from './api';
import { buildGroups, configOf, teamIdOf } from './teams';

/**
 * Both requests are needed: if either fails, the whole load fails.
 */
export async function loadOrders(query: GroupOrdersQuery) {
  const [orders, configs] = await Promise.all([groupBuyApi.groupOrders(query), groupBuyApi.groupConfigs()]);
  return { orders, configs };
}

async function loadAround(teamId: number, query: GroupOrdersQuery) {
  // Activities are an extra, so their failure becomes an empty list and the rest still loads.
  const [{ orders, configs }, activities] = await Promise.all([
    loadOrders(query),
    groupBuyApi.groupActivities().catch(() => []),
  ]);
  return {
    orders,
    team: buildGroups(orders, configs).find(({ id }) => id === teamId),
    // Without a config the activity is looked up by undefined, finds no match and stays undefined.
    offerOf(bought: { groupBuyId: number }) {
      const config = configOf(configs, bought);
      return { config, activity: activities.find(({ id }) => id === config?.activityId) };
    },
  };
}

export type TeamView = Awaited<ReturnType<typeof loadTeam>>;

export async function loadTeam(id: number, query: GroupOrdersQuery) {
  const { team, offerOf } = await loadAround(id, query);
  // The team is rebuilt from the orders that match the query, so one outside it is simply not
  // found.
  if (!team) throw new Error('团购不存在，或不在当前门店');
  return { group: team, ...offerOf(team) };
}

export type OrderView = Awaited<ReturnType<typeof loadOrder>>;

export async function loadOrder(id: number, stadiumId?: string) {
  // The detail has to come first, since it supplies the team id and the group buy that narrow the
  // next requests.
  const detail = await groupBuyApi.groupOrder(id);
  // Logs that fail to load become null, which a screen can tell from an empty log.
  const [{ orders, team, offerOf }, logs] = await Promise.all([
    loadAround(teamIdOf(detail), { groupBuyId: detail.groupBuyId, stadiumId }),
    groupBuyApi.groupOrderLogs(id).catch(() => null),
  ]);
  // row and team can be undefined when the order is not in the list for this stadiumId.
  const row = orders.find((order) => order.id === id);
  const { config, activity } = offerOf(detail);
  return {
    detail,
    row,
    team,
    config,
    activity,
    logs,
    goodsName: row?.goodsName || config?.goodsName || '团购',
  };
}
