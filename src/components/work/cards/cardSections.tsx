// The sections of a card's page.
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Card, colors, Icon, RetryLine, spacing, textStyles } from '@/components/ui';
import { CardInvoiceSheet } from '@/components/work/invoices/CardInvoiceSheet';
import { Hint, KV, Pill, SectionCard, useToday, ValueRow } from '@/components/work/kit';
import { CustomerPhone } from '@/components/work/leads/CustomerPhone';
import { CARD_CATEGORY } from '@/lib/cards/labels';
import { useOpened } from '@/lib/dialog/useOpened';
import type { Load } from '@/lib/load/useLoad';
import { usePaneNav } from '@/lib/navigation/pane';
import { cardWorthText } from '@/lib/work/cards/cardTexts';
import {
  detailPill,
  identityRows,
  mayHaveUses,
  moreRows,
  usageActionText,
  USES_SHOWN,
  worthRows,
  type FactRow,
} from '@/lib/work/cards/detail';
import type { CardConsumeLog, MemberCardDetail, WorkMemberCard } from '@/lib/work/cards/types';
import { NO_USAGE } from '@/lib/work/cards/usage';
import { canWorkAction } from '@/lib/work/core/permissions';
import { invoiceDetailHref } from '@/lib/work/invoices/links';
import { cardInvoiceSummary } from '@/lib/work/invoices/rules';
import type { CardInvoiceInfo } from '@/lib/work/invoices/types';
import { useWorkStore } from '@/lib/workSession/workStore';

import { CardUsageDetailSheet, CardUsageRow, CardUsageSheet } from './usageSheets';

/**
 * Returns the rows without a wrapper, so they lie directly in the parent's layout. The label is
 * the key and must be unique within one list.
 */
export const Facts = ({ rows }: { rows: readonly FactRow[] }) =>
  rows.map(([label, value]) => <KV key={label} k={label} v={value} />);

/**
 * The phone number sits between two lists of facts and is drawn apart from them, because it needs
 * a control of its own and not just a text.
 */
export function CardFacts({ detail }: { detail: MemberCardDetail }) {
  const { card, member } = detail;
  // The extra rows are not even worked out until they are unfolded.
  const [expanded, setExpanded] = useState(false);
  const pill = detailPill(detail);
  // The member's record wins whenever there is one, even if its phone is empty. The number on the
  // card is used only when no member came with the detail.
  const phone = member ? member.phone : card.memberPhone;
  return (
    <Card padded>
      <View style={styles.row}>
        <Text style={styles.name}>{card.name}</Text>
        {pill && <Pill {...pill} />}
      </View>
      <Text style={styles.worth}>{cardWorthText(card)}</Text>
      <Facts rows={identityRows(detail)} />
      <ValueRow
        label="手机号码"
        control={phone ? <CustomerPhone phone={phone} textStyle={textStyles.detail} /> : undefined}
      />
      <Facts rows={worthRows(detail)} />
      <Pressable
        role="button"
        aria-label="更多卡信息"
        aria-expanded={expanded}
        onPress={() => setExpanded(!expanded)}
        style={[styles.row, styles.more]}
      >
        <Text style={textStyles.label}>更多卡信息</Text>
        <Icon name={expanded ? 'chevron-up' : 'chevron-down'} size={16} color={colors.inkTertiary} />
      </Pressable>
      {expanded && <Facts rows={moreRows(detail)} />}
    </Card>
  );
}

/**
 * Shows the latest part of a card's usage and opens the full list or one entry in a sheet. The
 * section and the list sheet share one load, so they agree on entries, progress and errors.
 */
