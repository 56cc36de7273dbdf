/*
 * Shows where the invoice of one payment stands and opens a sheet for applying or looking it up.
 * The invoice data arrive through `progress`, so nothing is fetched here; the only local state is
 * whether the sheet is open. The sheet gets the same data, loading and error values, and
 * `onChanged` goes straight through to it.
 */
import { StyleSheet } from 'react-native';

import { Button, spacing } from '@/components/ui';
import { FinanceSection, KV } from '@/components/work/kit';
import { useOpened } from '@/lib/dialog/useOpened';
import type { Load } from '@/lib/load/useLoad';
import type { PaymentDetail } from '@/lib/work/finance/payment';
import { canSuggestTitles, cardInvoiceSummary, isRejectedInvoice } from '@/lib/work/invoices/rules';
import type { CardInvoiceInfo } from '@/lib/work/invoices/types';
import { useWorkStore } from '@/lib/workSession/workStore';

import { CardInvoiceSheet } from './CardInvoiceSheet';

interface PaymentInvoiceProps {
  /**
   * Supplies just the sheet's card name and court flag. It is renamed `paid` below, because
   * `payment` there is the entry from the invoice data.
   */
  payment: Pick<PaymentDetail, 'orderTitle' | 'orderType' | 'cardKind'>;
  progress: Load<CardInvoiceInfo>;
  onChanged: () => unknown;
}

/** Where one payment's invoice stands, and the way to apply for it. */
export function PaymentInvoice({ payment: paid, progress, onChanged }: PaymentInvoiceProps) {
  const { data, loading, error } = progress;
  const canSuggest = useWorkStore((s) => canSuggestTitles(s.access));
  const [open, setOpen] = useOpened(false);
  const summary = cardInvoiceSummary(data);
  // Only the first entry counts. Without data or with an empty list it is undefined, which hides
  // the reason and the button.
  const [payment] = data?.payments ?? [];
  const reason = isRejectedInvoice(payment?.invoice) && payment?.invoice?.rejectReason;
  // Shown only while `data` is absent, so a reload that keeps its old data goes on showing the
  // summary.
  const missing = loading ? '查询中…' : '暂时没查到，下拉刷新试试';

  return (
    <FinanceSection title="发票">
      <KV k="开票情况" v={data ? summary.text.replaceAll('这张卡', '这笔收款') : missing} />
      {!!reason && <KV k="驳回原因" v={reason} />}
      {payment && (
        <Button
          variant="outline"
          title={summary.openCount > 0 ? '开发票' : '查看开票情况'}
          onPress={() => setOpen(true)}
          style={styles.button}
        />
      )}
      <CardInvoiceSheet
        visible={open}
        subjectLabel="订单"
        cardName={paid.orderTitle}
        forCourts={paid.orderType === 'space' || paid.cardKind === 'space_card'}
        data={data}
        loading={loading}
        error={error}
        canSuggest={canSuggest}
        whereToCheck="开好后回到这笔收款的详情页，「发票」一栏会显示已开票。"
        onClose={() => setOpen(false)}
        onChanged={onChanged}
      />
    </FinanceSection>
  );
}

const styles = StyleSheet.create({
  button: { marginVertical: spacing.xs },
});
