import { useEffect, useState } from 'react';
import { useWindowDimensions } from 'react-native';

import type { CourtDay } from '@/lib/booking/courtDay';
import { NARROWEST_COLUMN, ROW_HEIGHT } from '@/lib/booking/grid';

const CELLS_PER_FRAME = 60;

/**
 * How many cells of each row to draw by now. The corner that fits the window comes first; whole rows
 * follow frame by frame, outwards from the one that the grid is about to be centred on.
 */
export function useGradualCells({ times, columns, centre }: CourtDay): number[] {
  const { width, height } = useWindowDimensions();
  const [frames, setFrames] = useState(0);

  const centreRow = Math.min((centre?.y ?? 0) / ROW_HEIGHT, times.length);
  const reach = (frames * CELLS_PER_FRAME) / columns.length / 2;
  const drawn = times.map((_, row) => {
    if (Math.abs(row - centreRow) < reach) return columns.length;
    return row * ROW_HEIGHT < height ? Math.min(columns.length, Math.ceil(width / NARROWEST_COLUMN)) : 0;
  });

  const complete = drawn.every((count) => count === columns.length);
  useEffect(() => {
    if (complete) return;
    const frame = requestAnimationFrame(() => setFrames(frames + 1));
    return () => cancelAnimationFrame(frame);
  }, [complete, frames]);

  return drawn;
}
