// How a day's courts become a table, and what each of its cells shows and does.

import { clamp, formatNumber } from '@/lib/format/number';
import { charCount } from '@/lib/format/text';

import { CELL_FREE, type GridCell, type GridSpace, type SpaceResourceGrid } from './types';

export const TIME_COLUMN_WIDTH = 52;
export const ROW_HEIGHT = 48;
export const GRID_TOP = 10;
export const NARROWEST_COLUMN = 66;

export interface GridColumn {
  space: GridSpace;
  width: number;
  cellAt: Map<number, GridCell>;
}

/** What to bring into view; either half may be unknown. */
export interface ViewTarget {
  spaceName: string;
  time?: number;
}

/** Measured from the first column's left edge and from the top of the scrolled area. */
export interface GridPoint {
  x: number | null;
  y: number | null;
}

export function timeRows({ startMin, endMin, duration }: SpaceResourceGrid): number[] {
  const length = duration > 0 ? Math.ceil((endMin - startMin) / duration) : 0;
  return Array.from({ length }, (_, row) => startMin + row * duration);
}

const columnWidth = (space: GridSpace) => clamp(36 + 14 * charCount(space.spaceName), NARROWEST_COLUMN, 112);

export const gridColumns = (grid: SpaceResourceGrid): GridColumn[] =>
  grid.spaces.map((space) => ({
    space,
    width: columnWidth(space),
    // Backwards, so that of two cells at one time the first stands.
    cellAt: new Map([...space.cells].reverse().map((cell) => [cell.timeMinutes, cell])),
  }));

/** The middle of the target's column and of its row. */
export function targetPoint(grid: SpaceResourceGrid, { spaceName, time = -1 }: ViewTarget): GridPoint {
  const column = spaceName ? grid.spaces.findIndex((space) => space.spaceName === spaceName) : -1;
  const widths = grid.spaces.slice(0, column + 1).map(columnWidth);
  const width = widths.pop();
  const row = time >= 0 && grid.duration > 0 ? Math.floor((time - grid.startMin) / grid.duration) : -1;
  return {
    x: width === undefined ? null : widths.reduce((left, each) => left + each, width / 2),
    y: row < 0 ? null : GRID_TOP + (row + 0.5) * ROW_HEIGHT,
  };
}

/** The scroll offset that puts a point in the middle of what is visible. */
export const centringOffset = (point: number, visible: number) => Math.max(0, point - visible / 2);

export interface CellView {
  look: 'selected' | 'mine' | 'free' | 'taken';
  /** A check mark stands in place of the text. */
  checked: boolean;
  text: string;
  press: 'toggle' | 'open-order' | null;
}

export interface CellState {
  selected: boolean;
  past: boolean;
  /** The cell belongs to the order that the member came from. A cancelled order holds no cells, so it marks none. */
  focus: boolean;
}

export function cellView(cell: GridCell | undefined, { selected, past, focus }: CellState): CellView {
  if (!cell) return { look: selected ? 'selected' : 'taken', checked: false, text: '', press: null };

  const free = cell.status === CELL_FREE && !past;
  if (cell.mine && !selected) {
    const press = cell.orderId !== 0 ? 'open-order' : free ? 'toggle' : null;
    return { look: focus ? 'selected' : 'mine', checked: true, text: '', press };
  }
  // A chosen cell can be let go even when its time has run out.
  if (selected || free) {
    const text = `¥${formatNumber(cell.price / 100, { digits: 0 })}`;
    return { look: selected ? 'selected' : 'free', checked: false, text, press: 'toggle' };
  }
  const text = cell.status === CELL_FREE ? '已过' : '已订';
  return { look: 'taken', checked: false, text, press: null };
}
