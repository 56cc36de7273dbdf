import { account } from '@/testing/merchant';

import { pickActive, pickStadium } from './choice';
import { regionStadiumIds, splitRegions } from './regionSplit';
import { parseAccess, parseStadiums, type MerchantAccount, type WorkActive } from './types';
import { accountWorkspaces, ROLES } from './workspaces';

const standIn = require('../../../backend/core/roles');

it('has the posts of the stand-in, in the same workspaces', () => {
  const placed = (roles: typeof ROLES) =>
    Object.fromEntries(
      Object.entries(roles).map(([key, { workspace, onlyByTransfer }]) => [
        key,
        { workspace, onlyByTransfer },
      ]),
    );
  expect(placed(ROLES)).toEqual(placed(standIn.ROLES));
});

it.each<[Partial<MerchantAccount>, string[]]>([
  [{ allowedPortals: ['hq'], allowedWorkspaces: ['coach', 'finance'] }, ['finance']],
  [{ allowedPortals: ['sales', 'hq'], role: 'hr' }, ['hr', 'advisor']],
  [
    { allowedPortals: ['hq', 'store'], role: 'front_desk', allowedWorkspaces: ['coach'] },
    ['owner', 'academic'],
  ],
])('opens for %j the workspaces %j', (fields, workspaces) => {
  expect(accountWorkspaces(account(1, fields))).toEqual(workspaces);
});

it.each<[string, Partial<WorkActive>, unknown[]]>([
  ['a withdrawn workspace keeps its portal and store', { workspace: 'coach' }, [2, 'advisor', 'sales', 21]],
  ['a withdrawn portal keeps the store', { workspace: 'owner', portal: 'hq' }, [2, 'manager', 'store', 21]],
  ['a business that is gone keeps nothing', { businessId: 3 }, [1, 'manager', 'store', 10]],
])('%s', (_, change, choice) => {
  const saved: WorkActive = {
    businessId: 2,
    workspace: 'advisor',
    portal: 'sales',
    stadiumId: 21,
    ...change,
  };
  expect(Object.values(pickActive([account(1), account(2)], saved))).toEqual(choice);
});

it.each([
  { scope: undefined, chosen: 1, home: 3, picked: 1 },
  { scope: [2, 3], chosen: 1, home: 3, picked: 3 },
  { scope: [], chosen: 9, home: 1, picked: 2 },
  { scope: [1], chosen: 2, home: 3, picked: 1 },
])('with store 1 closed, picks a store: %j', ({ scope, chosen, home, picked }) => {
  const stadiums = parseStadiums([{ id: 1, status: 2 }, { id: 2 }, { id: 3 }]);
  expect(pickStadium(stadiums, parseAccess({ stadiumIds: scope }), chosen, home)?.id).toBe(picked);
});

describe('regions', () => {
  const regions = ['华北', '华东', ' 其他', '华南'].map((name, index) => ({ id: index + 1, name }));
  const stadiums = [1, 2, 3, 3, null].map((regionId, index) => ({ id: index + 1, regionId }));

  it.each([
    { home: null, chosen: null, covered: [1, 3, 4, 5] },
    { home: 2, chosen: [], covered: [2, 3, 4, 5] },
    { home: 3, chosen: [2], covered: [2] },
    { home: 1, chosen: [2, 1], covered: null },
  ])('count stores outside the named ones to the home region: %j', ({ home, chosen, covered }) => {
    expect(regionStadiumIds(splitRegions(regions, stadiums, home)!, chosen, stadiums)).toEqual(covered);
  });

  it('do not split a business with one named region that holds stores', () => {
    expect(splitRegions(regions, stadiums.slice(1), 2)).toBeNull();
  });
});
