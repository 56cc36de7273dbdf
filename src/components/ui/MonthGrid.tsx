import { Pressable, StyleSheet, Text, View } from 'react-native';

import { addMonths, monthCells, weekdayHeads, type FirstWeekday, type Month } from '@/lib/format/calendar';
import { colors, font, radius } from '@/lib/theme/tokens';

import { IconButton } from './IconButton';

/** Days are "YYYY-MM-DD". */
export interface MonthGridProps {
  month: Month;
  /** Given, the grid has the month's name and arrows above it. */
  onMonthChange?: (month: Month) => void;
  firstWeekday?: FirstWeekday;
  /** The chosen day, or the first day of a range. */
  selected?: string;
  rangeEnd?: string;
  today?: string;
  isDisabled?: (day: string) => boolean;
  onPick: (day: string) => void;
}

const FIRST_YEAR = 1900;
const LAST_YEAR = 2100;

export function MonthGrid({
  month,
  onMonthChange,
  firstWeekday = 0,
  selected,
  rangeEnd,
  today,
  isDisabled,
  onPick,
}: MonthGridProps) {
  const cells = monthCells(month, firstWeekday);
  const weeks = [0, 7, 14, 21, 28, 35].map((start) => cells.slice(start, start + 7));
  const previous = addMonths(month, -1);
  const next = addMonths(month, 1);

  return (
    <View>
      {onMonthChange && (
        <View style={styles.row}>
          <IconButton
            icon="chevron-back"
            label="上个月"
            size={18}
            disabled={previous.year < FIRST_YEAR}
            onPress={() => onMonthChange(previous)}
          />
          <Text style={styles.month}>{`${month.year}年${month.month}月`}</Text>
          <IconButton
            icon="chevron-forward"
            label="下个月"
            size={18}
            disabled={next.year > LAST_YEAR}
            onPress={() => onMonthChange(next)}
          />
        </View>
      )}
      <View style={styles.row}>
        {weekdayHeads(firstWeekday).map((head) => (
          <Text key={head} style={styles.head}>
            {head}
          </Text>
        ))}
      </View>
      {weeks.map((week, index) => (
        <View key={index} style={styles.row}>
          {week.map(({ day, dayOfMonth, inMonth }) => {
            if (!inMonth) return <View key={day} style={styles.cell} />;
            const chosen = day === selected || day === rangeEnd;
            const inRange =
              !!selected && !!rangeEnd && selected < rangeEnd && selected <= day && day <= rangeEnd;
            const disabled = isDisabled?.(day);
            return (
              <Pressable
                key={day}
                role="button"
                aria-label={day}
                aria-selected={chosen}
                disabled={disabled}
                onPress={() => onPick(day)}
                style={styles.cell}
              >
                {inRange && (
                  <View
                    style={[
                      styles.band,
                      day === selected && styles.bandStart,
                      day === rangeEnd && styles.bandEnd,
                    ]}
                  />
                )}
                <View style={[styles.circle, chosen && styles.circleChosen]}>
                  <Text
                    style={[
                      styles.day,
                      day === today && styles.today,
                      disabled && styles.disabled,
                      chosen && styles.chosen,
                    ]}
                  >
                    {dayOfMonth}
                  </Text>
                </View>
              </Pressable>
            );
          })}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  month: {
    flex: 1,
    fontSize: font.size.base,
    fontWeight: font.weight.bold,
    color: colors.ink,
    textAlign: 'center',
  },
  head: { flex: 1, fontSize: font.size.sm, lineHeight: 30, color: colors.inkTertiary, textAlign: 'center' },
  cell: { flex: 1, height: 40, alignItems: 'center', justifyContent: 'center' },
  band: { position: 'absolute', top: 3, bottom: 3, left: 0, right: 0, backgroundColor: colors.primarySoft },
  bandStart: { left: '50%' },
  bandEnd: { right: '50%' },
  circle: {
    width: 34,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.pill,
  },
  circleChosen: { backgroundColor: colors.primary },
  day: { fontSize: font.size.base, color: colors.ink },
  today: { fontWeight: font.weight.bold, color: colors.primary },
  disabled: { color: colors.inkDisabled },
  chosen: { fontWeight: font.weight.bold, color: colors.white },
});
