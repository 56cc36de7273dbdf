/*
 * Lists the paid records of one venue so that a member can ask for an invoice for any of them.
 * `Stores` settles which venue is chosen, and `PaidRecords` loads the records for it. Pressing a
 * record first looks for an existing invoice, then either shows its status or opens the form.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { SignedIn } from '@/components/session/SignedIn';
import { StoreChips } from '@/components/training/StoreChips';
import {
  AppHeader,
  Card,
  colors,
  Icon,
  LoadFace,
  Placeholder,
  Screen,
  showAlert,
  spacing,
  textStyles,
} from '@/components/ui';
import { formatCents } from '@/lib/format/money';
import { getInvoiceByPayment, listPaidRecords } from '@/lib/invoice/api';
import { openInvoiceForm } from '@/lib/invoice/openForm';
import { invoiceNews, standingInvoice } from '@/lib/invoice/rules';
import type { PaidRecord } from '@/lib/invoice/types';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { useStoreChoice } from '@/lib/training/useStoreChoice';

export default function InvoiceScreen() {
  return (
    <Screen scroll header={<AppHeader back title="发票开具" />}>
      <SignedIn>
        <Stores />
      </SignedIn>
    </Screen>
  );
}

const NO_PAYMENTS = {
  icon: 'receipt-outline',
  title: '暂无可开票的消费',
  text: '在门店消费成功后可在此申请发票',
} as const;

function Stores() {
  const choice = useStoreChoice();
  // Having no store covers loading, failure and a member without payments alike. The placeholder
  // tells them apart from `choice`, which is passed as its load.
  if (!choice.store) return <Placeholder load={choice} empty={NO_PAYMENTS} />;
  return (
    <>
      <StoreChips choice={choice} />
      <PaidRecords stadiumId={choice.store.stadiumId} />
    </>
  );
}

function PaidRecords({ stadiumId }: { stadiumId: number }) {
  // The venue id is a dependency, so choosing another chip loads that venue's records.
  const load = useLoad(() => listPaidRecords(stadiumId), [stadiumId]);
  const lookup = useAction();

  // The payment id names the running lookup, and the list compares `lookup.running` with it, so
  // the spinner shows only in the row that was pressed.
  const open = ({ paymentId, amount, name }: PaidRecord) =>
    lookup.run({
      name: paymentId,
      // What is found passes through `standingInvoice` first. An empty result from it means that
      // the form may be opened for this payment.
      request: () => getInvoiceByPayment(stadiumId, paymentId).then(standingInvoice),
      onDone(invoice) {
        if (invoice) void showAlert(invoice.statusText, invoiceNews(name, invoice));
        else openInvoiceForm(stadiumId, [paymentId], amount, name);
      },
      onError: '查询失败',
    });

  // Amounts are in cents and are formatted only for display: 12050 stands for 120.50 yuan. The
  // form is handed the unformatted number.
  return (
    <LoadFace load={load} empty={{ icon: 'receipt-outline', title: '该门店暂无已支付的消费记录' }}>
      {(paid) =>
        paid.map((entry) => (
          <Card key={entry.paymentId} padded role="button" onPress={() => open(entry)} style={styles.row}>
            <View style={styles.what}>
              <Text numberOfLines={1} style={textStyles.subtitle}>
                {entry.name}
              </Text>
              <Text style={textStyles.captionFaint}>{entry.timeText}</Text>
            </View>
            <Text style={textStyles.title}>{formatCents(entry.amount)}</Text>
            {lookup.running === entry.paymentId ? (
              <ActivityIndicator size={16} color={colors.primary} />
            ) : (
              <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
            )}
          </Card>
        ))
      }
    </LoadFace>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  what: { flex: 1, gap: spacing.xs },
});
