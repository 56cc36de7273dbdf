import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, font, HIT_SLOP_TEXT, Icon, spacing } from '@/components/ui';

interface SectionTitleProps {
  title: string;
  hint?: string;
  right?: ReactNode;
  /** The text of a link at the end of the line. */
  action?: string;
  onAction?: () => void;
}

export function SectionTitle({ title, hint, right, action, onAction }: SectionTitleProps) {
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <Text role="heading" numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        {!!hint && <Text style={styles.hint}>{hint}</Text>}
      </View>
      {right}
      {!!action && (
        <Pressable
          role="button"
          aria-label={action}
          hitSlop={HIT_SLOP_TEXT}
          onPress={onAction}
          style={styles.link}
        >
          <Text style={styles.linkText}>{action}</Text>
          <Icon name="chevron-forward" size={14} color={colors.inkSecondary} />
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    marginTop: spacing.xs,
    marginBottom: 6,
  },
  texts: { flex: 1, gap: 2 },
  title: { fontSize: font.size.base, fontWeight: font.weight.bold, color: colors.ink },
  hint: { fontSize: font.size.sm, color: colors.inkTertiary },
  link: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  linkText: { fontSize: font.size.sm, color: colors.inkSecondary },
});
