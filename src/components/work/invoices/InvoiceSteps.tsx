/*
 * Draws the steps of an invoice's approval as a vertical list, each with a coloured dot, a heading
 * and some lines of detail. The caller supplies the function that words the times.
 */
import { StyleSheet, Text, View } from 'react-native';

import { colors, spacing, textStyles } from '@/components/ui';
import { blockStyles } from '@/components/work/kit';
import { INVOICE_STEP_TINT } from '@/lib/work/invoices/labels';
import type { TimeText } from '@/lib/work/invoices/rules';
import { invoiceStepLines } from '@/lib/work/invoices/texts';
import type { InvoiceFlowStep } from '@/lib/work/invoices/types';

export function InvoiceSteps({ steps, timeText }: { steps: InvoiceFlowStep[]; timeText: TimeText }) {
  return (
    <View style={styles.steps}>
      {steps.map((step) => {
        const { head, lines } = invoiceStepLines(step, timeText);
        // Dot and heading share this colour. A state without a tint falls back to the normal ink,
        // so a step of an unknown state is still readable.
        const color = INVOICE_STEP_TINT[step.state] ?? colors.ink;
        return (
          <View key={step.key} style={styles.step}>
            <View style={[styles.dot, { backgroundColor: color }]} />
            <View style={styles.texts}>
              <Text style={[styles.head, { color }]}>{head}</Text>
              {lines.map((line, index) => (
                <Text key={index} selectable style={blockStyles.muted}>
                  {line}
                </Text>
              ))}
            </View>
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  steps: { gap: spacing.sm },
  step: { flexDirection: 'row', gap: spacing.sm },
  dot: { width: 6, height: 6, marginTop: 7, borderRadius: 3 },
  texts: { flex: 1 },
  head: { ...textStyles.label, lineHeight: 20 },
});
