/*
 * Draws one day of courts as a timetable: court names and lights on top, hours down the left, and
 * a column of blocks for each court. The outer scroll view moves vertically and carries the hours
 * along, while a sliding body inside it moves sideways and shares `slide` with the head, so names
 * stay over their columns. Both offsets are written to the caller's `offsetRef` and read back when
 * the grid is placed again. Sizes come from `gridLayout`, and lines, labels and blocks use the
 * same geometry.
 */
import { useRef, type RefObject } from 'react';
import { ScrollView, StyleSheet, Text, View, type ScrollViewInstance } from 'react-native';

import { BelowFold, colors, SlidingBody, SlidingHead, textStyles, useSlide } from '@/components/ui';
import { formatNumber } from '@/lib/format/number';
import { minToHHMM } from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';
import { gridLabelStep, gridLabelTop, gridLineY } from '@/lib/work/courts/geometry';
import {
  AREA_PAD,
  gridLayout,
  HEAD_GAP,
  HEAD_ROW_H,
  HOURS_PAD,
  TIME_COLUMN_W,
  type GridColumn,
  type GridDay,
} from '@/lib/work/courts/grid';
import { LIGHT_ROW_H } from '@/lib/work/courts/lights';
import type { PickedSlots } from '@/lib/work/courts/selection';
import type { SpaceSlot } from '@/lib/work/courts/types';
import type { SpaceLights } from '@/lib/work/courts/useSpaceLights';

import { GridCourt } from './GridCourt';
import { SpaceLightCell } from './SpaceLightCell';

/**
 * Serves as both the line height of an hour label and the height given to `gridLabelTop`. The two
 * must agree for the label to sit right against its line.
 */
const LABEL_H = 14;

interface CourtGridProps {
  day: GridDay;
  isToday: boolean;
  box: { width: number; height: number };
  /** How far the grid is scrolled. The screen holds it, since the grid is removed while another day loads. */
  offsetRef: RefObject<{ x: number; y: number }>;
  lights: SpaceLights;
  picked: PickedSlots;
  onTap: (block: SpaceSlot) => void;
}

