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
  /** The court and hours that the link named, if they cannot be booked, and why. */
  missed?: string;
  /** A store, so that a tap redraws one cell and the total, and not the hundreds of cells around it. */
  selection: StoreApi<Selection>;
}

/** What the member is asked to confirm. */
export interface CourtDraft extends Pick<CourtDay, 'day' | 'grid'> {
  picks: SlotPick[];
}

/**
 * Makes the function that loads the day, each time as it stands then. Chosen cells stay chosen as long as they can
 * still be had.
 */
export function courtDayReader(
  stadiumId: number,
  day: string,
  wishes: Wishes | null,
): () => Promise<CourtDay> {
  let held: Pick<CourtDay, 'centre' | 'missed' | 'selection'> | undefined;

  return async () => {
    const grid = await getSpaceResources(stadiumId, day);
    const clock = readClock();
    if (held) {
      held.selection.setState((picks) => selectionOf(stillFree(grid, day, clock, orderedPicks(picks))), true);
    } else {
      const { picks, target, missed } = afterLoad(grid, day, clock, wishes);
      held = {
        centre: target && targetPoint(grid, target),
        missed,
        selection: createStore(() => selectionOf(picks)),
      };
    }
    return { ...held, day, grid, times: timeRows(grid), columns: gridColumns(grid) };
  };
}
