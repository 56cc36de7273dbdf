/*
 * Draws one small chip for each payment type or card and reports the pressed one, while the caller
 * keeps the choice.
 */
import { Chip } from '@/components/ui';
import { FilterRow } from '@/components/work/kit';

interface PayTypeChipsProps<Type> {
  types: readonly Type[];
  chosenId?: number | null;
  /** Also called for the chosen chip. */
  onPress: (type: Type) => void;
  /**
   * Replaces the name on the chip, for instance to add a card's remaining worth. Without it the
   * name is shown.
   */
  labelOf?: (type: Type) => string;
  disabled?: boolean;
}

export function PayTypeChips<Type extends { id: number; name: string }>(props: PayTypeChipsProps<Type>) {
  const { types, chosenId, onPress, labelOf, disabled } = props;
  return (
    <FilterRow>
      {types.map((type) => (
        <Chip
          key={type.id}
          size="sm"
          label={labelOf?.(type) ?? type.name}
          selected={type.id === chosenId}
          disabled={disabled}
          onPress={() => onPress(type)}
        />
      ))}
    </FilterRow>
  );
}
