/*
 * Shows a range of days as a row that opens shortcuts and a calendar beneath itself. The parent
 * owns the two days; the row keeps only whether it is open. After unfolding, the row reports its
 * position from the layout event, once the new height is known, so that the parent can react to
 * it.
 */
import { useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, View, type LayoutChangeEvent } from 'react-native';

import { colors, Icon, IconButton, radius, spacing, textStyles } from '@/components/ui';
import { RangeCalendar, RangeShortcuts, type DaySpan } from '@/components/work/kit';

interface RangeRowProps extends DaySpan {
  label: string;
  placeholder: string;
  /**
   * Both days are empty strings when the range is cleared.
   */
  onChange: (start: string, end: string) => void;
  /** The calendar has unfolded; `top` is where the row stands in its parent. */
  onUnfolded: (top: number) => void;
}

/** A range of days that unfolds its calendar in place, for use inside a sheet. */
export function RangeRow({ label, placeholder, start, end, onChange, onUnfolded }: RangeRowProps) {
  const [open, setOpen] = useState(false);
  // Tells the layout caused by unfolding from any other. It is a ref because changing it needs no
  // new render.
  const unfolding = useRef(false);
  // Two different days read "start - end". A missing end, or one equal to the start, leaves the
  // start alone, and with both empty the placeholder shows.
  const value = end && end !== start ? `${start} - ${end}` : start;

  // Used by the shortcuts and the clear button, which finish the choice. The calendar calls
  // onChange directly and so stays open after a tap.
  function settle(from: string, to: string) {
    onChange(from, to);
    setOpen(false);
  }

  function toggle() {
    // Set before the state changes, so the flag is ready when the layout event arrives. Folding
    // sets it to false and so reports nothing.
    unfolding.current = !open;
    setOpen(!open);
  }

  // Layout events also come on mounting and on other changes of size. Clearing the flag afterwards
  // gives one report for each unfolding; y is measured from the parent.
  function laidOut({ nativeEvent }: LayoutChangeEvent) {
    if (unfolding.current) onUnfolded(nativeEvent.layout.y);
    unfolding.current = false;
  }

  // The clear button sits beside the pressable row and not inside it, so that pressing it does not
  // also toggle the calendar.
  return (
    <View onLayout={laidOut} style={styles.block}>
      <View style={styles.box}>
        <Pressable
          role="button"
          aria-label={`${label}，${value || placeholder}`}
          aria-expanded={open}
          onPress={toggle}
          style={styles.row}
        >
          <Text style={textStyles.label}>{label}</Text>
          <Text numberOfLines={1} style={[styles.value, !value && textStyles.detailFaint]}>
            {value || placeholder}
          </Text>
          {!value && (
            <Icon name={open ? 'chevron-up' : 'chevron-down'} size={16} color={colors.inkTertiary} />
          )}
        </Pressable>
        {!!value && (
          <IconButton
            icon="close-circle"
            label={`清除${label}`}
            size={18}
            color={colors.inkTertiary}
            onPress={() => settle('', '')}
          />
        )}
      </View>
      {open && (
        <>
          <RangeShortcuts start={start} end={end} onPick={(range) => settle(range.start, range.end)} />
          <RangeCalendar singleTap start={start} end={end} onChange={onChange} />
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: spacing.sm },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: radius.md,
    backgroundColor: colors.surfaceAlt,
  },
  row: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    minHeight: 42,
    paddingHorizontal: spacing.md,
  },
  value: { ...textStyles.detail, flex: 1, textAlign: 'right' },
});
