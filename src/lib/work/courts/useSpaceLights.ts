/*
 * Supplies a clock for light countdowns and the lights of one store, grouped by court. The clock
 * runs an interval only while asked to and reports each reading along with the one before. The
 * lights are requested once a store is known and the user's rights allow viewing; the right to
 * control them is handed on for the screen to apply.
 */
import { useEffect, useState } from 'react';

import { useLatest } from '@/lib/load/useLatest';
import * as businessApi from '@/lib/work/facades/businessApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

import { currentSecond, lightRights, lightsBySpace } from './lights';

/** The time in whole seconds, updated every second while `ticking`, and by `wind`. */
export function useLightClock(ticking: boolean, onTick?: (previous: number, now: number) => void) {
  const [now, setNow] = useState(currentSecond);
  const tick = useLatest((previous: number, second: number) => onTick?.(previous, second));
  useEffect(() => {
    if (!ticking) return;
    // Kept outside React state so that each reading can be compared with the last. A delayed timer
    // may jump from 100 to 103, and onTick then gets both ends of the gap.
    let previous = currentSecond();
    const read = () => {
      const second = currentSecond();
      tick(previous, second);
      previous = second;
      setNow(second);
    };
    // The clock was stopped while no light was on.
    read();
    const timer = setInterval(read, 1000);
    return () => clearInterval(timer);
  }, [ticking, tick]);
  // `wind` moves the displayed time at once without calling onTick.
  return { now, wind: () => setNow(currentSecond()) };
}

export type SpaceLights = ReturnType<typeof useSpaceLights>;

/** The lights over the grid's courts. */
export function useSpaceLights(stadiumId: number | null) {
  const { canView, canControl } = lightRights(useWorkStore((s) => s.access));
  const { data, loading, reload, isBusy } = useWorkQuery(businessApi.spaceLights, [stadiumId], {
    enabled: stadiumId !== null && canView,
    cached: true,
  });
  // A light with no store of its own is kept too; only those of another store are left out.
  const bySpace = lightsBySpace(
    (data ?? []).filter((light) => light.stadiumId === null || light.stadiumId === stadiumId),
  );
  return { bySpace, loading, canControl, isBusy, reload };
}
