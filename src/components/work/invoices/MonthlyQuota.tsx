/*
 * Shows the invoice quota of each seller for one month and lets staff with the right to do so
 * change it. Paging sets the month, and the month decides which summary is loaded. Pressing the
 * change button stores the seller being edited, which hides this sheet and opens the quota form in
 * its place; closing that form brings the list back.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, Chip, colors, Sheet, textStyles } from '@/components/ui';
import { blockStyles, QueryState, useMonth } from '@/components/work/kit';
import { useOpened } from '@/lib/dialog/useOpened';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import { quotaLine } from '@/lib/work/invoices/quota';
import { canChangeQuota } from '@/lib/work/invoices/rules';
import type { SellerInvoiceQuota } from '@/lib/work/invoices/types';
import type { SellerLabels } from '@/lib/work/invoices/useSellerLabels';
import { shiftMonth } from '@/lib/work/kit/monthText';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

import { invoiceStyles } from './invoiceStyles';
import { QuotaSheet } from './QuotaSheet';

interface MonthlyQuotaProps {
  visible: boolean;
  /** The list's filter; empty for every seller. */
  sellerId: string;
  labels: SellerLabels;
  /** Counts the list's changes. */
  revision: number;
  onClose: () => void;
  onChanged: () => unknown;
}

export function MonthlyQuota({ visible, sellerId, labels, revision, onClose, onChanged }: MonthlyQuotaProps) {
  const mayChange = useWorkStore((s) => canChangeQuota(s.access));
  // Kept apart from the month on screen, and without its setter, because it is the limit for
  // editing. If paging moved it too, the comparison below would hold for past months as well.
  const [thisMonth] = useMonth();
  const [month, setMonth] = useMonth();
  const [edited, setEdited] = useOpened<SellerInvoiceQuota | null>(null);
  // The list gives way to the quota form, so the two sheets are not open at once. The same flag
  // enables the query, which is thus off while the sheet is hidden or a quota is being edited.
  const shown = visible && !edited;
  const summary = useWorkQuery(financeReportsApi.invoiceSummary, [{ month }], {
    reloadKey: revision,
    enabled: shown,
  });
  // The filter holds the seller as text and the data may not, hence the conversion: 7 matches '7'.
  // An empty sellerId lets each seller through. Before the first data arrives this is undefined,
  // and no rows are drawn.
  const sellers = summary.data?.sellers.filter((seller) => !sellerId || String(seller.sellerId) === sellerId);

  // The change button needs both the right and a month that is not past. As text, months compare
  // correctly only with the year first and two digits for the month, since '09' sorts before '10'
  // but '9' does not.
  return (
    <>
      <Sheet visible={shown} placement="center" title={`${month} 系统月度额度`} onClose={onClose}>
        <View style={invoiceStyles.stack}>
          <View style={blockStyles.row}>
            <Chip size="sm" label="‹ 上个月" onPress={() => setMonth(shiftMonth(month, -1))} />
            <Text style={blockStyles.title}>{month}</Text>
            <Chip size="sm" label="下个月 ›" onPress={() => setMonth(shiftMonth(month, 1))} />
          </View>
          <Text style={blockStyles.muted}>
            系统配置额度，不是电子税务局实时额度。改某个月，这个月及以后（到下一个单独改过的月份之前）都按新额度，之前的月份不变；过去的月份不能改。
          </Text>
          <QueryState query={summary} />
          {sellers?.map((seller) => {
            // The short label is for the row and its spoken name; the quota form gets the full
            // one. A disabled seller stays in the list, marked as such.
            const name = labels.short(seller.sellerId, seller.name);
            return (
              <View
                key={seller.sellerId}
                role="group"
                aria-label={name}
                style={[blockStyles.divider, blockStyles.row]}
              >
                <View style={styles.texts}>
                  <Text style={textStyles.label}>{seller.enabled ? name : `${name}（停用）`}</Text>
                  <Text style={[blockStyles.muted, seller.exceeded && styles.exceeded]}>
                    {quotaLine(seller)}
                  </Text>
                </View>
                {mayChange && month >= thisMonth && (
                  <Button variant="outline" size="sm" title="修改" onPress={() => setEdited(seller)} />
                )}
              </View>
            );
          })}
        </View>
      </Sheet>
      {edited && (
        <QuotaSheet
          seller={edited}
          label={labels.full(edited.sellerId, edited.name)}
          month={month}
          onClose={() => setEdited(null)}
          onChanged={onChanged}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  texts: { flex: 1, gap: 2 },
  exceeded: { color: colors.accent },
});
