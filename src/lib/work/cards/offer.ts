// What a store offers of the business's catalogue, and how a choice narrows from project to package to item.
import type { CardItem, CardPackage } from './types';

/** Stands for the items that are in no package. */
export const NO_PACKAGE = { id: 0, name: '其他卡项' } as const;

const CATEGORIES = [1, 2, 3, 9, 10];

interface OfferingStore {
  id: number;
  regionId?: number | null;
}

/** A list of stores wins over the region. */
export function appliesToStadium(
  stadiumIds: readonly number[] | null | undefined,
  regionId: number | null | undefined,
  store: OfferingStore | null | undefined,
): boolean {
  if (!store) return true;
  const listed = (stadiumIds ?? []).filter((id) => id > 0);
  if (listed.length > 0) return listed.includes(store.id);
  return !regionId || !store.regionId || regionId === store.regionId;
}

/** A store without a project of its own may name one before a dot: "网球•朝阳店". */
export function stadiumCardProjectIds(
  store: { name?: string; projectTypeId?: number | null } | null | undefined,
  projects: readonly { id: number; name: string }[],
): number[] | null {
  if (store?.projectTypeId) return [store.projectTypeId];
  const prefix = /^([^•·]+)[•·]/.exec(store?.name ?? '')?.[1]?.trim();
  const named = prefix ? projects.filter(({ name }) => name.trim() === prefix) : [];
  return named.length > 0 ? named.map(({ id }) => id) : null;
}

type Placed = Pick<CardItem, 'packageId' | 'projectTypeId'>;

const isOfProject = (record: Pick<Placed, 'projectTypeId'>, projectId: number | null) =>
  (record.projectTypeId ?? 0) === (projectId ?? 0);

const isLoose = (item: Placed, projectId: number | null) => !item.packageId && isOfProject(item, projectId);

/** Expects packages and items that are already narrowed to one category and one store. */
export function cardPackageOptions(
  packages: readonly CardPackage[],
  items: readonly Placed[],
  projectId: number | null,
  category: number,
): CardPackage[] {
  const own = packages.filter((one) => isOfProject(one, projectId));
  if (packages.length === 0 || !items.some((item) => isLoose(item, projectId))) return own;
  const place = { projectTypeId: projectId, stadiumScope: [], regionId: null };
  return [...own, { ...NO_PACKAGE, category, status: 1, ...place }];
}

export function cardTypesInSelection<Item extends Placed>(
  items: readonly Item[],
  hasPackageStep: boolean,
  packageId: number | null,
  projectId: number | null,
): Item[] {
  if (!hasPackageStep) return items.filter((item) => isOfProject(item, projectId));
  if (packageId === null) return [];
  return items.filter((item) =>
    packageId === NO_PACKAGE.id ? isLoose(item, projectId) : item.packageId === packageId,
  );
}

export const sellableCardCategories = (
  store: { id?: number; cardCategories?: readonly number[] | null } | null | undefined,
  candidates: readonly number[] = CATEGORIES,
): number[] => candidates.filter((category) => store?.cardCategories?.includes(category) ?? true);
