/*
 * Sets the shared BackButton as a white arrow in an absolutely placed pill that takes no room in
 * its parent's layout; with a topInset of 44 it sits at 50.
 */
import { StyleSheet } from 'react-native';

import { BackButton, colors, HIT_SLOP_TEXT, radius, spacing } from '@/components/ui';

/** Lies over a picture or a video, at its top left. */
export function RoundBackButton({ topInset, onPress }: { topInset: number; onPress: () => void }) {
  return (
    <BackButton
      size={24}
      color={colors.white}
      hitSlop={HIT_SLOP_TEXT}
      onPress={onPress}
      style={[styles.button, { top: topInset + 6 }]}
    />
  );
}

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    left: spacing.sm,
    borderRadius: radius.pill,
    backgroundColor: colors.overlay,
  },
});
