import { Pressable, StyleSheet, Text } from 'react-native';

import { ChipRow, colors, radius, spacing, textStyles } from '@/components/ui';
import type { BookingDay } from '@/lib/booking/days';

interface Props {
  days: readonly BookingDay[];
  value: string;
  onChange: (date: string) => void;
}

export function BookingDayStrip({ days, value, onChange }: Props) {
  return (
    <ChipRow inset={spacing.md} role="tablist" aria-label="日期" contentContainerStyle={styles.strip}>
      {days.map(({ date, label, wd }) => {
        const shown = date === value;
        return (
          <Pressable
            key={date}
            role="tab"
            aria-label={`${label} ${wd}`}
            aria-selected={shown}
            onPress={() => onChange(date)}
            style={[styles.chip, shown && styles.chipShown]}
          >
            <Text style={[styles.label, shown && styles.inkShown]}>{label}</Text>
            <Text style={[styles.weekday, shown && styles.inkShown]}>{wd}</Text>
          </Pressable>
        );
      })}
    </ChipRow>
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 1, gap: 5, paddingVertical: spacing.sm },
  chip: {
    flexGrow: 1,
    minWidth: 46,
    alignItems: 'center',
    paddingVertical: 7,
    borderRadius: radius.md,
    backgroundColor: colors.surfaceAlt,
  },
  chipShown: { backgroundColor: colors.primary },
  label: { ...textStyles.labelBold, lineHeight: 19 },
  weekday: { ...textStyles.microMuted, lineHeight: 16 },
  inkShown: { color: colors.white },
});
