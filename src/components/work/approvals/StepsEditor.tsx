/*
 * Edits a list of approval steps of any row type, with buttons to add and remove steps. It holds
 * no rows itself: each edit builds a new array and passes it to `onChange`, and the parent has to
 * hand that array back as `rows` for the edit to show. The fields of a step come from the
 * `children` function, which receives a callback bound to that step's place.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, spacing, textStyles } from '@/components/ui';
import { blockStyles } from '@/components/work/kit';

interface StepsEditorProps<Row> {
  rows: readonly Row[];
  onChange: (rows: Row[]) => void;
  /**
   * Called on each press of the add button, so it should return a fresh row every time.
   */
  newRow: () => Row;
  /**
   * The add button is disabled from this many rows on. A list that is already longer is still
   * shown in full.
   */
  most: number;
  addTitle: string;
  removeTitle: string;
  /** Steps are counted from 1. With a heading, the remove button stands beside it; else under the fields. */
  heading?: (place: number) => string;
  removeLabel?: (place: number) => string;
  /** The fields of one step. */
  children: (row: Row, change: (changes: Partial<Row>) => void, index: number) => ReactNode;
}

/** Edits an approval chain, with a card for each step. The last step cannot be removed. */
export function StepsEditor<Row>(props: StepsEditorProps<Row>) {
  const { rows, onChange, newRow, most, addTitle, removeTitle, heading, removeLabel, children } = props;

  // Gives `false` for a single row, which React renders as nothing, so the chain cannot become
  // empty through this button. The place passed to `removeLabel` counts from 1, but the filter
  // compares indexes from 0.
  const removeButton = (index: number) =>
    rows.length > 1 && (
      <Button
        size="sm"
        variant={heading ? 'danger' : 'ghost'}
        title={removeTitle}
        accessibilityLabel={removeLabel?.(index + 1)}
        onPress={() => onChange(rows.filter((_, place) => place !== index))}
      />
    );

  // Merges the changes into one row and keeps the other row objects as they are: for rows a, b, c,
  // `changeAt(1)` replaces only b. Each call starts from the `rows` of the current render, so
  // fields that change together belong in one `changes` object; a second call in the same event
  // would build on the old rows.
  const changeAt = (index: number) => (changes: Partial<Row>) =>
    onChange(rows.map((row, place) => (place === index ? { ...row, ...changes } : row)));

  return (
    <View style={styles.steps}>
      {rows.map((row, index) => (
        <View
          key={index}
          role="group"
          aria-label={`第 ${index + 1} 个节点`}
          style={heading ? blockStyles.card : blockStyles.inset}
        >
          {heading && (
            <View style={blockStyles.row}>
              <Text style={textStyles.labelBold}>{heading(index + 1)}</Text>
              {removeButton(index)}
            </View>
          )}
          {children(row, changeAt(index), index)}
          {!heading && removeButton(index)}
        </View>
      ))}
      <Button
        fullWidth
        variant="outline"
        icon="add"
        title={addTitle}
        disabled={rows.length >= most}
        onPress={() => onChange([...rows, newRow()])}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  steps: { gap: spacing.sm },
});
