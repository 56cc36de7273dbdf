import { StyleSheet, Text, View, type ViewProps } from 'react-native';

import type { IconName } from '@/lib/theme/icons';
import { textStyles } from '@/lib/theme/textStyles';
import { tintBg } from '@/lib/theme/tintBg';
import { colors, font, radius } from '@/lib/theme/tokens';

import { Icon } from './Icon';

interface TextPillProps {
  text: string;
  icon?: IconName;
  /** Grey without one. */
  tint?: string;
  /** White on the full tint. */
  filled?: boolean;
}

/** A word or a fact that cannot be pressed; a `Chip` can. */
export function TextPill({ text, icon, tint, filled }: TextPillProps) {
  const softened = tint ? tintBg(tint) : colors.surfaceAlt;
  return (
    <View style={[styles.pill, { backgroundColor: filled ? tint : softened }]}>
      {icon && <Icon name={icon} size={12} color={filled ? colors.white : (tint ?? colors.inkSecondary)} />}
      <Text style={[styles.text, filled && styles.onTint]}>{text}</Text>
    </View>
  );
}

/** Sets pills side by side, on as many lines as they need. */
export function PillWrap({ style, ...view }: ViewProps) {
  return <View {...view} style={[styles.wrap, style]} />;
}

const styles = StyleSheet.create({
  pill: {
    minHeight: 24,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    paddingHorizontal: 9,
    borderRadius: radius.pill,
  },
  text: { ...textStyles.caption, fontWeight: font.weight.medium },
  onTint: { color: colors.white },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
});
