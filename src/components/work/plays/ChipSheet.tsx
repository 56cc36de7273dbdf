/*
 * Offers a few values as chips in a sheet and closes it on the first tap, with no confirm step.
 * The caller owns both the chosen value and the visibility, and changes them in its callbacks.
 */
import { StyleSheet } from 'react-native';

import { Chip, Sheet, spacing } from '@/components/ui';
import { FilterRow, Hint } from '@/components/work/kit';
import type { Choice } from '@/lib/work/plays/labels';

interface ChipSheetProps<Value> {
  visible: boolean;
  title: string;
  tip?: string;
  options: readonly Choice<Value>[];
  /**
   * Matched with `===`, so an object would have to be the very same reference to show as selected.
   */
  value: Value;
  onPick: (value: Value) => void;
  onClose: () => void;
}

/** One of a few, picked by a tap. */
export function ChipSheet<Value>(props: ChipSheetProps<Value>) {
  const { visible, title, tip, options, value, onPick, onClose } = props;

  // A tap on the chip that is already selected takes this path too: it reports the value again and
  // closes the sheet.
  function pick(picked: Value) {
    onPick(picked);
    onClose();
  }

  return (
    <Sheet visible={visible} title={title} onClose={onClose}>
      {!!tip && (
        <Hint lines={0} style={styles.tip}>
          {tip}
        </Hint>
      )}
      <FilterRow>
        {options.map((option) => (
          <Chip
            key={String(option.value)}
            label={option.label}
            selected={option.value === value}
            onPress={() => pick(option.value)}
          />
        ))}
      </FilterRow>
    </Sheet>
  );
}

const styles = StyleSheet.create({ tip: { marginBottom: spacing.md } });
