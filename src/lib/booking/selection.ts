import { sumOf } from '@/lib/format/number';
import { timeSpanText } from '@/lib/format/time';

import type { GridCell, GridSpace, SpaceBookCell, SpaceResourceGrid } from './types';

export interface SlotPick {
  spaceId: number;
  spaceName: string;
  resourceId: string;
  timeMinutes: number;
  price: number;
}

/** The chosen cells by `slotKey`: of any courts, at any times. */
export type Selection = Readonly<Record<string, SlotPick>>;

const slotKey = (spaceId: number, timeMinutes: number) => `${spaceId}-${timeMinutes}`;

export const pickOf = ({ spaceId, spaceName }: GridSpace, cell: GridCell): SlotPick => ({
  spaceId,
  spaceName,
  resourceId: cell.resourceId,
  timeMinutes: cell.timeMinutes,
  price: cell.price,
});

export function togglePick(selection: Selection, pick: SlotPick): Selection {
  const key = slotKey(pick.spaceId, pick.timeMinutes);
  const { [key]: held, ...others } = selection;
  return held ? others : { ...others, [key]: pick };
}

export const selectionOf = (picks: readonly SlotPick[]) => picks.reduce(togglePick, {});

export const spacesChosenAt = (selection: Selection, time: number) =>
  Object.values(selection).flatMap((pick) => (pick.timeMinutes === time ? pick.spaceId : []));

export const orderedPicks = (selection: Selection) =>
  Object.values(selection).sort((a, b) => a.spaceId - b.spaceId || a.timeMinutes - b.timeMinutes);

export const totalOf = (picks: readonly SlotPick[]) => sumOf(picks, (pick) => pick.price);

export const bookingList = (picks: readonly SlotPick[]): SpaceBookCell[] =>
  picks.map((pick) => ({
    space_id: pick.spaceId,
    resource_id: pick.resourceId,
    time_minutes: pick.timeMinutes,
  }));

/** In minutes before the start. */
export const latestCancelTime = (grid: SpaceResourceGrid) => Math.max(0, grid.cancelHours) * 60;

export const confirmGroups = (picks: readonly SlotPick[], duration: number) =>
  [...new Set(picks.map((pick) => pick.spaceName))].map((spaceName) => ({
    spaceName,
    ranges: picks
      .filter((pick) => pick.spaceName === spaceName)
      .map(({ timeMinutes }) => timeSpanText(timeMinutes, timeMinutes + duration))
      .join('、'),
  }));

/** How many cells one order may hold; 0 is no maximum. */
export const mostCells = (grid: SpaceResourceGrid) =>
  Math.max(grid.maxTime, grid.openMemberSetting ? grid.memberMaxTime : 0);

/** Why the store would not take this many cells in one order; null when it would. */
export function limitFault(grid: SpaceResourceGrid, count: number): string | null {
  if (count < grid.minTime) return `单次至少预订 ${grid.minTime} 个时段`;
  const most = mostCells(grid);
  return most > 0 && count > most ? `单次最多预订 ${most} 个时段` : null;
}
