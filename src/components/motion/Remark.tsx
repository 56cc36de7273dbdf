import { StyleSheet, Text, View } from 'react-native';

import { colors, radius, spacing, textStyles } from '@/components/ui';

/** A text under its label, in a coloured box if `tinted`. Draws nothing without a text. */
export function Remark({ label, text, tinted }: { label: string; text: string; tinted?: boolean }) {
  if (!text && !tinted) return null;
  return (
    <View style={[styles.remark, tinted && styles.tinted]}>
      <Text style={tinted ? textStyles.link : textStyles.label}>{label}</Text>
      <Text style={prose.detail}>{text}</Text>
    </View>
  );
}

/** Texts that run over several lines. */
export const prose = StyleSheet.create({
  body: { ...textStyles.body, lineHeight: 23 },
  detail: { ...textStyles.detailMuted, lineHeight: 20 },
  hint: { ...textStyles.captionFaint, lineHeight: 18 },
  footnote: { ...textStyles.captionFaint, lineHeight: 18, textAlign: 'center' },
});

const styles = StyleSheet.create({
  remark: { gap: spacing.xs },
  tinted: { padding: spacing.md, borderRadius: radius.md, backgroundColor: colors.primarySoft },
});
