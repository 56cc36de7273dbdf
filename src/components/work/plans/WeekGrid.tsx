/*
 * Draws a week of teaching plans as hours against days, scrolling both ways while the day names
 * stay on top and the hours at the left. `calendarBounds` fixes the first row, from which the
 * axis, the blocks and the opening position are all counted. `layoutDay` gives each plan its rows
 * and its lane, and a day with many plans side by side grows wider in head and body alike. Head
 * and body share one `slide`, which keeps them in step. Each change in the size of the content
 * calls `showToday`, until it has run once with plans present.
 */
import { useRef } from 'react';
import { Pressable, StyleSheet, Text, View, type ScrollViewInstance } from 'react-native';

import {
  colors,
  font,
  radius,
  RefreshArea,
  SlidingBody,
  SlidingHead,
  spacing,
  textStyles,
  useSlide,
} from '@/components/ui';
import { nowMinutes } from '@/lib/booking/days';
import { sumOf } from '@/lib/format/number';
import { timeSpanText } from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';
import {
  CALENDAR_STATUS_COLOR,
  CALENDAR_STEP,
  calendarBounds,
  groupByDay,
  layoutDay,
  timeAxis,
  weekDays,
  type PlanBlock,
} from '@/lib/work/plans/calendar';
import { minToHm } from '@/lib/work/plans/labels';
import type { TeachingPlan } from '@/lib/work/plans/types';

/**
 * Height of one step of the axis. Labels, background cells, blocks and the opening position are
 * all multiples of it, which is what keeps them in line.
 */
const CALENDAR_ROW_H = 34;
const CALENDAR_AXIS_W = 50;
const DAY_W = 108;
/**
 * Drawn as the right border of a column, and therefore taken off the width that the blocks of a
 * day share.
 */
const DAY_GAP = 2;
/** Of a plan beside others at the same time: its hours can still be read. */
const LANE_W = DAY_W / 2;

/** The hours have a fixed height and the days a fixed width: larger letters would be cut. */
const IN_GRID = { maxFontSizeMultiplier: 1.3 };

/**
 * The width of a week in which no day has grown: 50 + 7 × 108 = 806. The grid itself may get wider
 * than this.
 */
export const WEEK_GRID_WIDTH = CALENDAR_AXIS_W + 7 * DAY_W;

interface WeekGridProps {
  monday: string;
  today: string;
  plans: readonly TeachingPlan[];
  refreshing: boolean;
  onRefresh: () => unknown;
  onPick: (plan: TeachingPlan) => void;
}

export function WeekGrid({ monday, today, plans, refreshing, onRefresh, onPick }: WeekGridProps) {
  const slide = useSlide();
  const body = useRef<ScrollViewInstance>(null);
  const upAndDown = useRef<ScrollViewInstance>(null);
  // A ref, since a change to it must not cause another render.
  const hasOpened = useRef(false);
  // Follows from the plans, so the first row may shift when they arrive; the opening position has
  // to be worked out again then.
  const bounds = calendarBounds(plans);
  const axis = timeAxis(bounds);
  const byDay = groupByDay(plans, monday);
  const days = weekDays(monday).map((day) => {
    const blocks = layoutDay(byDay[day.date] ?? [], bounds);
    // Each lane needs at least 54: three lanes make a day 162 wide, while one or two leave it at
    // 108. A day without plans gets 108 as well, as that is then the only number compared.
    return { ...day, blocks, width: Math.max(DAY_W, ...blocks.map(({ lanes }) => lanes * LANE_W)) };
  });
  const widthOf = (some: typeof days) => sumOf(some, ({ width }) => width);

  // A phone shows three days and half of their hours: the grid opens with today in the middle, an hour before now.
  function showToday() {
    // Later changes in size, such as a day growing after a refresh, must not pull the reader back
    // to today.
    if (hasOpened.current) return;
    // Days grow with their plans, which come later.
    hasOpened.current = plans.length > 0;
    // -1 in a week without today. The grid then starts at its first day and its height is left
    // alone.
    const column = days.findIndex(({ date }) => date === today);
    // Scrolls past all days but the one before today. On a Thursday, column 3, it skips two days,
    // which is 216 if neither has grown. On a Monday the -1 is raised to 0 and nothing is skipped.
    body.current?.scrollTo({ x: widthOf(days.slice(0, Math.max(0, column - 1))), animated: false });
    // Steps between the first row and an hour ago, by the server's clock. With a grid from 8:00
    // (480) at 10:30 (630), that is 90 minutes divided by the step. Early in the day it turns
    // negative, which the next line raises to 0.
    const rows = (nowMinutes(serverDate()) - 60 - bounds.startMin) / CALENDAR_STEP;
    if (column >= 0) upAndDown.current?.scrollTo({ y: Math.max(0, rows) * CALENDAR_ROW_H, animated: false });
  }

  return (
    <View style={[styles.grid, { maxWidth: CALENDAR_AXIS_W + widthOf(days) }]}>
      <View style={styles.head}>
        <View style={styles.corner}>
          <Text {...IN_GRID} style={textStyles.microFaint}>
            时间段
          </Text>
        </View>
        <SlidingHead slide={slide} style={styles.days}>
          {days.map(({ date, week, label, width }) => (
            <View key={date} style={[styles.day, { width }, date === today && styles.today]}>
              <Text {...IN_GRID} style={[textStyles.caption, date === today && styles.todayText]}>
                {week}
              </Text>
              <Text {...IN_GRID} style={[textStyles.microMuted, date === today && styles.todayText]}>
                {label}
              </Text>
            </View>
          ))}
        </SlidingHead>
      </View>
      <RefreshArea
        ref={upAndDown}
        refreshing={refreshing}
        onRefresh={onRefresh}
        contentContainerStyle={styles.body}
      >
        <View style={styles.axis}>
          {axis.map(({ min, label }) => (
            <Text key={min} {...IN_GRID} style={styles.hour}>
              {label}
            </Text>
          ))}
        </View>
        <SlidingBody ref={body} slide={slide} onContentSizeChange={showToday} style={styles.days}>
          {days.map(({ date, blocks, width }) => (
            <View key={date} role="group" aria-label={date} style={[styles.column, { width }]}>
              {axis.map(({ min, label }) => (
                <View key={min} style={label ? styles.whole : styles.half} />
              ))}
              {blocks.map((block) => (
                <Block key={block.lesson.id} {...block} dayWidth={width} onPick={onPick} />
              ))}
            </View>
          ))}
        </SlidingBody>
      </RefreshArea>
    </View>
  );
}

