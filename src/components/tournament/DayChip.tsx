/*
 * Draws a day as a chip to choose from a row, or a word that stands for something other than one
 * day, with the selection held by the parent.
 */
import { Pressable, StyleSheet, Text, type PressableProps } from 'react-native';

import { colors, radius, spacing, textStyles } from '@/components/ui';
import { weekdayShort } from '@/lib/tournament/labels';

interface DayChipProps extends Pick<PressableProps, 'onLayout'> {
  /** "YYYY-MM-DD", or a word in place of a day. */
  day: string;
  /** Its place among the days of play, from 1. */
  ordinal?: number;
  /**
   * Adds the weekday, worked out from the same day string, so it suits dates and not words.
   */
  withWeekday?: boolean;
  /** Several days of its row may be chosen at once. */
  multiple?: boolean;
  selected: boolean;
  onPress: () => void;
}

export function DayChip({ day, ordinal, withWeekday, multiple, selected, onPress, onLayout }: DayChipProps) {
  // Slicing off five characters turns "2012-03-15" into "03-15". A word of up to five characters
  // leaves nothing and is shown whole instead, while a longer one would lose its start. An ordinal
  // of 0 is hidden like a missing one; the !! keeps a bare 0 from being rendered outside a Text,
  // which React Native does not allow.
  const small = [textStyles.microMuted, selected && styles.chosenText];
  return (
    <Pressable
      role={multiple ? 'checkbox' : 'radio'}
      aria-label={day}
      aria-checked={selected}
      onPress={() => onPress()}
      onLayout={onLayout}
      style={[styles.chip, selected && styles.chosen]}
    >
      {!!ordinal && <Text style={small}>{`第${ordinal}天`}</Text>}
      <Text style={[textStyles.labelBold, selected && styles.chosenText]}>{day.slice(5) || day}</Text>
      {withWeekday && <Text style={small}>{`周${weekdayShort(day)}`}</Text>}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  chip: {
    minWidth: 62,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing.sm,
    paddingVertical: 6,
    borderWidth: 1,
    borderColor: colors.borderStrong,
    borderRadius: radius.md,
    backgroundColor: colors.surface,
  },
  chosen: { borderColor: colors.primary, backgroundColor: colors.primary },
  chosenText: { color: colors.white },
});
