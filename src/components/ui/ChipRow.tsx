import { StyleSheet } from 'react-native';

import { spacing } from '@/lib/theme/tokens';

import { useCompact } from './density';
import { SideScroller, type SideScrollerProps } from './SideScroller';

/** One line of chips that scrolls sideways. */
export function ChipRow({ inset, style, contentContainerStyle, ...row }: SideScrollerProps) {
  // Whatever holds one in the workbench leaves this much room at its sides, through which the chips run on: unless the
  // row shares its line, and so has a style.
  const margin = useCompact() && inset === undefined && !style ? spacing.md : 0;
  return (
    <SideScroller
      gap={spacing.sm}
      {...row}
      inset={inset ?? margin}
      style={[{ marginHorizontal: -margin }, style]}
      contentContainerStyle={[styles.chips, contentContainerStyle]}
    />
  );
}

const styles = StyleSheet.create({
  chips: { alignItems: 'center' },
});
