/*
 * Draws an orange notice: a padded box that stacks its children, and selectable text for use
 * inside it. The box takes the fill of the orange tone and the text takes its ink, so the two
 * colours change together through `HR_TONES`.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { radius, spacing, textStyles } from '@/components/ui';
import { HR_TONES } from '@/components/work/kit';

/** A warning, often with the box that must be ticked to go on. */
export const NoticeBox = ({ alert, children }: { alert?: boolean; children: ReactNode }) => (
  <View role={alert ? 'alert' : undefined} style={styles.notice}>
    {children}
  </View>
);

/**
 * `children` is typed as one string, so mixed content has to be joined before it is passed.
 */
export const NoticeText = ({ strong, children }: { strong?: boolean; children: string }) => (
  <Text selectable style={[strong ? textStyles.label : textStyles.detail, styles.noticeText]}>
    {children}
  </Text>
);

const styles = StyleSheet.create({
  notice: {
    gap: spacing.xs,
    padding: spacing.md,
    borderRadius: radius.md,
    backgroundColor: HR_TONES.orange.fill,
  },
  noticeText: { lineHeight: 20, color: HR_TONES.orange.ink },
});
