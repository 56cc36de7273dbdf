/*
 * Draws a month as rows of seven days, each with its count of tournaments, and reports presses
 * without keeping state of its own. The caller owns the month and the selected day: the arrows and
 * the title ask for another month through onMonthChange, a day cell reports its date through
 * onPick, and the calendar changes when new props come back. Days and counts are matched by their
 * date strings.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Card, colors, font, IconButton, pressedState, radius, spacing, textStyles } from '@/components/ui';
import { addMonths, monthOf, monthWeeks, weekdayHeads, type Month } from '@/lib/format/calendar';
import { pad2 } from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';
import type { TournamentCalendarDay } from '@/lib/tournament/types';

interface CountCalendarProps {
  month: Month;
  /**
   * Days may be left out, and count as 0. The date of an entry must be written just like the day
   * strings from monthWeeks, as the two are compared with ===.
   */
  days: readonly TournamentCalendarDay[];
  selected: string;
  onMonthChange: (month: Month) => void;
  onPick: (day: string) => void;
}

/** A month with the number of tournaments under each day. Its title leads back to the present month. */
export function CountCalendar({ month, days, selected, onMonthChange, onPick }: CountCalendarProps) {
  // Drops weeks that lie wholly outside the month, so the number of rows can differ between
  // months. The 0 must match the one given to weekdayHeads below, or the heads would stand over
  // the wrong columns.
  const weeks = monthWeeks(month, 0).filter((week) => week.some(({ inMonth }) => inMonth));

  return (
    <Card style={styles.card}>
      <View style={styles.row}>
        <IconButton
          icon="chevron-back"
          label="上个月"
          size={18}
          onPress={() => onMonthChange(addMonths(month, -1))}
        />
        <Pressable role="button" onPress={() => onMonthChange(monthOf(serverDate()))} style={styles.title}>
          <Text style={textStyles.heading}>{`${month.year} 年 ${pad2(month.month)} 月`}</Text>
        </Pressable>
        <IconButton
          icon="chevron-forward"
          label="下个月"
          size={18}
          onPress={() => onMonthChange(addMonths(month, 1))}
        />
      </View>
      <View style={styles.row}>
        {weekdayHeads(0).map((head) => (
          <Text key={head} style={styles.head}>
            {head}
          </Text>
        ))}
      </View>
      {weeks.map((week, index) => (
        <View key={index} style={styles.row}>
          {week.map(({ day, dayOfMonth, inMonth }) => {
            // A day of a neighbouring month keeps an empty cell, so that the 1st still falls under
            // its own weekday.
            if (!inMonth) return <View key={day} style={styles.cell} />;
            // Without an entry for the day this is 0, which greys the day number and leaves the
            // count blank, though the day can still be picked.
            const count = days.find(({ date }) => date === day)?.count ?? 0;
            const chosen = day === selected;
            return (
              <Pressable
                key={day}
                role="button"
                aria-label={`${day}，${count} 场赛事`}
                {...pressedState(chosen)}
                onPress={() => onPick(day)}
                style={[styles.cell, chosen && styles.chosen]}
              >
                <Text style={[textStyles.body, chosen && styles.chosenText, count === 0 && styles.idle]}>
                  {dayOfMonth}
                </Text>
                <Text style={[styles.count, chosen && styles.chosenText]}>{count > 0 && count}</Text>
              </Pressable>
            );
          })}
        </View>
      ))}
    </Card>
  );
}

/**
 * The count has a fixed height, so a day without tournaments keeps the space below its number and
 * the numbers of a row stay level.
 */
const styles = StyleSheet.create({
  card: { padding: spacing.sm },
  row: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, alignItems: 'center' },
  head: { ...textStyles.captionFaint, flex: 1, lineHeight: 30, textAlign: 'center' },
  cell: { flex: 1, aspectRatio: 1, alignItems: 'center', justifyContent: 'center', borderRadius: radius.md },
  chosen: { backgroundColor: colors.primary },
  chosenText: { color: colors.white },
  idle: { color: colors.inkDisabled },
  count: {
    ...textStyles.tag,
    height: 14,
    lineHeight: 14,
    fontWeight: font.weight.bold,
    color: colors.primary,
  },
});
