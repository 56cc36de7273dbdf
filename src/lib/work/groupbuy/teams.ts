// Teams are rebuilt, filtered and paged on the device, out of the flat list of orders.
import { MINUTE_MS } from '@/lib/format/time';
import { serverNow } from '@/lib/http/serverClock';

import { GROUP_ORDER_STATUS, GROUP_STATUS } from './labels';
import type { GroupBuyConfig, GroupBuyOrder, GroupBuyTeam } from './types';

const { WAIT_PAY, WAIT_GROUP, SUCCESS, FAILED, CANCELED, WAIT_BALANCE } = GROUP_ORDER_STATUS;

export const GROUP_PAGE_SIZE = 10;
export const BY_ADVISOR = 2;

export type MaybeConfig = GroupBuyConfig | null | undefined;

export const hasStatus =
  (...statuses: number[]) =>
  ({ orderStatus }: GroupBuyOrder) =>
    statuses.includes(orderStatus);

export const hasEnded = hasStatus(FAILED, CANCELED);

/**
 * An order without a leaderOrderId is taken as the leader's own, so its id names the team. A 0
 * counts as none.
 */
export const teamIdOf = ({ id, leaderOrderId }: GroupBuyOrder) => leaderOrderId || id;

export const configOf = (configs: readonly GroupBuyConfig[], { groupBuyId }: { groupBuyId: number }) =>
  configs.find(({ id }) => id === groupBuyId);

/**
 * The earlier of two limits ends the team: created at 11:00 with 30 minutes gives 11:30, but an
 * expireAt of 11:20 wins. Dates that cannot be read become NaN and are filtered out, and null
 * means no known end.
 */
export function groupExpireAt(createdAt: string | null, config: MaybeConfig): string | null {
  if (!config) return null;
  const timeUp =
    config.limitMinutes > 0 ? Date.parse(createdAt ?? '') + config.limitMinutes * MINUTE_MS : NaN;
  const ends = [timeUp, Date.parse(config.expireAt)].filter(Number.isFinite);
  return ends.length > 0 ? new Date(Math.min(...ends)).toISOString() : null;
}

export function teamStatus(
  members: readonly GroupBuyOrder[],
  {
    teamFailed,
    expireAt,
    now = serverNow(),
  }: { teamFailed?: boolean; expireAt?: string | null; now?: number },
): number {
  // The order of these tests is the rule. One successful order, or one waiting for its balance,
  // makes the team a success whatever happened to the others.
  if (members.some(hasStatus(SUCCESS, WAIT_BALANCE))) return GROUP_STATUS.SUCCESS;
  // Live orders keep the team waiting even after its expiry, so the time is looked at only when
  // none are left.
  if (members.some(hasStatus(WAIT_PAY, WAIT_GROUP))) return GROUP_STATUS.WAIT;
  // A missing expiry parses to NaN, and NaN <= now is false, so it does not fail the team. A team
  // of cancelled orders that has not expired is still waiting.
  const hasFailed = teamFailed || members.some(hasStatus(FAILED)) || Date.parse(expireAt ?? '') <= now;
  return hasFailed ? GROUP_STATUS.FAIL : GROUP_STATUS.WAIT;
}

export function buildGroups(
  orders: readonly GroupBuyOrder[],
  configs: readonly GroupBuyConfig[],
  now = serverNow(),
): GroupBuyTeam[] {
  // Newest first, so that the last one seen of a team is its earliest.
  const found = new Map<number, { members: GroupBuyOrder[]; earliest: GroupBuyOrder }>();
  // Copied first, because sort would reorder the caller's array in place. Ids stand for age here,
  // not createdAt.
  for (const order of [...orders].sort((a, b) => b.id - a.id)) {
    const members = found.get(teamIdOf(order))?.members ?? [];
    // earliest is overwritten on each pass: orders 3, 2 and 1 of a team leave 1 there, with the
    // members in the order 3, 2, 1.
    found.set(teamIdOf(order), { members: [...members, order], earliest: order });
  }

  return [...found]
    .map(([id, { members, earliest }]) => {
      // The order that gave the team its id is preferred to one merely flagged as leader. leader
      // stays null if neither is in the list.
      const leader =
        members.find((order) => order.id === id) ?? members.find(({ isLeader }) => isLeader) ?? null;
      // A team without its leader takes its store, advisor, goods and start time from its earliest
      // order. These also decide its config and expiry.
      const head = leader ?? earliest;
      const { groupBuyId, stadiumId, stadiumName, advisorId, advisorName } = head;
      const config = configOf(configs, head);
      const expireAt = groupExpireAt(head.createdAt, config);
      return {
        id,
        groupBuyId,
        stadiumId,
        stadiumName,
        advisorId,
        advisorName,
        leader,
        members,
        expireAt,
        goodsName: head.goodsName || config?.goodsName || '',
        createdAt: head.createdAt || null,
        count: members.filter(hasStatus(WAIT_GROUP, SUCCESS, WAIT_BALANCE)).length,
        status: teamStatus(members, { teamFailed: members.some((order) => order.teamFailed), expireAt, now }),
        launchType: members.some((order) => order.launchType === BY_ADVISOR) ? BY_ADVISOR : 1,
      };
    })
    .sort((a, b) => b.id - a.id);
}

/**
 * A missing, empty, non-numeric or '0' value sets no limit, as Number gives NaN or 0. '2' matches
 * only 2.
 */
const allows = (wanted: string | undefined, value: number) => !Number(wanted) || Number(wanted) === value;

export const filterGroups = (
  teams: readonly GroupBuyTeam[],
  { advisorId, status }: { advisorId?: string; status?: string },
) => teams.filter((team) => allows(advisorId, team.advisorId) && allows(status, team.status));

export function groupAdvisorOptions(teams: readonly GroupBuyTeam[]) {
  // The Map keeps one option per advisor, and the label of the last team seen wins. Teams without
  // an advisor add none.
  const labels = new Map(
    teams
      .filter(({ advisorId }) => advisorId)
      .map(({ advisorId, advisorName }) => [String(advisorId), advisorName || `员工 #${advisorId}`]),
  );
  return [...labels]
    .map(([value, label]) => ({ value, label }))
    .sort((a, b) => a.label.localeCompare(b.label, 'zh-Hans-CN'));
}

/** Without a status, cancelled and failed orders are left out. */
export function filterGroupOrders(
  orders: readonly GroupBuyOrder[],
  { status = '', grant, teamId }: { status?: string; grant?: string; teamId?: number | null } = {},
) {
  // Splitting '' gives one empty part, which Number would turn into status 0, so empty parts go
  // first. '5,4' becomes [5, 4].
  const statuses = status.split(',').filter(Boolean).map(Number);
  // A named status replaces the default rule, so ended orders can be asked for. The conditions
  // combine: an order must pass them all.
  return orders.filter(
    (order) =>
      (!teamId || teamIdOf(order) === teamId) &&
      (statuses.length > 0 ? statuses.includes(order.orderStatus) : !hasEnded(order)) &&
      (!grant || order.isGrant === (grant === '1')),
  );
}

export function pageSlice<T>(all: readonly T[], page: number, size = GROUP_PAGE_SIZE) {
  // Pages count from 1, and lower numbers are read as 1. With 23 entries and a size of 10, page 3
  // starts at 20, holds 3 and has no more after it.
  const start = (Math.max(1, page) - 1) * size;
  return { items: all.slice(start, start + size), hasMore: start + size < all.length, total: all.length };
}
