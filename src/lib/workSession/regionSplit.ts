import type { WorkRegion, WorkStadium } from './types';

type PlacedStadium = Pick<WorkStadium, 'id' | 'regionId'>;

export interface RegionSplit {
  home: WorkRegion;
  /** `home` first. */
  all: WorkRegion[];
}

const isCatchAll = (region: WorkRegion) => /^其[他它]/.test(region.name.trim());

/** How head-office figures divide by region; null unless two named regions hold stores. */
export function splitRegions(
  regions: readonly WorkRegion[],
  stadiums: readonly PlacedStadium[],
  homeStadiumId: number | null | undefined,
): RegionSplit | null {
  const size = (region: WorkRegion) => stadiums.filter(({ regionId }) => regionId === region.id).length;
  const named = regions.filter((region) => size(region) > 0 && !isCatchAll(region));
  if (named.length < 2) return null;

  const homeRegionId = stadiums.find(({ id }) => id === homeStadiumId)?.regionId;
  const home =
    named.find(({ id }) => id === homeRegionId) ??
    named.reduce((largest, region) => (size(region) > size(largest) ? region : largest));
  return { home, all: [home, ...named.filter((region) => region !== home)] };
}

/** A store outside every region of the split counts to the home region. */
export const stadiumRegion = (split: RegionSplit, stadium: Pick<WorkStadium, 'regionId'>): number =>
  (split.all.find(({ id }) => id === stadium.regionId) ?? split.home).id;

/** The stores of the chosen regions, the home region when none is; null when all are. */
export function regionStadiumIds(
  split: RegionSplit,
  regionIds: readonly number[] | null,
  stadiums: readonly PlacedStadium[],
): number[] | null {
  const chosen = regionIds?.length ? regionIds : [split.home.id];
  if (split.all.every(({ id }) => chosen.includes(id))) return null;
  return stadiums.filter((stadium) => chosen.includes(stadiumRegion(split, stadium))).map(({ id }) => id);
}
