import { createStore, type StoreApi } from 'zustand';

import { getSpaceResources } from './api';
import { readClock } from './days';
import { gridColumns, targetPoint, timeRows, type GridColumn, type GridPoint } from './grid';
import { afterLoad, stillFree, type Wishes } from './presets';
import { orderedPicks, selectionOf, type Selection, type SlotPick } from './selection';
import type { SpaceResourceGrid } from './types';

/** One day's grid with what is chosen in it, so that a choice can never outlive its day. */
export interface CourtDay {
  day: string;
  grid: SpaceResourceGrid;
  times: number[];
  columns: GridColumn[];
  centre: GridPoint | null;
  /** A store, so that a tap redraws one cell and the total, and not the hundreds of cells around it. */
  selection: StoreApi<Selection>;
}

/** What the member is asked to confirm. */
export interface CourtDraft extends Pick<CourtDay, 'day' | 'grid'> {
  picks: SlotPick[];
}

export async function loadCourtDay(stadiumId: number, day: string, wishes: Wishes | null): Promise<CourtDay> {
  const grid = await getSpaceResources(stadiumId, day);
  const { picks, target } = afterLoad(grid, day, readClock(), wishes);
  return {
    day,
    grid,
    times: timeRows(grid),
    columns: gridColumns(grid),
    centre: target && targetPoint(grid, target),
    selection: createStore(() => selectionOf(picks)),
  };
}

/** The same day as it stands now. What is chosen stays so, as far as it can still be had. */
export async function renewCourtDay(stadiumId: number, held: CourtDay): Promise<CourtDay> {
  const { day, selection } = held;
  const grid = await getSpaceResources(stadiumId, day);
  selection.setState((picks) => selectionOf(stillFree(grid, day, readClock(), orderedPicks(picks))), true);
  return { ...held, grid, times: timeRows(grid), columns: gridColumns(grid) };
}
