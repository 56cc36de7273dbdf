/*
 * Lets a booking or locking form repeat over a range of dates on one weekday. The batch itself
 * belongs to the parent: each edit sends a whole new batch through onChange, and only the open
 * state of the calendar is kept here. The switch reveals the range and weekday fields, and the
 * summary appears once batchSummary returns some text.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Card, Chip, colors, Icon, spacing, textStyles, Toggle } from '@/components/ui';
import { Divider, Hint, PickRowLabel, RangeCalendar, RangeShortcuts } from '@/components/work/kit';
import {
  batchSummary,
  toggleBatch,
  WEEK_OPTIONS,
  type BatchKind,
  type SpaceBatch,
} from '@/lib/work/courts/batch';

import { formStyles } from './formStyles';
import { SpaceFormLabel } from './SpaceFormLabel';

interface SpaceBatchFieldsProps {
  /**
   * Changes the wording only; both kinds edit the same batch in the same way.
   */
  kind: BatchKind;
  /** The day that was chosen on the grid. */
  day: string;
  value: SpaceBatch;
  onChange: (batch: SpaceBatch) => void;
  disabled?: boolean;
}

/** The weekly part of the booking and locking forms. */
export function SpaceBatchFields({ kind, day, value, onChange, disabled }: SpaceBatchFieldsProps) {
  // Starts closed, so a form that mounts with a batch already set shows its range without the
  // calendar.
  const [isOpen, setOpen] = useState(false);
  const noun = kind === 'book' ? '定场' : '锁场';
  const { multiple, start, end, week } = value;
  const summary = batchSummary(value);

  // Switching on opens the calendar at once. The new batch is built from the switch and the grid's
  // day, not from the old value, so an earlier range or weekday is not handed on.
  function toggle(on: boolean) {
    setOpen(on);
    onChange(toggleBatch(on, day));
  }

  // An empty last day means that the range is half chosen: the calendar stays open and the row
  // asks for the end date. With both days given it closes. The weekday is kept through the spread.
  function setRange(first: string, last: string) {
    setOpen(!last);
    onChange({ ...value, start: first, end: last });
  }

  return (
    <View style={formStyles.field}>
      <SpaceFormLabel text={`批量${noun}`} />
      <Card style={formStyles.card}>
        <View style={formStyles.row}>
          <PickRowLabel text="是否批量" />
          <Toggle label={`是否批量${noun}`} value={multiple} onChange={toggle} disabled={disabled} />
        </View>
        {multiple && (
          <>
            <Divider />
            <Pressable
              role="button"
              aria-label="选择定场时间"
              aria-expanded={isOpen}
              disabled={disabled}
              onPress={() => setOpen(!isOpen)}
              style={formStyles.row}
            >
              <PickRowLabel text="定场时间" required />
              <Text style={[start ? textStyles.label : textStyles.detailFaint, styles.range]}>
                {start ? (end ? `${start} 至 ${end}` : `${start} 起，再选结束日期`) : '请选择日期范围'}
              </Text>
              <Icon name={isOpen ? 'chevron-up' : 'calendar-outline'} size={16} color={colors.inkTertiary} />
            </Pressable>
            {isOpen && !disabled && (
              <View style={styles.calendar}>
                <RangeShortcuts
                  start={start}
                  end={end}
                  onPick={(range) => setRange(range.start, range.end)}
                />
                <RangeCalendar start={start} end={end} near={day} onChange={setRange} />
              </View>
            )}
            <Divider />
            <View style={styles.week}>
              <PickRowLabel text="每周" required />
              <View style={formStyles.chips}>
                {WEEK_OPTIONS.map((option) => (
                  <View key={option.value} style={styles.weekday}>
                    <Chip
                      size="sm"
                      label={option.label}
                      selected={option.value === week}
                      disabled={disabled}
                      onPress={() => onChange({ ...value, week: option.value })}
                    />
                  </View>
                ))}
              </View>
              {!!summary && <Hint>{summary}</Hint>}
            </View>
          </>
        )}
      </Card>
    </View>
  );
}

/**
 * The fixed width of the weekday boxes lines the chips up in columns when they wrap.
 */
const styles = StyleSheet.create({
  range: { flex: 1, textAlign: 'right' },
  calendar: { gap: spacing.sm, paddingBottom: spacing.sm },
  weekday: { width: 72 },
  week: { gap: spacing.sm, paddingVertical: spacing.md },
});
