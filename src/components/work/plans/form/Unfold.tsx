/*
 * Draws a centred, tappable line with a chevron. It keeps no state: the caller owns `open` and
 * decides what to render below.
 */
import { Pressable, StyleSheet, Text } from 'react-native';

import { colors, Icon, spacing, textStyles } from '@/components/ui';

interface UnfoldProps {
  label: string;
  open: boolean;
  /**
   * Receives the state wanted next, so a closed line reports true. Nothing changes on screen until
   * the caller passes it back.
   */
  onChange: (open: boolean) => void;
}

/** Shows and hides what follows it. */
export function Unfold({ label, open, onChange }: UnfoldProps) {
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-expanded={open}
      onPress={() => onChange(!open)}
      style={styles.row}
    >
      <Text style={textStyles.link}>{label}</Text>
      <Icon name={open ? 'chevron-up' : 'chevron-down'} size={14} color={colors.primary} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 36,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.xs,
  },
});
