/*
 * Copies one teaching plan to a set of dates ticked by the user, in a single request. Ticked days
 * are held in picked as date strings, and dates is derived from it on each render. The footer, the
 * summary line, the request and the success alert read dates, so they agree on what is sent, while
 * the grid and the chip read picked. The outer component mounts the inner one only while it has a
 * plan, so the ticks are gone once it closes.
 */
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';

import { Button, Chip, colors, radius, Sheet, showAlert, spacing, textStyles } from '@/components/ui';
import { dayStrip, FilterRow, useToday, ymd } from '@/components/work/kit';
import { toggleValue } from '@/lib/format/toggleValue';
import { useAction } from '@/lib/load/useAction';
import * as scheduleCreateApi from '@/lib/work/facades/scheduleCreateApi';
import { plansChanged } from '@/lib/work/plans/api';
import { sameDayNextWeek } from '@/lib/work/plans/rules';
import type { TeachingPlan } from '@/lib/work/plans/types';

const DAYS = 60;

interface CopyScheduleSheetProps {
  /** Null closes it. */
  schedule: TeachingPlan | null;
  onClose: () => void;
}

/**
 * Cuts off the year and its hyphen, so 2030-03-08 becomes 03-08. For display and labels only:
 * state and request keep the full date.
 */
const monthAndDay = (date: string) => date.slice(5);

export function CopyScheduleSheet({ schedule, ...props }: CopyScheduleSheetProps) {
  // The key remounts the sheet if a different plan arrives without a close in between. Without it,
  // days ticked for the first plan would still be ticked for the second.
  return schedule && <OpenSheet key={schedule.id} schedule={schedule} {...props} />;
}

function OpenSheet({ schedule, onClose }: CopyScheduleSheetProps & { schedule: TeachingPlan }) {
  const today = useToday();
  const days = dayStrip(today, today, DAYS);
  const [picked, setPicked] = useState<string[]>([]);
  const action = useAction();
  // Year-first, zero-padded dates sort as text in calendar order, so neither the comparison nor
  // the sort has to parse them. Days before today are not sent. The filter makes a new array,
  // which matters because sort works in place and would otherwise reorder the state.
  const dates = picked.filter((day) => day >= ymd(today)).sort();
  // Counted from the plan's own date, not from today. The chip only adds this day: the Set keeps a
  // second tap from entering it twice, and unticking is done in the grid.
  const nextWeek = sameDayNextWeek(schedule.date);

  const copy = () =>
    action.run({
      request: () => scheduleCreateApi.copySchedule(schedule.id, dates),
      announces: plansChanged,
      // Reports the same dates array that the request was given, since both functions come from
      // one call of copy.
      onMade: () => void showAlert('已复制', `已复制到 ${dates.length} 个日期`),
      onDone: onClose,
      onError: '复制失败',
    });

  return (
    <Sheet
      visible
      title={`复制教学计划 · ${schedule.name}`}
      maxHeightRatio={0.85}
      onClose={onClose}
      footer={
        <Button
          fullWidth
          title={dates.length > 0 ? `复制到 ${dates.length} 个日期` : '请选择日期'}
          disabled={dates.length === 0}
          loading={action.busy}
          onPress={copy}
        />
      }
    >
      <View style={styles.body}>
        <Text style={styles.tip}>
          {`可选择多个日期，复制时会携带教练、场地、价格等设置（原日期 ${schedule.date}）。`}
        </Text>
        <FilterRow>
          <Chip
            label="下周同日"
            tone="soft"
            selected={picked.includes(nextWeek)}
            onPress={() => setPicked([...new Set([...picked, nextWeek])])}
          />
        </FilterRow>
        <ScrollView nestedScrollEnabled style={styles.scroller} contentContainerStyle={styles.grid}>
          {days.map(({ date, weekday }) => {
            const chosen = picked.includes(date);
            // The plan's own day is dimmed and cannot be ticked, as the plan is already there.
            const isSource = date === schedule.date;
            return (
              <Pressable
                key={date}
                role="checkbox"
                aria-label={`${weekday} ${monthAndDay(date)}`}
                aria-checked={chosen}
                disabled={isSource}
                onPress={() => setPicked(toggleValue(picked, date))}
                style={styles.slot}
              >
                <View style={[styles.cell, chosen && styles.chosen, isSource && styles.dimmed]}>
                  <Text style={[textStyles.microFaint, chosen && styles.onChosen]}>{weekday}</Text>
                  <Text style={[textStyles.tag, chosen && styles.onChosen]}>{monthAndDay(date)}</Text>
                </View>
              </Pressable>
            );
          })}
        </ScrollView>
        {dates.length > 0 && <Text style={styles.tip}>{`已选：${dates.map(monthAndDay).join('、')}`}</Text>}
      </View>
    </Sheet>
  );
}

/**
 * Seven slots of 14.28% come to 99.96%, so a full week fits in one row; rounding up to 14.29%
 * would pass 100% and push the seventh day down.
 */
const styles = StyleSheet.create({
  body: { gap: spacing.md },
  tip: { ...textStyles.detailMuted, lineHeight: 20 },
  scroller: { maxHeight: 300 },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  slot: { width: '14.28%', padding: 2 },
  cell: {
    alignItems: 'center',
    gap: 2,
    paddingVertical: 7,
    borderRadius: radius.sm,
    backgroundColor: colors.surfaceAlt,
  },
  chosen: { backgroundColor: colors.primary },
  onChosen: { color: colors.white },
  dimmed: { opacity: 0.35 },
});
