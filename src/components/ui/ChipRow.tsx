import { StyleSheet } from 'react-native';

import { spacing } from '@/lib/theme/tokens';

import { SideScroller, type SideScrollerProps } from './SideScroller';

/** One line of chips that scrolls sideways. */
export function ChipRow({ contentContainerStyle, ...row }: SideScrollerProps) {
  return (
    <SideScroller gap={spacing.sm} {...row} contentContainerStyle={[styles.chips, contentContainerStyle]} />
  );
}

const styles = StyleSheet.create({
  chips: { alignItems: 'center' },
});
