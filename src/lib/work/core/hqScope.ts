// The set of stores that head office looks at: its label, and the draft by which the picker edits it.
import { toggleOption, type NamedOption } from '@/lib/work/kit/options';
import { stadiumRegion, type RegionSplit } from '@/lib/workSession/regionSplit';
import { isStadiumClosed, type HqScope, type WorkStadium } from '@/lib/workSession/types';

/** What a scope is chosen from. */
export interface ScopeCatalog {
  /** Only those that the staff member may see. */
  stores: readonly WorkStadium[];
  split: RegionSplit | null;
  projectTypes: readonly NamedOption[];
}

export interface ScopeView {
  ids: readonly number[];
  projectNames: string[];
  projectStoreCount: number;
  split: RegionSplit | null;
  regions: readonly number[];
}

export interface ScopeDraft {
  regions: number[];
  projects: number[];
  /** Null checks every candidate. */
  ids: number[] | null;
  showClosed: boolean;
}

export const DEFAULT_SCOPE: HqScope = { ids: null, projects: null, regions: null };

const idsOf = (stores: readonly WorkStadium[]) => stores.map(({ id }) => id);

/** Where stores are split by region, picking none means the home region. */
function pickedRegions({ regions }: HqScope, split: RegionSplit | null): number[] {
  if (!split) return [];
  return regions?.length ? regions : [split.home.id];
}

const regionStores = ({ stores, split }: ScopeCatalog, regions: readonly number[]) =>
  stores.filter((store) => !split || regions.includes(stadiumRegion(split, store)));

const ofProjects = (stores: WorkStadium[], projects: readonly number[]) =>
  stores.filter(({ projectTypeId }) => projects.some((id) => id === projectTypeId));

const listed = (stores: WorkStadium[], showClosed: boolean) =>
  stores.filter((store) => showClosed || !isStadiumClosed(store));

export const projectNames = ({ projectTypes }: ScopeCatalog, projects: readonly number[]) =>
  projects.flatMap((id) => projectTypes.find((type) => type.id === id)?.name ?? []);

export function scopeView(scope: HqScope, catalog: ScopeCatalog): ScopeView {
  const regions = pickedRegions(scope, catalog.split);
  const projects = scope.projects ?? [];
  return {
    ids: scope.ids ?? [],
    projectNames: projectNames(catalog, projects),
    projectStoreCount: ofProjects(regionStores(catalog, regions), projects).length,
    split: catalog.split,
    regions,
  };
}

export function hqScopeText(view: ScopeView, stores: readonly WorkStadium[]): string {
  const { ids, split } = view;
  // The regions are known only once the stores are loaded.
  if (stores.length === 0) return '门店范围';
  if (ids.length === 0) {
    const regions = split?.all.filter(({ id }) => view.regions.includes(id)) ?? [];
    return !split || regions.length === split.all.length
      ? '全部门店'
      : regions.map(({ name }) => name).join(' + ');
  }
  if (view.projectNames.length > 0 && ids.length === view.projectStoreCount) {
    return `${view.projectNames.join(' + ')} · 全部`;
  }
  const first = stores.find(({ id }) => ids.includes(id));
  if (ids.length === 1) return first?.name ?? '所选门店';
  return first ? `${first.name}等 ${ids.length} 家` : `${ids.length} 家门店`;
}

export function scopeDraft(scope: HqScope, catalog: ScopeCatalog): ScopeDraft {
  const projects = scope.projects ?? [];
  const wholeProjects =
    projects.length > 0 && scope.ids?.length === scopeView(scope, catalog).projectStoreCount;
  const ids = wholeProjects ? null : scope.ids;
  return {
    regions: pickedRegions(scope, catalog.split),
    projects,
    ids,
    showClosed: catalog.stores.some((store) => ids?.includes(store.id) && isStadiumClosed(store)),
  };
}

/** What the picker offers for a draft. */
export function scopeChoices({ regions, projects, ids, showClosed }: ScopeDraft, catalog: ScopeCatalog) {
  const inRegions = regionStores(catalog, regions);
  const projectStores = projects.length > 0 ? ofProjects(inRegions, projects) : inRegions;
  const candidates = listed(projectStores, showClosed);
  return {
    projectOptions: catalog.projectTypes.filter(
      ({ id }) => ofProjects(listed(inRegions, showClosed), [id]).length > 0,
    ),
    projectStores,
    candidates,
    closedCount: projectStores.filter(isStadiumClosed).length,
    checkedIds: ids ?? idsOf(candidates),
    allChecked: !ids || (candidates.length > 0 && candidates.every(({ id }) => ids.includes(id))),
  };
}

/** The last region cannot be taken away. */
export function withRegionToggled(draft: ScopeDraft, regionId: number, catalog: ScopeCatalog): ScopeDraft {
  const regions = toggleOption(draft.regions, regionId);
  if (regions.length === 0) return draft;
  const stores = listed(regionStores(catalog, regions), draft.showClosed);
  const projects = draft.projects.filter((id) => ofProjects(stores, [id]).length > 0);
  return { ...draft, regions, projects, ids: null };
}

/** A chosen project becomes the list of its stores. Closed ones are included, since their history counts. */
export function draftedScope(draft: ScopeDraft, catalog: ScopeCatalog): HqScope {
  const { allChecked, projectStores } = scopeChoices(draft, catalog);
  const allIds = draft.projects.length > 0 ? idsOf(projectStores) : null;
  return {
    ids: allChecked ? allIds : draft.ids,
    projects: draft.projects,
    regions: catalog.split ? draft.regions : null,
  };
}
