/*
 * Draws one payment as a row that can be pressed only while an invoice can be applied for. The
 * rules module supplies the state, names and texts; this code decides which lines appear. The line
 * about a new application is a component of its own, exported so that it can also stand outside
 * the row.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, radius, spacing, textStyles } from '@/components/ui';
import { blockStyles, Pill } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { paymentChannelLabel } from '@/lib/work/finance/labels';
import { INVOICE_TONE_TINT } from '@/lib/work/invoices/labels';
import {
  canApplyInvoice,
  invoiceBlockText,
  invoicePaidText,
  invoicePaymentName,
  invoiceRowState,
  isIssuedInvoice,
  isRejectedInvoice,
  reapplyText,
} from '@/lib/work/invoices/rules';
import type { InvoiceablePayment } from '@/lib/work/invoices/types';
import { formatCents } from '@/lib/work/kit/money';

import { timeWithYear } from './timeWithYear';

export function PaymentRow({ payment, onPress }: { payment: InvoiceablePayment; onPress: () => void }) {
  const { invoice, originCardName, refundedAmount, invoiceableAmount } = payment;
  // Decides the press, the look and the lines together. An open row mentions a refund, if there
  // was one, with the most that can still be invoiced. A closed row gives the reason instead and,
  // when it has an invoice that was not rejected, the amount, title and issue date of that
  // invoice.
  const open = canApplyInvoice(payment);
  const state = invoiceRowState(payment);

  return (
    <Pressable role="button" disabled={!open} onPress={onPress} style={[styles.row, !open && styles.off]}>
      <View style={blockStyles.row}>
        <Text style={styles.name}>{invoicePaymentName(payment)}</Text>
        <Pill text={state.text} tint={INVOICE_TONE_TINT[state.tone]} />
      </View>
      <Text style={blockStyles.muted}>{invoicePaidText(payment, paymentChannelLabel, timeWithYear)}</Text>
      {!!originCardName && <Text style={blockStyles.muted}>{`续卡前原卡「${originCardName}」的收款`}</Text>}
      {open && refundedAmount > 0 && (
        <Text style={blockStyles.muted}>
          {`已退款 ${formatCents(refundedAmount)}，最多可开 ${formatCents(invoiceableAmount)}`}
        </Text>
      )}
      <ReapplyLine payment={payment} />
      {!open && <Text style={blockStyles.muted}>{invoiceBlockText(payment)}</Text>}
      {!open && invoice && !isRejectedInvoice(invoice) && (
        <Text style={blockStyles.muted}>
          {joined([
            `申请金额 ${formatCents(invoice.amount)}`,
            invoice.title && `抬头 ${invoice.title}`,
            isIssuedInvoice(invoice) && invoice.invoiceDate && `${invoice.invoiceDate} 开具`,
          ])}
        </Text>
      )}
    </Pressable>
  );
}

/**
 * Draws nothing when `reapplyText` gives no text. The `!!` turns an empty string into false, since
 * React Native raises an error for a bare string outside a Text.
 */
export function ReapplyLine({ payment }: { payment: InvoiceablePayment }) {
  const text = reapplyText(payment);
  return !!text && <Text style={[blockStyles.muted, styles.rejected]}>{text}</Text>;
}

/**
 * `off` follows `row` in the style list, so its paler border colour wins while the width and
 * radius stay.
 */
const styles = StyleSheet.create({
  row: {
    gap: spacing.xs,
    padding: spacing.md,
    borderWidth: 1,
    borderColor: colors.borderStrong,
    borderRadius: radius.md,
  },
  off: { borderColor: colors.border, backgroundColor: colors.bg },
  name: { ...textStyles.subtitle, flex: 1 },
  rejected: { color: colors.amber },
});
