/*
 * Draws one invoice request as a card for a list, with its amount, state, seller and approval
 * node. It keeps no state and loads nothing: the data and the seller naming come from the caller,
 * and the single button passes control back through onOpen.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button } from '@/components/ui';
import { blockStyles, FilterRow, HrBadge, HrPanel } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { INVOICE_HANDLING_STATUS_TEXT } from '@/lib/work/invoices/labels';
import { invoiceFlowNodeText, issueLine } from '@/lib/work/invoices/texts';
import type { ListedInvoice, SellerLabel } from '@/lib/work/invoices/types';
import { formatCents } from '@/lib/work/kit/money';

interface InvoiceCardProps {
  request: ListedInvoice;
  sellerLabel: SellerLabel;
  onOpen: () => void;
}

/**
 * A status without an entry in the text table reads 未知, and a seller without a label reads 未指定, so
 * neither place is left blank. The merge badge starts at 2 orders; a mergeCount of 1 or 0 shows
 * none. The application date is the first ten characters of createdAt, which fits text that begins
 * with YYYY-MM-DD, and no time zone conversion takes place.
 */
export function InvoiceCard({ request, sellerLabel, onOpen }: InvoiceCardProps) {
  const { title, status, amount, mergeCount, taxNo } = request;
  return (
    <View role="group" aria-label={`${title} ${formatCents(amount)}`}>
      <HrPanel
        title={title}
        subtitle={`开票主体：${sellerLabel(request.sellerId, request.sellerName) || '未指定'}`}
        action={<HrBadge>{INVOICE_HANDLING_STATUS_TEXT[status] ?? '未知'}</HrBadge>}
      >
        <FilterRow>
          <Text style={blockStyles.title}>{formatCents(amount)}</Text>
          {mergeCount > 1 && <HrBadge tone="blue">{`合并 ${formatNumber(mergeCount)} 笔`}</HrBadge>}
        </FilterRow>
        <View style={styles.lines}>
          <Text style={blockStyles.body}>{issueLine(request)}</Text>
          {!!taxNo && <Text selectable style={blockStyles.body}>{`对方税号：${taxNo}`}</Text>}
          <Text style={blockStyles.muted}>
            {joined([`申请日期：${request.createdAt.slice(0, 10)}`, request.goodsName])}
          </Text>
          <Text style={blockStyles.muted}>{`审批节点：${invoiceFlowNodeText(request)}`}</Text>
        </View>
        <Button variant="outline" size="sm" title="查看申请与发票" onPress={onOpen} />
      </HrPanel>
    </View>
  );
}

const styles = StyleSheet.create({
  lines: { gap: 2 },
});
