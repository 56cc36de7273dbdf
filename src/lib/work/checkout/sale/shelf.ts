// The way from a store to one card item: category, project, package, item.
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { CARD_CATEGORY } from '@/lib/work/cards/labels';
import {
  appliesToStadium,
  cardPackageOptions,
  cardTypesInSelection,
  sellableCardCategories,
  stadiumCardProjectIds,
} from '@/lib/work/cards/offer';
import type { CardItem, CardPackage } from '@/lib/work/cards/types';
import type { NamedOption } from '@/lib/work/kit/options';
import type { ProjectType } from '@/lib/work/leads/types';
import type { WorkStadium } from '@/lib/workSession/types';
import type { Portal } from '@/lib/workSession/workspaces';

const OFF_SALE = 2;
const DELETED = -1;

export interface Catalogue {
  items: CardItem[];
  packages: CardPackage[];
  projects: ProjectType[];
}

export const onSale = ({ items, packages, projects }: Catalogue): Catalogue => ({
  items: items.filter(({ status }) => status !== OFF_SALE),
  packages: packages.filter(({ status }) => status !== OFF_SALE),
  projects: projects.filter(({ status }) => status !== OFF_SALE && status !== DELETED),
});

export interface Workplace {
  stadiums: readonly WorkStadium[];
  /** Absent: every store. */
  allowedIds?: readonly number[];
  portal: Portal | null;
  activeId: number | null;
  homeId: number | null;
}

/** The stores in which a card may be sold, the home store first, and the one in which it will be. */
export function saleStores(
  { stadiums, allowedIds, portal, activeId, homeId }: Workplace,
  chosenId: number | null,
) {
  // An empty list of allowed ids restricts nothing, just like an absent one. The store portal
  // narrows the result to the active store, so without an active store it offers none.
  const allowed = stadiums.filter(
    ({ id }) => (!allowedIds?.length || allowedIds.includes(id)) && (portal !== 'store' || id === activeId),
  );
  // Gives a list of no or one store, so a null id or a store that is not allowed simply drops out
  // of the spread and the fallback chain below.
  const withId = (wanted: number | null) => allowed.filter(({ id }) => id === wanted);
  const options = [...withId(homeId), ...allowed.filter(({ id }) => id !== homeId)];
  return { options, store: [chosenId, homeId, activeId].flatMap(withId).at(0) ?? options.at(0) ?? null };
}

/** What staff have tapped. 0 stands for "no project" and for "no package". */
export interface ShelfChoice {
  category: number;
  projectId?: number;
  packageId?: number;
  itemId?: number;
}

/**
 * A choice that is no longer offered falls back to the first option, so callers need not clear
 * stale ids.
 */
const chosenOrFirst = <T extends { id: number }>(options: readonly T[], id?: number) =>
  options.find((option) => option.id === id) ?? options.at(0) ?? null;

function projectOptions(
  store: WorkStadium | null,
  projects: ProjectType[],
  soldIds: number[],
): NamedOption[] {
  // A null here means the store is not tied to certain projects. Only then is project 0 added, for
  // cards that have no project.
  const ownIds = stadiumCardProjectIds(store, projects);
  const offered = projects.filter(({ id }) => soldIds.includes(id) && (ownIds?.includes(id) ?? true));
  return !ownIds && soldIds.includes(0) ? [...offered, { id: 0, name: '其他' }] : offered;
}

/** What each level offers and what is chosen there: the choice while it is offered, else the first option. */
export function shelfOf(catalogue: Catalogue, store: WorkStadium | null, choice: ShelfChoice) {
  const categories = sellableCardCategories(store);
  const category = categories.includes(choice.category) ? choice.category : (categories.at(0) ?? null);
  // A packaged item follows the region of its package and its own region is ignored. If the
  // package is not in the catalogue, the region is undefined.
  const regionOf = ({ packageId, regionId }: CardItem) =>
    packageId ? catalogue.packages.find(({ id }) => id === packageId)?.regionId : regionId;

  const storePackages = catalogue.packages.filter(
    (held) => held.category === category && appliesToStadium(held.stadiumScope, held.regionId, store),
  );
  const storeItems = catalogue.items.filter(
    (item) => item.category === category && appliesToStadium(item.stadiumScope, regionOf(item), store),
  );
  const hasPackages = storePackages.length > 0;

  // Projects are gathered from the packages and the loose items. A packaged item is left out
  // because its package already speaks for it, so it cannot bring in a project by itself.
  const sold = [...storePackages, ...storeItems.filter(({ packageId }) => !packageId)];
  const projects = projectOptions(
    store,
    catalogue.projects,
    sold.map(({ projectTypeId }) => projectTypeId ?? 0),
  );
  // Project 0 is a real choice and null means there is none, so test this with a null check and
  // not for truth.
  const projectId = chosenOrFirst(projects, choice.projectId)?.id ?? null;

  // Each level is worked out from the one above it: a change of project changes the packages, and
  // the chosen package then decides the items.
  const packages = cardPackageOptions(storePackages, storeItems, projectId, category ?? 0).map((option) => {
    const count = cardTypesInSelection(storeItems, true, option.id, projectId).length;
    const line = joined([
      CARD_CATEGORY[option.category],
      count > 0 && `${formatNumber(count)} 种卡项`,
      option.id !== 0 && option.stadiumScope.length === 0 && '全门店通用',
    ]);
    return { id: option.id, name: option.name, line };
  });
  const chosenPackage = chosenOrFirst(packages, choice.packageId);

  // Uses the resolved package and project, not the raw choice. With item 12 and project 2 tapped,
  // the package becomes 20 and the item 21.
  const items = cardTypesInSelection(storeItems, hasPackages, chosenPackage?.id ?? null, projectId);
  const item = chosenOrFirst(items, choice.itemId);
  return { categories, category, projects, projectId, hasPackages, packages, chosenPackage, items, item };
}

/**
 * A blank search matches every item, since each name contains the empty string.
 */
export const itemsNamed = (items: readonly CardItem[], search: string) =>
  items.filter(({ name }) => name.toLowerCase().includes(search.trim().toLowerCase()));
