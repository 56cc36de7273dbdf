/*
 * Shows one member card with its facts, usage, payments, invoices and log, and offers the
 * operations on it in the footer. The detail query decides the page as a whole, while usage and
 * invoice payments come from two further queries and fill their own sections. Portal, current
 * store and rights then narrow what is offered, down to a view-only page for a card of another
 * store. A footer action either opens a sheet, whose name is kept in this page's state, or leads
 * to another screen.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, Card, colors, LoadFace, spacing, textStyles } from '@/components/ui';
import { CardOperationSheet } from '@/components/work/cards/CardOperationSheet';
import { CardFacts, CardInvoices, CardUsage, Facts } from '@/components/work/cards/cardSections';
import { RefundApplySheet } from '@/components/work/cards/RefundApplySheet';
import {
  FilterRow,
  humanDateTime,
  LinkChip,
  MissingRecord,
  OperationLog,
  SectionCard,
  WorkScreen,
} from '@/components/work/kit';
import { useOpened } from '@/lib/dialog/useOpened';
import { usePaneNav, useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import { cardsChanged } from '@/lib/work/cards/api';
import {
  cardActions,
  checkoutHref,
  paymentRows,
  recordLinks,
  waitingNotice,
  withHolder,
  type CardAction,
  type CardSheetName,
} from '@/lib/work/cards/detail';
import type { HistoryScope, MemberCardDetail } from '@/lib/work/cards/types';
import { invoiceApplyAllowed } from '@/lib/work/core/permissions';
import { mayOpen } from '@/lib/work/core/screenRights';
import * as membersApi from '@/lib/work/facades/membersApi';
import * as salesApi from '@/lib/work/facades/salesApi';
import { memberBase } from '@/lib/work/leads/links';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

const NO_CARD = { icon: 'card-outline', title: '会员卡不存在' } as const;

export default function MemberCardDetailScreen() {
  const params = useScreenParams();
  const id = routeId(params.id);
  // Only the exact word "authorized" widens the scope. Anything else found in the route counts as
  // no scope given.
  const historyScope = params.historyScope === 'authorized' ? 'authorized' : undefined;
  // The key gives each card a page of its own, so a sheet opened for card 5 is not still open when
  // the route moves to card 6.
  return id ? (
    <CardPage key={id} id={id} historyScope={historyScope} opensInvoice={params.openInvoice === '1'} />
  ) : (
    <MissingRecord title="会员卡" empty={NO_CARD} />
  );
}

interface CardPageProps {
  id: number;
  historyScope: HistoryScope;
  opensInvoice: boolean;
}

function CardPage({ id, historyScope, opensInvoice }: CardPageProps) {
  const portal = useWorkStore((s) => s.portal);
  const stadiumId = useWorkStore((s) => s.stadiumId);
  const mayInvoice = useWorkStore((s) => invoiceApplyAllowed(s.access));
  // Selling is tied to the right to open the recharge screen under this portal's member base, so
  // the button and that screen follow the same rule.
  const maySell = useWorkStore((s) => mayOpen(`${memberBase(s.portal)}/recharge`, s.access, s));
  const rightsKnown = useWorkStore((s) => s.access !== null);

  // The detail is asked again whenever cardsChanged is announced, so an operation that changes the
  // card shows up here without a manual refresh.
  const load = useWorkQuery(membersApi.cardDetail, [id, historyScope], {
    cached: true,
    reloadOn: cardsChanged,
  });
  const detail = load.data;
  // Applies to the store portal only: with store 3 selected, a card of store 7 can be looked at
  // but not worked on. Until the detail has arrived this is false, which is why handlesMoney tests
  // the detail again for itself.
  const viewOnly = portal === 'store' && !!detail && detail.card.stadiumId !== stadiumId;
  const handlesMoney = !!detail && !viewOnly && portal !== 'coach';
  const usage = useWorkQuery(salesApi.consumeLogs, [{ cardId: id, historyScope }], { cached: true });
  // Waits for the detail, because handlesMoney is false without it. The same two conditions guard
  // the invoice section below, so the request is enabled just when that section can be shown.
  const invoices = useWorkQuery(salesApi.cardInvoicePayments, [id], {
    cached: true,
    enabled: handlesMoney && mayInvoice,
  });
  const refresh = () => [load, usage, invoices].forEach((one) => void one.refresh());

  const { push } = usePaneNav();
  const [open, setOpen] = useOpened<CardSheetName | null>(null);
  // Masks an open sheet instead of clearing it: if the page turns view-only, for instance after a
  // switch of store, both sheets receive null and close.
  const shown = viewOnly ? null : open;
  // Access is null until it is known. The footer stays empty for that time, so that no button is
  // offered on rights that are still undecided.
  const actions = detail && rightsKnown ? cardActions(detail, portal, maySell) : [];
  // An action carries either a sheet name or an address, and testing for the sheet key tells the
  // two apart for the type checker as well.
  const act = (action: CardAction) => ('sheet' in action ? setOpen(action.sheet) : push(action.href));

  // LoadFace gets refresh in place of the query's own reload, so a retry asks for usage and
  // invoices too. Both sheets stay mounted inside it and are driven by their card: a card opens
  // them, null closes them.
  return (
    <WorkScreen
      title={detail?.card.name ?? '会员卡'}
      onRefresh={refresh}
      refreshing={load.refreshing}
      footer={
        viewOnly ? (
          <Text style={styles.viewOnly}>跨店卡片仅供查看；办理业务请先在工作台切换到该卡所属门店。</Text>
        ) : (
          actions.length > 0 && <Footer actions={actions} onPress={act} />
        )
      }
    >
      <LoadFace load={{ ...load, reload: refresh }} errorTitle={load.error} empty={NO_CARD}>
        {(detail) => (
          <>
            <CardFacts detail={detail} />
            <Notice text={waitingNotice(detail)} />
            <Links links={recordLinks(detail.card, portal)} />
            <CardUsage card={detail.card} usage={usage} />
            <SectionCard
              title="支付与成交体验"
              action={detail.order && handlesMoney ? '支付详情' : undefined}
              onAction={() => push(checkoutHref(id))}
            >
              <Facts rows={paymentRows(detail)} />
            </SectionCard>
            {handlesMoney && mayInvoice && (
              <CardInvoices card={detail.card} invoices={invoices} initiallyOpen={opensInvoice} />
            )}
            <Log logs={detail.operationLogs} />
            <RefundApplySheet
              card={shown === 'refund' ? withHolder(detail.card, detail.member) : null}
              onClose={() => setOpen(null)}
            />
            <CardOperationSheet
              card={shown === 'operation' ? detail.card : null}
              onClose={() => setOpen(null)}
            />
          </>
        )}
      </LoadFace>
    </WorkScreen>
  );
}

/**
 * The double negation matters: an empty string would otherwise be returned as it is, and React
 * Native wants text inside a Text element. False draws nothing.
 */
