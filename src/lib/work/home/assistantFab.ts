import { clamp } from '@/lib/format/number';
import { numberOrNull, record } from '@/lib/read/fields';

export const FAB_SIZE = 54;
export const FAB_POSITION_KEY = 'work.assistantFab.pos';

const SIDE_MARGIN = 12;
const START_MARGIN = 18;
const TAP_TRAVEL = 6;

/** The button's top left corner. */
export interface Point {
  x: number;
  y: number;
}

interface FabBounds {
  minX: number;
  maxX: number;
  minY: number;
  maxY: number;
}

/** `top` and `bottom` are what the window's edges keep for themselves: safe areas, the tab bar. */
export const fabBounds = (width: number, height: number, top: number, bottom: number): FabBounds => ({
  minX: SIDE_MARGIN,
  maxX: width - FAB_SIZE - SIDE_MARGIN,
  minY: top + 60,
  maxY: height - FAB_SIZE - bottom - 20,
});

/** Where the button is within these bounds. `point` is where it was left, or null if it was never moved. */
export function fabPosition(point: Point | null, { minX, maxX, minY, maxY }: FabBounds): Point {
  if (!point) return { x: maxX + SIDE_MARGIN - START_MARGIN, y: maxY };
  return { x: clamp(point.x, minX, maxX), y: clamp(point.y, minY, maxY) };
}

export const snapToSide = ({ x, y }: Point, { minX, maxX }: FabBounds): Point => ({
  x: x < (minX + maxX) / 2 ? minX : maxX,
  y,
});

export const isTap = (dx: number, dy: number) => Math.abs(dx) + Math.abs(dy) < TAP_TRAVEL;

export function parsePoint(stored: unknown): Point | null {
  const x = numberOrNull(record(stored).x);
  const y = numberOrNull(record(stored).y);
  return x === null || y === null ? null : { x, y };
}
