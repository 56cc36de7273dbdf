import type { ReactNode } from 'react';
import { View } from 'react-native';

import { FilterRow } from '../frame/FilterRow';
import { FieldLabel } from './FieldLabel';
import { fieldStyles } from './fieldStyles';

/** A label over chips of the caller's own. For one out of plain options there is `ChoiceField`. */
export function ChipsField({ label, hint, children }: { label: string; hint?: string; children: ReactNode }) {
  return (
    <View style={fieldStyles.block}>
      <FieldLabel text={label} hint={hint} />
      <FilterRow>{children}</FilterRow>
    </View>
  );
}
