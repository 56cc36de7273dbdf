/*
 * Lets the user pick a date from three scrolling columns in a sheet. The state holds the raw
 * choice, and on each render birthdayColumns turns it into the values to list, the ones to mark
 * and the resulting birthday. A tap replaces one part of the choice, and the parent hears nothing
 * until the confirm button is pressed.
 */
import { useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View, type ScrollViewInstance } from 'react-native';

import { Button, colors, font, radius, Sheet, spacing, textStyles } from '@/components/ui';
import { serverDate } from '@/lib/http/serverClock';
import { birthdayColumns, birthdayParts } from '@/lib/profile/birthday';

interface BirthdayPickerProps {
  visible: boolean;
  /** The value at the start. After that the columns keep their own choice while the picker is mounted. */
  value: string;
  /** By default, 120 years ago. */
  earliestYear?: number;
  hint?: string;
  /**
   * Called when the sheet is dismissed and also right after onConfirm.
   */
  onClose: () => void;
  onConfirm: (birthday: string) => void;
}

/**
 * Shared by the row style and the scroll offset, which must agree or the wrong row ends up in the
 * middle. Five rows, 200 in all, are visible at once.
 */
const ROW_HEIGHT = 40;

export function BirthdayPicker({
  visible,
  value,
  earliestYear,
  hint,
  onClose,
  onConfirm,
}: BirthdayPickerProps) {
  // Passed as a function, so the date is read once on mount and stays the same for as long as the
  // picker is mounted.
  const [today] = useState(serverDate);
  const [chosen, setChosen] = useState(() => birthdayParts(value));
  // The columns mark shown, while a tap builds on chosen, so a part derived here for display is
  // not written back into the choice.
  const { years, months, days, shown, birthday } = birthdayColumns(chosen, today, earliestYear);

  // Sends the derived birthday, which matches the marked rows, and not the raw choice. The value
  // goes out before the sheet is told to close.
  function confirm() {
    onConfirm(birthday);
    onClose();
  }

  return (
    <Sheet
      visible={visible}
      title="选择生日"
      onClose={onClose}
      footer={<Button title="确定" onPress={confirm} />}
    >
      {!!hint && <Text style={styles.hint}>{hint}</Text>}
      <View style={styles.columns}>
        <DateColumn
          values={years}
          value={shown.year}
          suffix="年"
          onChange={(year) => setChosen({ ...chosen, year })}
        />
        <DateColumn
          values={months}
          value={shown.month}
          suffix="月"
          onChange={(month) => setChosen({ ...chosen, month })}
        />
        <DateColumn
          values={days}
          value={shown.day}
          suffix="日"
          onChange={(day) => setChosen({ ...chosen, day })}
        />
      </View>
    </Sheet>
  );
}

interface DateColumnProps {
  values: readonly number[];
  value: number;
  suffix: string;
  onChange: (value: number) => void;
}

function DateColumn({ values, value, suffix, onChange }: DateColumnProps) {
  const scroller = useRef<ScrollViewInstance>(null);
  // Leaves two rows above the chosen one, which puts it in the middle of the five. Index 10
  // scrolls to (10 - 2) * 40 = 320, so rows 8 to 12 show. Indexes 0 and 1, and -1 for a value not
  // in the list, are held at 0. It runs when the content size changes, such as on first layout or
  // when the number of days differs, and not on a plain tap, so the list stays still under the
  // finger.
  const centreChosen = () =>
    scroller.current?.scrollTo({ y: Math.max(0, values.indexOf(value) - 2) * ROW_HEIGHT, animated: false });

  return (
    <ScrollView
      ref={scroller}
      role="radiogroup"
      aria-label={suffix}
      nestedScrollEnabled
      showsVerticalScrollIndicator={false}
      onContentSizeChange={centreChosen}
      style={styles.column}
    >
      {values.map((each) => (
        <Pressable
          key={each}
          role="radio"
          aria-checked={each === value}
          onPress={() => onChange(each)}
          style={[styles.row, each === value && styles.chosen]}
        >
          <Text style={[textStyles.bodyFaint, each === value && styles.chosenText]}>{each + suffix}</Text>
        </Pressable>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  hint: { ...textStyles.captionFaint, marginBottom: spacing.sm, textAlign: 'center' },
  columns: { height: 5 * ROW_HEIGHT, flexDirection: 'row', gap: spacing.sm },
  column: { flex: 1 },
  row: { height: ROW_HEIGHT, alignItems: 'center', justifyContent: 'center', borderRadius: radius.sm },
  chosen: { backgroundColor: colors.primarySoft },
  chosenText: { fontWeight: font.weight.bold, color: colors.primary },
});
