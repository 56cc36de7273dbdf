/*
 * Chooses one day, either by stepping with the arrows, jumping to today, or opening a month
 * calendar in a sheet. The value belongs to the parent: the arrows and the today button call
 * onChange directly, while the sheet works on a draft day and month of its own. With instant set,
 * a tap in the calendar applies the day; otherwise the tap only marks it and the footer button
 * applies it. Closing the sheet leaves the value alone.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import {
  Button,
  colors,
  Icon,
  IconButton,
  MonthGrid,
  radius,
  Sheet,
  spacing,
  TextAction,
  textStyles,
} from '@/components/ui';
import { useToday, ymd } from '@/components/work/kit';
import { monthOf, type Month } from '@/lib/format/calendar';
import { parseDay, shiftDay, weekdayText } from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';

interface SpaceDatePickerProps {
  /** "YYYY-MM-DD" */
  value: string;
  onChange: (date: string) => void;
  disabled?: boolean;
  title?: string;
  /**
   * Stands before the marked day on the sheet's button.
   */
  confirmText?: string;
  /**
   * Left undefined it takes the default text; an empty one leaves a fixed gap under the calendar
   * instead.
   */
  hint?: string;
  /** The small bar of headers and forms. */
  compact?: boolean;
  dense?: boolean;
  /** A tap on a day applies it at once. */
  instant?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * Leaves out the year when it is the current one: "YYYY-MM-DD" loses its first five characters and
 * becomes "MM-DD" plus the weekday. A value that cannot be parsed is returned as it is.
 */
function compactText(value: string, today: string): string {
  const date = parseDay(value);
  if (!date) return value;
  return `${value.slice(0, 4) === today.slice(0, 4) ? value.slice(5) : value} ${weekdayText(date)}`;
}

export function SpaceDatePicker({
  value,
  onChange,
  disabled,
  title = '选择预订日期',
  confirmText = '查看',
  hint = '可切换年份和月份，查看历史或未来日期',
  compact,
  dense,
  instant,
  style,
}: SpaceDatePickerProps) {
  const today = ymd(useToday());
  const [isOpen, setOpen] = useState(false);
  const [picked, setPicked] = useState(value);
  // An unreadable value opens the calendar on the month of the server's date.
  const [month, setMonth] = useState<Month>(() => monthOf(parseDay(value) ?? serverDate()));

  // Resets the draft each time, since the value may have moved through the arrows, or an earlier
  // visit may have been closed without applying its mark.
  function open() {
    setPicked(value);
    setMonth(monthOf(parseDay(value) ?? serverDate()));
    setOpen(true);
  }

  // Shared by the footer button and instant taps, so both close the sheet before they report the
  // day.
  function apply(day: string) {
    setOpen(false);
    onChange(day);
  }

  // The calendar is not given the disabled flag, so a picker that is disabled while its sheet is
  // open has to ignore taps here.
  function pick(day: string) {
    if (disabled) return;
    setPicked(day);
    if (instant) apply(day);
  }

  const shownDay = compact ? compactText(value, today) : value;
  // Spread into both arrows to keep them alike. The compact arrow is 24 by 32, and a hitSlop of 6
  // on each side makes its touch area 36 by 44.
  const step = {
    size: compact ? 18 : 22,
    color: colors.primary,
    hitSlop: 6,
    disabled,
    style: compact && styles.smallStep,
  };

  return (
    <View style={[styles.bar, compact && { gap: dense ? 3 : 6 }, style]}>
      <IconButton
        icon="chevron-back"
        label="前一天"
        onPress={() => onChange(shiftDay(value, -1))}
        {...step}
      />
      <Pressable
        role="button"
        aria-label={`${title}，当前${shownDay}`}
        disabled={disabled}
        onPress={open}
        style={[styles.date, compact && styles.smallDate]}
      >
        <Text
          numberOfLines={1}
          adjustsFontSizeToFit
          maxFontSizeMultiplier={1.15}
          style={[
            compact ? textStyles.label : textStyles.subtitle,
            styles.dateText,
            disabled && styles.muted,
          ]}
        >
          {shownDay}
        </Text>
        <Icon
          name="calendar-outline"
          size={compact ? 14 : 18}
          color={disabled ? colors.inkDisabled : colors.primary}
        />
      </Pressable>
      <IconButton
        icon="chevron-forward"
        label="后一天"
        onPress={() => onChange(shiftDay(value, 1))}
        {...step}
      />
      <TextAction
        label={compact ? '今天' : '回到今天'}
        accessibilityLabel="回到今天"
        disabled={disabled || value === today}
        onPress={() => onChange(today)}
      />
      <Sheet
        visible={isOpen}
        title={title}
        onClose={() => setOpen(false)}
        footer={
          <Button
            title={`${confirmText} ${picked}`}
            fullWidth
            disabled={disabled}
            onPress={() => apply(picked)}
          />
        }
      >
        <MonthGrid
          month={month}
          onMonthChange={setMonth}
          yearArrows
          selected={picked}
          today={today}
          onPick={pick}
        />
        {hint ? <Text style={styles.hint}>{hint}</Text> : <View style={styles.gap} />}
      </Sheet>
    </View>
  );
}

/**
 * The date may shrink and its text scales down to fit one line, which keeps the arrows and the
 * today button on the bar. Tabular digits stop the text from shifting as the day changes.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  smallStep: { width: 24, height: 32 },
  date: {
    flexGrow: 1,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    height: 40,
    paddingHorizontal: spacing.md,
    borderRadius: radius.md,
    backgroundColor: colors.primarySoft,
  },
  smallDate: { gap: spacing.xs, height: 32, paddingHorizontal: spacing.sm, borderRadius: radius.sm },
  dateText: { flexShrink: 1, fontVariant: ['tabular-nums'] },
  muted: { color: colors.inkDisabled },
  hint: { ...textStyles.captionFaint, marginTop: spacing.sm, textAlign: 'center' },
  gap: { height: spacing.md },
});
