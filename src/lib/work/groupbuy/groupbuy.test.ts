/*
 * Checks team building, filtering, rights and texts on small hand-made records. Orders and configs
 * pass through the real parsers, so the reading of raw fields is tested along with the rules.
 * Where time matters, NOW is handed in, which keeps the results independent of the clock.
 */
import type { WorkAccess } from '@/lib/workSession/types';

import { groupBuyPerms, groupOrderActions, successBlockReason, supportsSingleCancel } from './rules';
import { buildGroups, filterGroupOrders, teamStatus } from './teams';
import { surplusCountText } from './texts';
import { parseGroupBuyConfig, parseGroupBuyOrder } from './types';

const NOW = Date.parse('2025-01-08T12:00:00Z');

/**
 * Fields in more are spread last and override the defaults, such as groupBuyId 1.
 */
const order = (id: number, orderStatus: number, more = {}) =>
  parseGroupBuyOrder({ id, orderStatus, groupBuyId: 1, createdAt: '2025-01-08T11:00:00Z', ...more });

const permsOf = (...apiCodes: string[]) => groupBuyPerms({ apiCodes } as WorkAccess);

test('orders make teams, also without their leader', () => {
  const config = parseGroupBuyConfig({
    id: 1,
    limitMinutes: 30,
    expireAt: '2025-01-08T11:20:00Z',
    leaderItems: [{ num: '3' }, { num: 5 }],
  });
  // In team 1, 30 minutes from 11:00 would end at 11:30, so the config's 11:20 wins. Order 3 is
  // unpaid, which leaves a count of 2. Team 7 has no leader among its orders, so its earliest
  // order, 8, supplies the advisor.
  const teams = buildGroups(
    [
      order(1, 2),
      order(3, 1, { leaderOrderId: 1 }),
      order(2, 2, { leaderOrderId: 1 }),
      order(9, 3, { leaderOrderId: 7, groupBuyId: 2 }),
      order(8, 6, { leaderOrderId: 7, groupBuyId: 2, advisorName: '郑凯' }),
    ],
    [config],
    NOW,
  );
  expect(teams).toMatchObject([
    { id: 7, leader: null, advisorName: '郑凯', count: 2, status: 2, expireAt: null },
    {
      id: 1,
      leader: { id: 1 },
      members: [{ id: 3 }, { id: 2 }, { id: 1 }],
      count: 2,
      status: 1,
      expireAt: '2025-01-08T11:20:00.000Z',
    },
  ]);
  // Team 7 has no config, so one paid order is enough. Team 1 has 2 paid, below the smaller of its
  // tiers 3 and 5.
  expect(teams.map((team) => successBlockReason(team, team.id === 1 ? config : null))).toEqual([
    '',
    '团购人数不足：至少要 3 人付款才能成团',
  ]);
});

// Success outranks a failed order, and an unpaid order keeps a team waiting past its expiry. The
// fourth row expires exactly at NOW, which already counts as expired.
test.each<[number[], string | null, number]>([
  [[3, 4], null, 2],
  [[1, 4], '2025-01-01', 1],
  [[4, 5], null, 3],
  [[5], '2025-01-08T12:00:00Z', 3],
  [[5], '2025-01-09', 1],
])('orders in %j that expire at %s make a team in %i', (statuses, expireAt, status) => {
  expect(
    teamStatus(
      statuses.map((each) => order(1, each)),
      { expireAt, now: NOW },
    ),
  ).toBe(status);
});

// Orders 3 and 4 have ended, so they appear only when a status asks for them. Team 2 consists of
// order 2 itself and order 3, which points to it.
test.each([
  [{}, [1, 2]],
  [{ status: '5,4' }, [3, 4]],
  [{ grant: '2' }, [2]],
  [{ teamId: 2, status: '2,5' }, [2, 3]],
])('the filter %j keeps %j', (filter, ids) => {
  const all = [order(1, 3, { isGrant: true }), order(2, 2), order(3, 5, { leaderOrderId: 2 }), order(4, 4)];
  expect(filterGroupOrders(all, filter).map(({ id }) => id)).toEqual(ids);
});

test('a field that is null differs from one that is missing', () => {
  const surpluses = [{}, { surplusCount: null }, { surplusCount: 0 }].map((raw) =>
    surplusCountText(parseGroupBuyConfig(raw)),
  );
  expect(surpluses).toEqual([null, '未设置', '0']);
  expect([order(1, 2), order(1, 2, { memberPhone: null })].map(supportsSingleCancel)).toEqual([false, true]);
});

test('marketing rights take no money, and a balance is offered only to those who may collect it', () => {
  expect(permsOf('market:access')).toMatchObject({
    view: true,
    cancel: true,
    share: true,
    collect: false,
    payments: false,
  });
  // The edit right is present each time, so only the right to collect changes the result.
  const offered = (...more: string[]) =>
    groupOrderActions(order(1, 6), permsOf('groupbuy:groupbuy:edit', ...more)).balance;
  expect([offered(), offered('groupbuy:join'), offered('finance:order:pay')]).toEqual([false, true, true]);
});