export function CardUsage({ card, usage }: { card: WorkMemberCard; usage: Load<CardConsumeLog[]> }) {
  const { data, loading, error, reload } = usage;
  const today = useToday();
  const [listing, setListing] = useState(false);
  // Holds the entry itself and not its position, so a reload cannot swap the one being looked at.
  const [opened, setOpened] = useState<CardConsumeLog | null>(null);
  // Entries of type `card` are dropped before anything is counted. Five logs with one of them give
  // 4 in the action text, in the preview and in the sheet alike. Without data the list is empty.
  const logs = data?.filter(({ orderType }) => orderType !== 'card') ?? [];
  // Hides the section when there is nothing to show and the card may not have uses. A card that
  // may have them keeps it, for the progress, the error or the empty text. The return has to stay
  // below the hooks.
  if (logs.length === 0 && !mayHaveUses(card)) return null;
  return (
    <SectionCard title="使用记录" action={usageActionText(logs.length)} onAction={() => setListing(true)}>
      {!!error && <RetryLine error={error} onRetry={reload} />}
      {!error && logs.length === 0 && <Hint>{loading ? '加载中…' : NO_USAGE}</Hint>}
      {logs.slice(0, USES_SHOWN).map((log, index) => (
        <CardUsageRow
          key={log.id}
          log={log}
          today={today}
          divider={index > 0}
          onPress={() => setOpened(log)}
        />
      ))}
      <CardUsageSheet
        visible={listing}
        cardName={card.name}
        logs={logs}
        loading={loading}
        error={error}
        onClose={() => setListing(false)}
      />
      <CardUsageDetailSheet log={opened} onClose={() => setOpened(null)} />
    </SectionCard>
  );
}

interface CardInvoicesProps {
  card: WorkMemberCard;
  invoices: Load<CardInvoiceInfo>;
  /**
   * Passed on to `useOpened` for the state of the invoice sheet.
   */
  initiallyOpen: boolean;
}

/**
 * Sums up how far a card's payments are invoiced and leads to the sheet with the details. A change
 * made there calls `reload`, so the summary and the sheet both get the new state from the one
 * load.
 */
export function CardInvoices({ card, invoices, initiallyOpen }: CardInvoicesProps) {
  const { data, loading, error, reload } = invoices;
  const canSuggest = useWorkStore((s) => canWorkAction(s.access, 'invoices.view', ['finance:invoice:view']));
  // Needs the right to view invoices as well as an owner or finance workspace. It only adds the
  // sentence about the invoice search to the text given to the sheet.
  const hasSearch = useWorkStore((s) => s.workspace === 'owner' || s.workspace === 'finance') && canSuggest;
  const [open, setOpen] = useOpened(false, initiallyOpen);
  const { push } = usePaneNav();
  const { text, openCount } = cardInvoiceSummary(data);
  // With 2 open the action offers to invoice, and with 0 only to look. It is shown at all only if
  // at least one payment is known, so not while the first load runs.
  const action = openCount > 0 ? '开发票' : '查看开票情况';
  // Used only while there is no data. If a reload fails but earlier data is still held, its
  // summary stays beside the retry line.
  const unknown = loading ? '查询中…' : '暂时没查到，下拉刷新试试';
  return (
    <SectionCard
      title="发票"
      hint="发票按收款记录开，财务审核后开具"
      action={data?.payments.length ? action : undefined}
      onAction={() => setOpen(true)}
    >
      {!!error && <RetryLine error={error} onRetry={reload} />}
      <KV k="开票情况" v={data ? text : unknown} />
      <CardInvoiceSheet
        visible={open}
        cardName={card.name}
        forCourts={card.category === CARD_CATEGORY.court}
        data={data}
        loading={loading}
        error={error}
        canSuggest={canSuggest}
        whereToCheck={`开好后回到这张卡的详情页，「发票」一栏会显示已开票${hasSearch ? '；也可以在工作台「发票查询」里查看' : ''}。`}
        onClose={() => setOpen(false)}
        onChanged={reload}
        onViewInvoice={(invoiceId) => {
          // Closes the sheet before moving on, so that it is not left open over the invoice or on
          // the way back.
          setOpen(false);
          push(invoiceDetailHref(card.id, invoiceId));
        }}
      />
    </SectionCard>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.sm },
  name: { ...textStyles.heading, flex: 1 },
  worth: { ...textStyles.figure, marginVertical: spacing.sm, color: colors.primary },
  more: {
    marginTop: 6,
    paddingTop: 10,
    paddingBottom: 2,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
});