export function CourtGrid({ day, isToday, box, offsetRef, lights, picked, onTap }: CourtGridProps) {
  const slide = useSlide(() => offsetRef.current.x);
  const sideways = useRef<ScrollViewInstance>(null);
  const upAndDown = useRef<ScrollViewInstance>(null);
  // Holds the content size the grid was last placed for. It is a ref because changing it must not
  // cause another render.
  const placedFor = useRef('');

  // Keeps room for the lights while they load, so that the hours below do not move.
  const hasLights = lights.loading || day.columns.some(({ space }) => lights.bySpace.has(space.id));
  // The light row counts for all courts or for none: one court with a light is enough to make the
  // whole head taller.
  const headHeight = HEAD_ROW_H + (hasLights ? LIGHT_ROW_H : 0);
  const { geometry, fits, columnWidth } = gridLayout(day, box, headHeight);
  // Both ends are included: from hour 8 to hour 22 gives 15 entries. Each gets a line, but labels
  // are thinned by `gridLabelStep`; with a step of 2 they would stand at 8, 10, 12 and so on.
  const hours = Array.from({ length: day.lastHour - day.firstHour + 1 }, (_, index) => day.firstHour + index);
  const court = (column: GridColumn) => (
    <GridCourt
      key={column.space.id}
      column={column}
      width={columnWidth}
      geometry={geometry}
      picked={picked}
      onTap={onTap}
    />
  );
  // Number of columns drawn directly; the rest go through `BelowFold`. A box 375 wide with columns
  // of 80 gives 4.69, rounded up to 5, so a column that is partly visible counts too.
  const inSight = Math.ceil(box.width / columnWidth);
  // The last line's position plus padding, so the closing hour is not cut off. The hours column
  // and the sliding body share this height and scroll as one.
  const height = gridLineY(day.lastHour * 60, geometry) + HOURS_PAD;

  // Runs whenever the content size changes, since a scroll position can only be applied once there
  // is content to scroll.
  function place(contentWidth: number, contentHeight: number) {
    // A browser reports no size while another screen covers this one, and the old size on the return.
    const size = `${contentWidth} ${contentHeight}`;
    // Skips a zero height and a size already handled, so the user's own scrolling is not undone by
    // a repeated report. A truly new size places the grid again.
    if (contentHeight === 0 || placedFor.current === size) return;
    placedFor.current = size;
    // Leaves half an hour visible above the current hour. With a first hour of 8, a time in hour
    // 14 and 40 points per hour, this is 5.5 × 40 = 220. Minutes are ignored, and before opening
    // the result is held at 0.
    const currentHour = Math.max(0, (serverDate().getHours() - day.firstHour - 0.5) * geometry.hourHeight);
    const { x, y } = offsetRef.current;
    // A grid that fits stays at the top, today goes to the current hour, and any other day returns
    // to the stored offset. The sideways offset is restored in all three cases.
    upAndDown.current?.scrollTo({ y: fits ? 0 : isToday ? currentHour : y, animated: false });
    sideways.current?.scrollTo({ x, animated: false });
  }

  return (
    <View style={styles.area}>
      <View style={[styles.head, { height: headHeight }]}>
        <Text style={styles.corner}>时间</Text>
        <SlidingHead slide={slide} style={styles.courts}>
          {day.columns.map(({ space, freeCount }) => {
            // Undefined for a court without a light; its cell is then left out while the head
            // keeps its common height.
            const light = lights.bySpace.get(space.id);
            return (
              <View key={space.id} role="group" aria-label={space.name} style={{ width: columnWidth }}>
                <View style={styles.court}>
                  <Text numberOfLines={1} allowFontScaling={false} style={styles.name}>
                    {space.name}
                  </Text>
                  <Text allowFontScaling={false} style={[styles.free, freeCount === 0 && styles.full]}>
                    {freeCount > 0 ? `可预定 ${formatNumber(freeCount)}` : '已满'}
                  </Text>
                </View>
                {light && (
                  <SpaceLightCell light={light} canControl={lights.canControl} onChanged={lights.reload} />
                )}
              </View>
            );
          })}
        </SlidingHead>
      </View>
      <ScrollView
        ref={upAndDown}
        scrollEnabled={!fits}
        scrollEventThrottle={16}
        onScroll={(event) => {
          // Changes the caller's ref in place, so scrolling causes no render here. The same holds
          // for the sideways offset below.
          offsetRef.current.y = event.nativeEvent.contentOffset.y;
        }}
        onContentSizeChange={place}
        contentContainerStyle={styles.body}
      >
        <View style={[styles.times, { height }]}>
          {hours
            .filter((_, index) => index % gridLabelStep(geometry.hourHeight) === 0)
            .map((hour) => (
              <Text
                key={hour}
                allowFontScaling={false}
                style={[styles.time, { top: gridLabelTop(hour, geometry, LABEL_H) }]}
              >
                {minToHHMM(hour * 60)}
              </Text>
            ))}
        </View>
        <SlidingBody
          ref={sideways}
          slide={slide}
          nestedScrollEnabled
          onSlide={(x) => {
            offsetRef.current.x = x;
          }}
          style={styles.courts}
          contentContainerStyle={{ height, minWidth: columnWidth * day.columns.length }}
        >
          {hours.map((hour) => (
            <View key={`line-${hour}`} style={[styles.hourLine, { top: gridLineY(hour * 60, geometry) }]} />
          ))}
          {day.columns.slice(0, inSight).map(court)}
          <BelowFold>{day.columns.slice(inSight).map(court)}</BelowFold>
        </SlidingBody>
      </ScrollView>
    </View>
  );
}

/**
 * The fixed row heights and paddings come from the constants in the grid module, which
 * `gridLayout` is imported from too. Changing one only here would put the drawing out of step with
 * those constants.
 */
const styles = StyleSheet.create({
  area: { flex: 1, gap: HEAD_GAP, paddingHorizontal: AREA_PAD.x, paddingVertical: AREA_PAD.y },
  head: { flexDirection: 'row' },
  corner: { ...textStyles.microFaint, width: TIME_COLUMN_W, lineHeight: HEAD_ROW_H, textAlign: 'center' },
  court: { height: HEAD_ROW_H, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 4 },
  name: { ...textStyles.labelBold, lineHeight: 16 },
  free: { ...textStyles.micro, lineHeight: 14, color: colors.teal },
  full: { color: colors.inkTertiary },
  body: { flexDirection: 'row' },
  times: { width: TIME_COLUMN_W },
  time: {
    ...textStyles.microMuted,
    position: 'absolute',
    left: 0,
    right: 0,
    lineHeight: LABEL_H,
    textAlign: 'center',
    fontVariant: ['tabular-nums'],
  },
  courts: { flex: 1 },
  hourLine: {
    position: 'absolute',
    left: 0,
    right: 0,
    height: StyleSheet.hairlineWidth,
    backgroundColor: colors.borderStrong,
  },
});
