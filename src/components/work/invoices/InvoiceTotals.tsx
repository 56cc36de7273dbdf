/*
 * Shows the count and sum of the listed invoices in one line, with links to the totals by seller
 * and to the monthly quota. The sheet with the seller totals is opened here, while the quota is
 * left to the caller.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';

import { Sheet, textStyles } from '@/components/ui';
import { blockStyles, FilterRow, LinkChip } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import type { InvoiceSummary, SellerLabel } from '@/lib/work/invoices/types';
import { formatCents } from '@/lib/work/kit/money';

import { invoiceStyles } from './invoiceStyles';

interface InvoiceTotalsProps {
  summary: InvoiceSummary;
  sellerLabel: SellerLabel;
  onQuota: () => void;
}

/**
 * Needs no more than a count and an amount, so it words the grand total and a single seller's
 * entry alike.
 */
const totalText = ({ count, amount }: InvoiceSummary['total']) =>
  `${formatNumber(count)} 笔 · ${formatCents(amount)}`;

export function InvoiceTotals({ summary, sellerLabel, onQuota }: InvoiceTotalsProps) {
  const { total, sellerTotals, quotaVisible } = summary;
  const [open, setOpen] = useState(false);
  // Set when there is exactly one seller, whose name then joins the line. From two on, a link
  // opens the list instead; with none, neither appears.
  const sole = sellerTotals.length === 1 ? sellerTotals[0] : undefined;

  return (
    <FilterRow>
      <Text style={[textStyles.label, invoiceStyles.grow]}>
        {joined([`共 ${totalText(total)}`, sole?.name && sellerLabel(sole.sellerId, sole.name)])}
      </Text>
      {sellerTotals.length > 1 && (
        <LinkChip label={`${formatNumber(sellerTotals.length)} 家主体合计`} onPress={() => setOpen(true)} />
      )}
      {quotaVisible && <LinkChip label="月度额度" onPress={onQuota} />}
      <Sheet visible={open} placement="center" title="各开票主体合计" onClose={() => setOpen(false)}>
        <View style={invoiceStyles.stack}>
          {sellerTotals.map((entry) => (
            <Text key={entry.sellerId} style={blockStyles.body}>
              {`${sellerLabel(entry.sellerId, entry.name) || '未指定'}：${totalText(entry)}`}
            </Text>
          ))}
        </View>
      </Sheet>
    </FilterRow>
  );
}
