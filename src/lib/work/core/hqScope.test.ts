import type { HqScope } from '@/lib/workSession/types';

import {
  DEFAULT_SCOPE,
  draftedScope,
  hqScopeText,
  scopeChoices,
  scopeDraft,
  scopeView,
  withRegionToggled,
  type ScopeCatalog,
} from './hqScope';

const NORTH = 1;
const EAST = 2;
const TENNIS = 11;
const BADMINTON = 12;
const home = { id: NORTH, name: '华北' };
const catalog: ScopeCatalog = {
  split: { home, all: [home, { id: EAST, name: '华东' }] },
  projectTypes: [
    { id: TENNIS, name: '网球' },
    { id: BADMINTON, name: '羽毛球' },
  ],
  stores: [
    { id: 1, name: '朝阳店', status: 1, regionId: NORTH, projectTypeId: TENNIS },
    { id: 2, name: '海淀店', status: 1, regionId: null, projectTypeId: BADMINTON },
    { id: 3, name: '亦庄店', status: 2, regionId: NORTH, projectTypeId: TENNIS },
    { id: 4, name: '徐汇店', status: 1, regionId: EAST, projectTypeId: TENNIS },
  ],
};
const opened = (scope: Partial<HqScope>) => scopeDraft({ ...DEFAULT_SCOPE, ...scope }, catalog);

test.each<[Partial<HqScope>, string]>([
  [{}, '华北'],
  [{ regions: [EAST, NORTH] }, '全部门店'],
  [{ ids: [1, 2, 3], projects: [BADMINTON, TENNIS] }, '羽毛球 + 网球 · 全部'],
  [{ ids: [2, 1], projects: [BADMINTON, TENNIS] }, '朝阳店等 2 家'],
  [{ ids: [9] }, '所选门店'],
  [{ ids: [8, 9] }, '2 家门店'],
])('%j is called %s', (scope, label) => {
  expect(hqScopeText(scopeView({ ...DEFAULT_SCOPE, ...scope }, catalog), catalog.stores)).toBe(label);
});

test('a whole project takes its hidden closed stores along, and reopens as a whole', () => {
  const draft = { ...opened({}), projects: [TENNIS] };
  expect(scopeChoices(draft, catalog)).toMatchObject({ checkedIds: [1], closedCount: 1 });
  const scope = draftedScope(draft, catalog);
  expect(scope).toEqual({ ids: [1, 3], projects: [TENNIS], regions: [NORTH] });
  expect(opened(scope)).toEqual(draft);
});

test('checking every store by hand is no limit, and a picked closed store shows at once', () => {
  expect(draftedScope(opened({ ids: [2, 1] }), catalog).ids).toBeNull();
  expect(opened({ ids: [3] }).showClosed).toBe(true);
});

test('a change of regions drops projects without a store there, but never the last region', () => {
  const draft = opened({ regions: [NORTH, EAST], projects: [TENNIS, BADMINTON], ids: [1] });
  const east = withRegionToggled(draft, NORTH, catalog);
  expect(east).toMatchObject({ regions: [EAST], projects: [TENNIS], ids: null });
  expect(withRegionToggled(east, EAST, catalog)).toBe(east);
});