interface BlockProps extends PlanBlock {
  dayWidth: number;
  onPick: (plan: TeachingPlan) => void;
}

/**
 * `top` and `height` come in rows and `lane` counts from 0; here they become points within the
 * day's column.
 */
function Block({ lesson, top, height, lane, lanes, dayWidth, onPick }: BlockProps) {
  const { name, startMin, endMin, status, coachName, spaceName } = lesson;
  // Lanes fill the whole day, however wide it is: a plan alone in a day of 108 gets 106, and three
  // side by side in 162 get about 53 each.
  const laneWidth = (dayWidth - DAY_GAP) / lanes;
  // One point is taken off height and width so that neighbours do not touch: a plan at row 4 that
  // is 2 rows long starts at 136 and is 67 high. A status without a colour gets the primary one.
  const place = {
    top: top * CALENDAR_ROW_H,
    height: height * CALENDAR_ROW_H - 1,
    left: lane * laneWidth,
    width: laneWidth - 1,
    backgroundColor: CALENDAR_STATUS_COLOR[status] ?? colors.primary,
  };
  const times = timeSpanText(startMin, endMin);
  // Gives false, which React leaves out, for a line that has no room or no words. The `!!`
  // matters: an empty string would otherwise be returned itself, and React Native wants strings
  // inside a Text.
  const line = (shown: boolean, words: string, lines = 1) =>
    shown &&
    !!words && (
      <Text {...IN_GRID} numberOfLines={lines} style={styles.blockText}>
        {words}
      </Text>
    );

  // The number of rows decides what is written: one row holds the name, two add the times, three
  // the coach and a second line for the name, four the place. In a shared day the times break
  // after the hyphen, as a lane may be too narrow for both.
  return (
    <Pressable
      role="button"
      aria-label={`${name} ${minToHm(startMin)}到${minToHm(endMin)}`}
      onPress={() => onPick(lesson)}
      style={[styles.block, place]}
    >
      <Text {...IN_GRID} numberOfLines={height >= 3 ? 2 : 1} style={styles.blockName}>
        {name}
      </Text>
      {line(height >= 2, lanes > 1 ? times.replace('-', '-\n') : times, 2)}
      {line(height >= 3, coachName)}
      {line(height >= 4, spaceName)}
    </Pressable>
  );
}

/**
 * `hour`, `whole` and `half` must keep the same height, or the blocks, placed absolutely by that
 * height, would drift away from their hours.
 */
const styles = StyleSheet.create({
  grid: { flex: 1, width: '100%', alignSelf: 'center' },
  head: {
    height: 44,
    flexDirection: 'row',
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
    backgroundColor: colors.surface,
  },
  corner: { width: CALENDAR_AXIS_W, alignItems: 'center', justifyContent: 'center' },
  day: { alignItems: 'center', justifyContent: 'center' },
  today: { backgroundColor: colors.primarySoft },
  todayText: { color: colors.primary, fontWeight: font.weight.bold },
  body: { flexDirection: 'row', paddingBottom: spacing.xl },
  axis: { width: CALENDAR_AXIS_W, backgroundColor: colors.surface },
  hour: { ...textStyles.microMuted, height: CALENDAR_ROW_H, paddingTop: 2, textAlign: 'center' },
  days: { flex: 1 },
  column: { borderRightWidth: DAY_GAP, borderRightColor: colors.surface },
  whole: { height: CALENDAR_ROW_H, backgroundColor: colors.surfaceAlt },
  half: { height: CALENDAR_ROW_H, backgroundColor: colors.bg },
  block: {
    position: 'absolute',
    justifyContent: 'center',
    gap: 1,
    paddingHorizontal: 2,
    borderRadius: radius.sm,
  },
  blockName: { ...textStyles.tag, color: colors.white, textAlign: 'center' },
  blockText: { ...textStyles.micro, color: colors.white, textAlign: 'center' },
});
