import { StyleSheet } from 'react-native';

import { spacing } from '@/lib/theme/tokens';

import { useCompact } from './density';
import { SideScroller, type SideScrollerProps } from './SideScroller';

/** One line of chips that scrolls sideways. */
export function ChipRow({ inset, style, contentContainerStyle, ...row }: SideScrollerProps) {
  // Screens of the workbench have this much space at their sides, and the chips run on through it. Not if the row
  // shares its line, in which case it has a style.
  const margin = useCompact() && inset === undefined && !style ? spacing.md : 0;
  return (
    <SideScroller
      gap={spacing.sm}
      {...row}
      inset={inset ?? margin}
      style={style ?? { marginHorizontal: -margin }}
      contentContainerStyle={[styles.chips, contentContainerStyle]}
    />
  );
}

const styles = StyleSheet.create({
  chips: { alignItems: 'center' },
});
