/*
 * Draws a scrolling row of days, each with its weekday and label, and reports the day pressed. The
 * selection is the caller's `value`, compared as text with the date of each cell, so both need the
 * same format. A chosen day outside the strip lights nothing.
 */
import { Pressable, StyleSheet, Text } from 'react-native';

import {
  ChipRow,
  colors,
  pressedState,
  radius,
  spacing,
  textStyles,
  useChosenInSight,
} from '@/components/ui';
import { dayStrip } from '@/lib/work/kit/dates';
import { useToday } from '@/lib/load/useNow';

interface DayStripProps {
  /** "YYYY-MM-DD"; empty selects no cell. */
  value: string;
  onChange: (day: string) => void;
  days?: number;
  /**
   * Where the strip starts; today if left out. Today is handed to `dayStrip` separately, so moving
   * the start does not change which day counts as today.
   */
  from?: Date;
}

export function DayStrip({ value, onChange, days, from }: DayStripProps) {
  const today = useToday();
  // The hook gets the chosen day, and `place` ties each cell's layout to its date. Both must use
  // the same date text for the chosen cell to be found.
  const { row, place } = useChosenInSight(value);
  return (
    <ChipRow ref={row} contentContainerStyle={styles.cells}>
      {dayStrip(from ?? today, today, days).map(({ date, label, weekday }) => (
        <Pressable
          key={date}
          role="button"
          aria-label={`${weekday} ${label}`}
          {...pressedState(date === value)}
          onLayout={place(date)}
          onPress={() => onChange(date)}
          style={[styles.cell, date === value && styles.chosenCell]}
        >
          <Text style={[styles.weekday, date === value && styles.chosenText]}>{weekday}</Text>
          <Text style={[styles.label, date === value && styles.chosenText]}>{label}</Text>
        </Pressable>
      ))}
    </ChipRow>
  );
}

/**
 * The chosen styles come second in each list and replace colours only, so a cell keeps its size
 * when it is selected.
 */
const styles = StyleSheet.create({
  cells: { gap: 6 },
  cell: {
    minWidth: 52,
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: spacing.sm,
    paddingVertical: 6,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
    backgroundColor: colors.surface,
  },
  chosenCell: { borderColor: colors.primary, backgroundColor: colors.primary },
  weekday: { ...textStyles.microFaint, lineHeight: 15 },
  label: { ...textStyles.label, lineHeight: 18 },
  chosenText: { color: colors.white },
});
