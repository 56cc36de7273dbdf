/*
 * Gathers small pieces for invoice screens: the props of a decision sheet, a time formatter, the
 * orange notice and shared layout styles. The formatter, notice and styles are also defined in
 * timeWithYear.ts, Notice.tsx and invoiceStyles.ts, so an edit here does not reach code that
 * imports them from there.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { radius, spacing, textStyles } from '@/components/ui';
import { HR_TONES, humanDateTime } from '@/components/work/kit';
import type { TimeText } from '@/lib/work/invoices/rules';
import type { InvoiceRequest } from '@/lib/work/invoices/types';

export interface DecisionProps {
  request: InvoiceRequest;
  onClose: () => void;
  /**
   * Kept apart from `onClose`: one reports a finished decision, the other just closes the sheet.
   */
  onDone: () => unknown;
}

/**
 * The `true` is fixed here because a `TimeText` is called with the time alone.
 */
export const timeWithYear: TimeText = (time) => humanDateTime(time, true);

/** A warning, often with the box that must be ticked to go on. */
export const NoticeBox = ({ alert, children }: { alert?: boolean; children: ReactNode }) => (
  <View role={alert ? 'alert' : undefined} style={styles.notice}>
    {children}
  </View>
);

export const NoticeText = ({ strong, children }: { strong?: boolean; children: string }) => (
  <Text selectable style={[strong ? textStyles.label : textStyles.detail, styles.noticeText]}>
    {children}
  </Text>
);

export const invoiceStyles = StyleSheet.create({
  stack: { gap: spacing.md },
  buttons: { flexDirection: 'row', gap: spacing.sm },
  fill: { flex: 1 },
  grow: { flexGrow: 1, flexShrink: 1 },
  wider: { flex: 2 },
});

const styles = StyleSheet.create({
  notice: {
    gap: spacing.xs,
    padding: spacing.md,
    borderRadius: radius.md,
    backgroundColor: HR_TONES.orange.fill,
  },
  noticeText: { lineHeight: 20, color: HR_TONES.orange.ink },
});
