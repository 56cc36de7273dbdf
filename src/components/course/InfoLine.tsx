import { StyleSheet, Text, View } from 'react-native';

import { colors, Icon, spacing, textStyles, type IconName } from '@/components/ui';

/** Draws nothing for a blank text. */
export function InfoLine({ icon, text }: { icon: IconName; text?: string }) {
  if (!text?.trim()) return null;
  return (
    <View style={styles.line}>
      <Icon name={icon} size={16} color={colors.inkTertiary} />
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  text: { ...textStyles.detailMuted, flex: 1, lineHeight: 20 },
});
