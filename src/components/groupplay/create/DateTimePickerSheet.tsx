/*
 * Lets the user pick a day, a clock time or both in a sheet, and hands the choice back as one
 * string in the shape the mode asks for. What is shown selected is worked out on each render: a
 * tap in this opening comes first, then the given value, then a default. Nothing reaches the owner
 * until the confirm button is pressed.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { AIDateStrip } from '@/components/match/formFields';
import { Button, colors, radius, Sheet, spacing, textStyles } from '@/components/ui';
import { hhmmToMin, minToHHMM } from '@/lib/format/time';
import { useToday } from '@/lib/load/useNow';
import { getDateStripOptions } from '@/lib/match/dates';

/**
 * Preselected when the value holds no time on offer, provided that this one is on offer itself.
 */
const USUAL_TIME = '18:00';

interface DateTimePickerSheetProps {
  visible: boolean;
  /** "YYYY-MM-DD", "HH:MM" or both with a blank between, by the mode. May be empty. */
  value: string;
  title: string;
  mode?: 'date' | 'time' | 'datetime';
  days?: number;
  minTime?: string;
  maxTime?: string;
  minuteStep?: number;
  onClose: () => void;
  onConfirm: (value: string) => void;
}

/**
 * Both ends are included if the step fits: 06:00 to 23:30 by 30 is (1410 - 360) / 30 + 1 = 36
 * times. Otherwise the list stops short of the end, as 06:00 to 07:00 by 25 gives 06:00, 06:25 and
 * 06:50. The step must be above zero.
 */
function clocksBetween(first: string, last: string, step: number): string[] {
  const from = hhmmToMin(first) ?? 0;
  const to = hhmmToMin(last) ?? 0;
  return Array.from({ length: Math.floor((to - from) / step) + 1 }, (_, index) =>
    minToHHMM(from + index * step),
  );
}

export function DateTimePickerSheet({
  visible,
  value,
  title,
  mode = 'datetime',
  days = 14,
  minTime = '06:00',
  maxTime = '23:30',
  minuteStep = 30,
  onClose,
  onConfirm,
}: DateTimePickerSheetProps) {
  const dayOptions = getDateStripOptions(useToday(), days);
  const times = clocksBetween(minTime, maxTime, minuteStep);

  // The tapped day and time replace the value's, and are forgotten at the next opening.
  const [tapped, setTapped] = useState<{ visible: boolean; day?: string; time?: string }>({ visible });
  // Setting state during render makes React render again before anything is shown. Both branches
  // store the new `visible`, which ends the repetition. Closing keeps the taps, so the selection
  // does not jump back while the sheet goes away.
  if (tapped.visible !== visible) setTapped(visible ? { visible } : { ...tapped, visible });
  // "18:30" splits into one part, which is no day on offer, so the day falls back to the first
  // option. An empty value ends in both defaults. A time off the grid, such as 18:15, gives way to
  // 18:00.
  const given = value.split(' ');
  const day =
    tapped.day ?? (dayOptions.find((option) => option.value === given[0]) ?? dayOptions[0])?.value ?? '';
  const time =
    tapped.time ?? [given.at(-1) ?? '', USUAL_TIME].find((clock) => times.includes(clock)) ?? minTime;

  function confirm() {
    // All three shapes are built and the mode picks one. The owner gets the value before it is
    // told to close.
    onConfirm({ date: day, time, datetime: `${day} ${time}` }[mode]);
    onClose();
  }

  return (
    <Sheet
      visible={visible}
      title={title}
      maxHeightRatio={0.82}
      onClose={onClose}
      header={
        <View style={styles.sections}>
          {mode !== 'time' && (
            <AIDateStrip
              label="日期"
              value={day}
              options={dayOptions}
              onChange={(next) => setTapped({ ...tapped, day: next })}
            />
          )}
          {mode !== 'date' && <Text style={textStyles.label}>时间</Text>}
        </View>
      }
      footer={<Button fullWidth title="确定" onPress={confirm} />}
    >
      {mode !== 'date' && (
        <View role="radiogroup" aria-label="时间" style={styles.grid}>
          {times.map((clock) => (
            <Pressable
              key={clock}
              role="radio"
              aria-checked={clock === time}
              onPress={() => setTapped({ ...tapped, time: clock })}
              style={styles.cell}
            >
              <Text style={[styles.clock, clock === time && styles.chosen]}>{clock}</Text>
            </Pressable>
          ))}
        </View>
      )}
    </Sheet>
  );
}

/**
 * The grid's negative margin cancels the outer cells' padding, so the times line up with the
 * sheet's edges. At 25% a cell, 36 times fill nine rows.
 */
const styles = StyleSheet.create({
  sections: { gap: spacing.lg },
  grid: { flexDirection: 'row', flexWrap: 'wrap', margin: -spacing.xs },
  cell: { width: '25%', padding: spacing.xs },
  clock: {
    ...textStyles.body,
    borderRadius: radius.sm,
    backgroundColor: colors.surfaceAlt,
    lineHeight: 36,
    textAlign: 'center',
    fontVariant: ['tabular-nums'],
  },
  chosen: { backgroundColor: colors.primary, color: colors.white },
});