const Notice = ({ text }: { text: string }) =>
  !!text && (
    <Card padded flat style={styles.notice}>
      <Text style={styles.noticeText}>{text}</Text>
    </Card>
  );

/**
 * The comparison yields false for an empty list. The bare length would yield 0, which React draws
 * as text.
 */
function Links({ links }: { links: ReturnType<typeof recordLinks> }) {
  const { push } = usePaneNav();
  return (
    links.length > 0 && (
      <FilterRow style={styles.links}>
        {links.map(({ label, href }) => (
          <LinkChip key={label} label={label} onPress={() => push(href)} />
        ))}
      </FilterRow>
    )
  );
}

const Log = ({ logs }: { logs: MemberCardDetail['operationLogs'] }) =>
  logs.length > 0 && (
    <SectionCard title="操作日志">
      <OperationLog
        lines={logs.map(({ id, action, operatorName, operatedAt, content }) => ({
          id,
          title: action,
          meta: [operatorName, humanDateTime(operatedAt)],
          note: content,
        }))}
      />
    </SectionCard>
  );

/**
 * Titles serve as keys, so two actions in one footer must not share a title. The buttons grow to
 * share a line and wrap onto the next when they do not fit.
 */
function Footer({ actions, onPress }: { actions: CardAction[]; onPress: (action: CardAction) => void }) {
  return (
    <View style={styles.footer}>
      {actions.map((action) => (
        <Button
          key={action.title}
          title={action.title}
          variant={action.outline ? 'outline' : undefined}
          onPress={() => onPress(action)}
          style={styles.button}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  notice: { backgroundColor: colors.primarySoft },
  noticeText: { ...textStyles.detail, lineHeight: 20 },
  links: { columnGap: spacing.lg, paddingHorizontal: spacing.xs },
  viewOnly: { ...textStyles.captionMuted, paddingVertical: spacing.sm, textAlign: 'center' },
  footer: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  button: { flexGrow: 1, flexShrink: 1, paddingHorizontal: spacing.sm },
});
