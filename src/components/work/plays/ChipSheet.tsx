import { Chip, Sheet } from '@/components/ui';
import { FilterRow } from '@/components/work/kit';
import type { Choice } from '@/lib/work/plays/labels';

interface ChipSheetProps<Value> {
  visible: boolean;
  title: string;
  options: readonly Choice<Value>[];
  value: Value;
  onPick: (value: Value) => void;
  onClose: () => void;
}

/** One of a few, picked by a tap. */
export function ChipSheet<Value>({ visible, title, options, value, onPick, onClose }: ChipSheetProps<Value>) {
  function pick(picked: Value) {
    onPick(picked);
    onClose();
  }

  return (
    <Sheet visible={visible} title={title} onClose={onClose}>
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
