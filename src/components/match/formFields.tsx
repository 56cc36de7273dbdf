/*
 * Provides the panel, chip groups, hint and date strip from which a match form is built. The form
 * holds the values: each control draws what it is given and reports a press through its callback,
 * so nothing looks different until the parent passes a new value. Single choice is a thin layer
 * over multiple choice, and chips and date strip share one labelled wrapper.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Card, Chip, ChipRow, colors, radius, spacing, textStyles, useChosenInSight } from '@/components/ui';
import type { AIDateStripOption } from '@/lib/match/dates';
import type { AIChoiceOption } from '@/lib/match/options';

export function AIMatchPanel({ children }: { children: ReactNode }) {
  return (
    <Card padded style={styles.panel}>
      {children}
    </Card>
  );
}

/** For a filter header at the top of a form. The header has its own margins, and its chips run to the edge. */
export function AIFormHead({ children }: { children: ReactNode }) {
  return <View style={styles.head}>{children}</View>;
}

/**
 * An absent or empty label leaves out the text line, while the children are still wrapped as a
 * group.
 */
function Field({ label, children }: { label?: string; children: ReactNode }) {
  return (
    <View role="group" aria-label={label} style={styles.field}>
      {!!label && <Text style={textStyles.label}>{label}</Text>}
      {children}
    </View>
  );
}

/**
 * An option's label also serves as its React key, so labels must differ within a group, not just
 * values.
 */
interface Choices<Value extends number | string> {
  label: string;
  options: readonly AIChoiceOption<Value>[];
}

/**
 * `onToggle` gets the pressed value whether or not it is selected, and the caller must add or
 * remove it. With values [1, 3], a press on 3 reports 3 and the caller takes it out.
 */
export function AIMultiChoiceChips<Value extends number | string>({
  label,
  values,
  options,
  onToggle,
}: Choices<Value> & { values: readonly Value[]; onToggle: (value: Value) => void }) {
  return (
    <Field label={label}>
      <View style={styles.chips}>
        {options.map((option) => (
          <Chip
            key={option.label}
            size="sm"
            label={option.label}
            selected={values.includes(option.value)}
            onPress={() => onToggle(option.value)}
          />
        ))}
      </View>
    </Field>
  );
}

/**
 * Puts the one value in an array, so just the option equal to it is selected. A press on the
 * chosen option calls `onChange` with the same value again; it does not clear the choice.
 */
export function AIChoiceChips<Value extends number | string>({
  value,
  onChange,
  ...choices
}: Choices<Value> & { value: Value; onChange: (value: Value) => void }) {
  return <AIMultiChoiceChips {...choices} values={[value]} onToggle={onChange} />;
}

export function AIHintPill({ text }: { text: string }) {
  return (
    <Text numberOfLines={1} style={styles.hint}>
      {text}
    </Text>
  );
}

interface AIDateStripProps {
  label?: string;
  value: string;
  options: readonly AIDateStripOption[];
  onChange: (day: string) => void;
}

export function AIDateStrip({ label, value, options, onChange }: AIDateStripProps) {
  // The hook gets the chosen value here, the row through its ref and each day's layout through
  // `place`. `place` must be given the same string that `value` uses, or the chosen day could not
  // be matched to its position.
  const { row, place } = useChosenInSight(value);
  return (
    <Field label={label}>
      <ChipRow ref={row}>
        {options.map((day) => {
          const chosen = day.value === value;
          return (
            <Pressable
              key={day.value}
              role="radio"
              aria-checked={chosen}
              onLayout={place(day.value)}
              onPress={() => onChange(day.value)}
              style={[styles.day, chosen && styles.chosen]}
            >
              <Text style={[textStyles.captionMuted, chosen && styles.onChosen]}>{day.primary}</Text>
              <Text style={[textStyles.title, chosen && styles.onChosen]}>{day.secondary}</Text>
            </Pressable>
          );
        })}
      </ChipRow>
    </Field>
  );
}

/**
 * `head` reaches out of its parent by `spacing.lg` at the top and sides, but by `spacing.md`
 * below, as `marginBottom` wins over `margin`. In `hint`, `alignSelf` keeps the pill as narrow as
 * its text, and `maxWidth` makes a long text end in an ellipsis.
 */
const styles = StyleSheet.create({
  head: { margin: -spacing.lg, marginBottom: -spacing.md },
  panel: { gap: spacing.xl },
  field: { gap: spacing.sm },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  hint: {
    ...textStyles.link,
    alignSelf: 'flex-start',
    maxWidth: '100%',
    paddingHorizontal: spacing.md,
    paddingVertical: 6,
    borderRadius: radius.pill,
    backgroundColor: colors.primarySoft,
  },
  day: {
    minWidth: 62,
    alignItems: 'center',
    gap: 2,
    padding: spacing.sm,
    borderRadius: radius.md,
    backgroundColor: colors.surfaceAlt,
  },
  chosen: { backgroundColor: colors.primary },
  onChosen: { color: colors.white },
});
