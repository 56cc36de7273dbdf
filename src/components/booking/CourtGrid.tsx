import { useEffect, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { colors, spacing, textStyles } from '@/components/ui';
import type { CourtDay } from '@/lib/booking/courtDay';
import { hasPassed } from '@/lib/booking/days';
import { GRID_TOP, ROW_HEIGHT, TIME_COLUMN_WIDTH } from '@/lib/booking/grid';
import type { FocusSpec } from '@/lib/booking/presets';
import { useClock } from '@/lib/booking/useClock';
import { sumOf } from '@/lib/format/number';
import { minToHHMM } from '@/lib/format/time';
import { useLatest } from '@/lib/load/useLatest';
import { usePaneNav } from '@/lib/navigation/pane';

import { CourtRow } from './CourtRow';
import { GridScroller } from './GridScroller';
import { HEAD_HEIGHT, type GridScrollerHandle } from './GridScroller.types';
import { Legend } from './Legend';
import { useGradualCells } from './useGradualCells';

const CENTRING_DELAY_MS = 350;

export function CourtGrid({ courtDay, focus }: { courtDay: CourtDay; focus: FocusSpec | null }) {
  const { day, grid, times, columns, centre, selection } = courtDay;
  const drawn = useGradualCells(courtDay);
  const clock = useClock();
  const nav = usePaneNav();
  const openOrder = useLatest((orderId: number) => nav.push(`/orders/${orderId}`));

  const scroller = useRef<GridScrollerHandle>(null);
  useEffect(() => {
    if (!centre) return;
    const timer = setTimeout(() => scroller.current?.centreOn(centre), CENTRING_DELAY_MS);
    // The cells must not move away under a finger that has begun to choose.
    const stopWatching = selection.subscribe(() => clearTimeout(timer));
    return () => {
      clearTimeout(timer);
      stopWatching();
    };
  }, [centre, selection]);

  const head = (
    <View style={styles.head}>
      {columns.map(({ space, width }) => (
        <Text key={space.spaceId} numberOfLines={1} style={[styles.courtName, { width }]}>
          {space.spaceName}
        </Text>
      ))}
    </View>
  );
  const side = (
    <View aria-hidden style={styles.side}>
      {[...times, grid.endMin].map((time, row) => (
        <Text key={time} allowFontScaling={false} style={[styles.time, { top: GRID_TOP + row * ROW_HEIGHT }]}>
          {minToHHMM(time)}
        </Text>
      ))}
    </View>
  );

  return (
    <View style={styles.page}>
      <Legend />
      <GridScroller
        ref={scroller}
        head={head}
        side={side}
        width={sumOf(columns, (column) => column.width) + spacing.sm}
      >
        <View style={styles.cells}>
          {times.map((time, row) => (
            <CourtRow
              key={time}
              courtDay={courtDay}
              time={time}
              drawn={drawn[row] ?? 0}
              past={hasPassed(day, time + grid.duration, clock)}
              focus={focus}
              onOpenOrder={openOrder}
            />
          ))}
        </View>
      </GridScroller>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.surface },
  head: { height: HEAD_HEIGHT, flexDirection: 'row', alignItems: 'center' },
  courtName: { ...textStyles.labelBold, textAlign: 'center' },
  side: { width: TIME_COLUMN_WIDTH },
  time: {
    ...textStyles.captionMuted,
    position: 'absolute',
    width: TIME_COLUMN_WIDTH,
    marginTop: -8,
    lineHeight: 16,
    textAlign: 'center',
  },
  cells: { paddingTop: GRID_TOP, paddingBottom: 60 },
});
