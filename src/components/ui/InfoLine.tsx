/*
 * Draws an icon with a text beside it, for facts that may be missing.
 */
import { StyleSheet, Text, View } from 'react-native';

import type { IconName } from '@/lib/theme/icons';
import { textStyles } from '@/lib/theme/textStyles';
import { colors, spacing } from '@/lib/theme/tokens';

import { Icon } from './Icon';

/** One fact behind its icon. Draws nothing for a blank text. */
export function InfoLine({ icon, text }: { icon: IconName; text?: string }) {
  // Trimming is just for this check, so the text is drawn as it was given.
  if (!text?.trim()) return null;
  return (
    <View style={styles.line}>
      <Icon name={icon} size={16} color={colors.inkTertiary} />
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

/**
 * `flex: 1` makes a long text wrap beside the icon.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  text: { ...textStyles.detailMuted, flex: 1, lineHeight: 20 },
});
