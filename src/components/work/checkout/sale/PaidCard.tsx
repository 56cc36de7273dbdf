/*
 * Shows what happens next with a card that has been paid for, and gives access to its invoices.
 * The sale passes in the sold card, while the checkout supplies the invoice query and the card's
 * id. One query feeds the summary line, the button and the sheet, so a change made in the sheet
 * reloads all three.
 */
import { StyleSheet, Text } from 'react-native';

import { Button, Card, spacing, textStyles } from '@/components/ui';
import { CardInvoiceSheet } from '@/components/work/invoices/CardInvoiceSheet';
import { KV } from '@/components/work/kit';
import { useOpened } from '@/lib/dialog/useOpened';
import { usePaneNav } from '@/lib/navigation/pane';
import { CARD_CATEGORY } from '@/lib/cards/labels';
import { paidCardNotice } from '@/lib/work/cards/cardTexts';
import type { MemberCardDetail } from '@/lib/work/cards/types';
import { invoiceDetailHref } from '@/lib/work/invoices/links';
import { canSuggestTitles, cardInvoiceSummary } from '@/lib/work/invoices/rules';
import { useWorkStore } from '@/lib/workSession/workStore';

import type { CardCheckout } from './useCardCheckout';

/** The state of a card that was paid for, and its invoices. */
export function PaidCard({ sold, checkout }: { sold: MemberCardDetail; checkout: CardCheckout }) {
  // Without an invoice query the whole invoice block, sheet included, is left out.
  const { invoices, cardId } = checkout;
  const nav = usePaneNav();
  const canSuggest = useWorkStore((s) => canSuggestTitles(s.access));
  const [invoicing, setInvoicing] = useOpened(false);

  // Undefined until data has arrived. Once there is data its summary wins over the loading and
  // error texts, so a reload that keeps the old data doesn't make the line flicker.
  const summary = invoices?.data && cardInvoiceSummary(invoices.data);
  // `||` rather than `??`, so an empty error string also falls through to the advice to refresh.
  const unknown = invoices?.loading ? '查询中…' : invoices?.error || '暂时没查到，下拉刷新试试';

  // The invoice button needs at least one payment to act on. Its label offers to issue an invoice
  // while `openCount` is above 0, and merely to view them otherwise.
  return (
    <>
      <Card padded style={styles.card}>
        <Text style={styles.notice}>{paidCardNotice(sold.card.status, sold.payment?.reviewStatus)}</Text>
        <Button title="查看会员卡" variant="outline" onPress={checkout.openCard} />
      </Card>
      {invoices && (
        <Card padded style={styles.card}>
          <KV k="发票信息" v={summary?.text ?? unknown} />
          {!!invoices.data?.payments.length && (
            <Button
              title={summary?.openCount ? '开具发票' : '查看发票'}
              variant="outline"
              onPress={() => setInvoicing(true)}
            />
          )}
          <CardInvoiceSheet
            visible={invoicing}
            cardName={sold.card.name}
            forCourts={sold.card.category === CARD_CATEGORY.court}
            data={invoices.data}
            loading={invoices.loading}
            error={invoices.error}
            canSuggest={canSuggest}
            whereToCheck="开好后在这张会员卡的详情页「发票」一栏可以看到。"
            onClose={() => setInvoicing(false)}
            onChanged={invoices.reload}
            onViewInvoice={(invoiceId) => {
              // The sheet is closed before the push, so that it isn't left open over the invoice
              // page.
              setInvoicing(false);
              nav.push(invoiceDetailHref(cardId, invoiceId));
            }}
          />
        </Card>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.md },
  notice: { ...textStyles.label, lineHeight: 20 },
});
