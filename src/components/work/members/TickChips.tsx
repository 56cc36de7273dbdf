/*
 * Renders one checkbox chip per option and reports a press as the list with that value toggled;
 * the caller keeps the ticked values and passes them back.
 */
import { Chip } from '@/components/ui';
import { toggleValue } from '@/lib/format/toggleValue';

interface TickChipsProps<Value> {
  options: readonly { value: Value; label: string }[];
  ticked: readonly Value[];
  onChange: (ticked: Value[]) => void;
}

export const TickChips = <Value extends string | number>({
  options,
  ticked,
  onChange,
}: TickChipsProps<Value>) =>
  options.map(({ value, label }) => (
    <Chip
      key={value}
      checkbox
      size="sm"
      label={label}
      selected={ticked.includes(value)}
      onPress={() => onChange(toggleValue(ticked, value))}
    />
  ));
