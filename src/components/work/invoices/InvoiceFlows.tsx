/*
 * Shows an invoice request as a column of panels, so that order, payment and invoice can be
 * compared. Approval steps and merged orders come first where there are any, followed by the three
 * records, each with its amount and a list of facts. The wording of the rows is made by text
 * helpers; the code here decides which panels appear and what stands in for a missing record. It
 * keeps no state.
 */
import { StyleSheet, Text, View } from 'react-native';

import { textStyles } from '@/components/ui';
import { EvidenceFiles } from '@/components/work/finance/EvidenceFiles';
import { blockStyles, HrPanel } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { INVOICE_HANDLING_STATUS_TEXT } from '@/lib/work/invoices/labels';
import { isIssuedInvoice } from '@/lib/work/invoices/rules';
import {
  flowNodeText,
  handlingTime,
  invoiceFilesOf,
  invoiceRows,
  mergedCount,
  mergeItemTexts,
  orderRows,
  paymentRows,
  paymentStatusText,
  type InvoiceRow,
} from '@/lib/work/invoices/texts';
import type { InvoiceRequest, SellerLabel } from '@/lib/work/invoices/types';
import { formatCents } from '@/lib/work/kit/money';

import { InvoiceSteps } from './InvoiceSteps';

/** A request as finance matches it: the order, the money that paid it, and the invoice. */
export function InvoiceFlows({
  request,
  sellerLabel,
}: {
  request: InvoiceRequest;
  sellerLabel: SellerLabel;
}) {
  // For order and payment, undefined and null mean different things. Undefined leaves the panel
  // out altogether, while null draws it with a line saying that no record is linked. Folding the
  // two into one check would either hide that line or show it wrongly.
  const { progress, order, payment } = request;
  // 0 when there is nothing merged to show. The number then hides the panel of merged orders and
  // the note on the total.
  const merged = mergedCount(request);
  // With merged orders, the order and payment panels show one record each, so their titles say
  // that it is the first.
  const first = merged ? ' · 第一笔' : '';
  // An issued invoice without files gets one of two explanations: with an invoiceUrl the file
  // exists but cannot be read for now, and without one none was uploaded. Before issue an empty
  // list is normal and gets no remark.
  const files = invoiceFilesOf(request);

  return (
    <>
      {progress.length > 0 && (
        <HrPanel title="审批进度" subtitle={flowNodeText(request)}>
          <InvoiceSteps steps={progress} timeText={handlingTime} />
        </HrPanel>
      )}
      {merged > 0 && <MergedOrders request={request} />}
      {order !== undefined && (
        <HrPanel title={`订单记录（合同流${first}）`} subtitle={order?.title}>
          {order ? (
            <Facts amount={formatCents(order.amount)} rows={orderRows(order)} />
          ) : (
            <Text style={blockStyles.muted}>这张发票没有关联的订单记录</Text>
          )}
        </HrPanel>
      )}
      {payment !== undefined && (
        <HrPanel title={`支付记录（银行流${first}）`} subtitle={payment ? paymentStatusText(payment) : ''}>
          {payment ? (
            <Facts amount={formatCents(payment.amount)} rows={paymentRows(payment)} />
          ) : (
            <Text style={blockStyles.muted}>这张发票没有关联的支付记录</Text>
          )}
        </HrPanel>
      )}
      <HrPanel title="开票记录（发票流）" subtitle={INVOICE_HANDLING_STATUS_TEXT[request.status]}>
        <Facts
          amount={formatCents(request.amount) + (merged ? `（${formatNumber(merged)} 笔订单合计）` : '')}
          rows={invoiceRows(request, sellerLabel)}
        />
        <EvidenceFiles value={files} />
        {files.length === 0 && isIssuedInvoice(request) && (
          <Text style={blockStyles.muted}>
            {request.invoiceUrl ? '这张发票的文件暂时无法读取，请稍后再试' : '这张发票登记时没有上传发票文件'}
          </Text>
        )}
      </HrPanel>
    </>
  );
}

/**
 * The label is the key of its row, so labels within one list must differ. Each row is one
 * selectable text, which lets numbers be copied.
 */
function Facts({ amount, rows }: { amount: string; rows: InvoiceRow[] }) {
  return (
    <>
      <Text style={blockStyles.title}>{amount}</Text>
      <View style={styles.rows}>
        {rows.map(({ label, value }) => (
          <Text key={label} selectable style={styles.row}>
            <Text style={textStyles.detailMuted}>{`${label}：`}</Text>
            {value}
          </Text>
        ))}
      </View>
    </>
  );
}

/**
 * The total in the subtitle is the amount of the request, not a sum of the items, so the two agree
 * only if the data does. The count is the length of mergeItems.
 */
function MergedOrders({ request: { mergeItems, amount } }: { request: InvoiceRequest }) {
  return (
    <HrPanel
      title="包含订单"
      subtitle={`合并 ${formatNumber(mergeItems.length)} 笔 · 合计 ${formatCents(amount)}`}
    >
      {mergeItems.map((item, index) => {
        const { no, about } = mergeItemTexts(item);
        // The position serves as key, which is enough here because the rows hold no state.
        return (
          <View key={index} style={[blockStyles.divider, blockStyles.row]}>
            <View style={styles.order}>
              <Text selectable style={styles.row}>
                {no}
              </Text>
              <Text style={blockStyles.muted}>{about}</Text>
            </View>
            <Text style={styles.share}>{formatCents(item.amount)}</Text>
          </View>
        );
      })}
    </HrPanel>
  );
}

/**
 * The tabular digits in share have equal widths, which keeps the amounts of the merged orders
 * aligned.
 */
const styles = StyleSheet.create({
  rows: { gap: 2 },
  row: { ...textStyles.detail, lineHeight: 20 },
  order: { flex: 1 },
  share: { ...textStyles.label, fontVariant: ['tabular-nums'] },
});
