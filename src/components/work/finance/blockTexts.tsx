/*
 * Two small muted text styles for blocks of finance details, a spaced semibold subtitle and a note
 * with looser lines, both taking a plain string.
 */
import { StyleSheet, Text } from 'react-native';

import { font, spacing, textStyles } from '@/components/ui';

export const SubTitle = ({ children }: { children: string }) => (
  <Text style={styles.subTitle}>{children}</Text>
);

export const Note = ({ children }: { children: string }) => <Text style={styles.note}>{children}</Text>;

const styles = StyleSheet.create({
  subTitle: {
    ...textStyles.captionMuted,
    marginTop: spacing.sm,
    marginBottom: 2,
    fontWeight: font.weight.semibold,
  },
  note: { ...textStyles.captionMuted, lineHeight: 18 },
});
