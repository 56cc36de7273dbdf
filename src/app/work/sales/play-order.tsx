/*
 * Shows a single enrollment with its order, play, payment and log. The enrollment isn't requested
 * on its own: the route names the play as well, and the row is looked up in that play's list. The
 * log is queried by the enrollment's id and joins the same `refresh`. If the row is missing, the
 * screen must first tell an outdated list from a record that doesn't exist.
 */
import type { Href } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Card, RetryLine, TextAction } from '@/components/ui';
import { PayCountdown } from '@/components/work/checkout/PayCountdown';
import { ReceiptPrintCard } from '@/components/work/checkout/ReceiptPrintCard';
import { humanDateTime, KV, MissingRecord, Pill, ValueRow, WorkScreen } from '@/components/work/kit';
import { CustomerPhone } from '@/components/work/leads/CustomerPhone';
import { PlayLog } from '@/components/work/plays/PlayLog';
import { PlayOrderActions } from '@/components/work/plays/PlayOrderActions';
import { playStyles } from '@/components/work/plays/playStyles';
import { usePaneNav, useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import { receiptPrintable } from '@/lib/work/checkout/receipts';
import { useFinanceRight } from '@/lib/work/core/useFinanceRight';
import * as playsApi from '@/lib/work/facades/playsApi';
import { paymentChannelLabel } from '@/lib/work/finance/labels';
import { paymentHref } from '@/lib/work/finance/links';
import { NO_PLAY, PLAY_PAYMENT_STATUS, PLAY_WAIT_STATUS } from '@/lib/work/plays/labels';
import { playLinks } from '@/lib/work/plays/links';
import { playOrderRemark } from '@/lib/work/plays/logs';
import { isUnpaid, isWaiting, playRecordState } from '@/lib/work/plays/rules';
import {
  discountText,
  orderNumberText,
  orderTimeText,
  paidText,
  playHours,
  playMemberName,
  playTransferText,
  signText,
  yuanOrDash,
} from '@/lib/work/plays/texts';
import type { PlayEnrollment } from '@/lib/work/plays/types';
import { usePlayPage, useStoreName } from '@/lib/work/plays/usePlay';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

const TITLE = '约球记录详情';

export default function PlayOrderDetailScreen() {
  const params = useScreenParams();
  // The enrollment's id; the play's comes separately as `playId` and is what loads the list.
  const id = routeId(params.id);
  const storeName = useStoreName();

  const logQuery = useWorkQuery(playsApi.playOrderLogs, [id ?? 0], { enabled: id !== null, cached: true });
  const { play, enrollments, log, refreshing, refresh } = usePlayPage(routeId(params.playId), logQuery);
  // The list that the play's detail left behind may be older than this enrollment.
  const [cached] = useState(enrollments.data);

  const plan = play.data;
  // Undefined both when the list hasn't arrived and when it lacks the id.
  const row = enrollments.data?.find((enrollment) => enrollment.id === id);
  const error = play.error || enrollments.error;
  if (!plan || !row) {
    // Compares the arrays by identity, not content. Say the list left behind holds enrollments 1
    // to 4 and this is 5: as long as it is the same array, the screen counts as loading, and once
    // another array comes without 5, the empty text appears. An error ends the waiting, or it
    // would be hidden behind a loading state.
    const isStale = cached !== null && enrollments.data === cached && !error;
    return (
      <MissingRecord
        title={TITLE}
        load={{
          loading: play.loading || enrollments.loading || isStale,
          refreshing,
          error,
          reload: refresh,
        }}
        empty={{ ...NO_PLAY, icon: 'receipt-outline', title: '没有找到这条约球记录' }}
      />
    );
  }

  // Judged by the order's status, while the print card also needs an order id, as it prints the
  // order and not the enrollment.
  const receipt = receiptPrintable('play', row.orderStatus);
  // An error beside existing data adds a retry line and leaves the record readable. The remark
  // comes from the row first and from the log only if the row has none, so it may appear later
  // than the rest.
  return (
    <WorkScreen title={TITLE} onRefresh={refresh} refreshing={refreshing}>
      {!!error && <RetryLine error={error} onRetry={refresh} />}
      <Card padded>
        <KV k="订单记录" v={orderNumberText(row)} />
        <KV k="姓名" v={playMemberName(row)} />
        <ValueRow
          label="电话"
          control={row.memberPhone ? <CustomerPhone phone={row.memberPhone} /> : undefined}
        />
        <ValueRow label="订单状态" control={<StatePills row={row} />} />
        <KV k="签到状态" v={signText(row)} />
        {plan.isAlternate && <KV k="是否转让" v={playTransferText(row)} />}
        {!!row.waitlistRemark && !!row.waitlistStatus && <KV k="候补备注" v={row.waitlistRemark} />}
        <PlayOrderActions plan={plan} row={row} onChanged={refresh} />
      </Card>
      <Card padded>
        <KV k="门店" v={storeName(plan.stadiumId)} />
        <LinkRow label="约球名称" text={plan.name} href={playLinks(plan).detail} />
        <KV k="约球日期" v={plan.date} />
        <KV k="约球时间" v={playHours(plan)} />
        <KV k="预订时间" v={orderTimeText(row, true)} />
      </Card>
      <PaymentFacts row={row} remark={row.orderRemark || playOrderRemark(log)} />
      {row.orderId !== null && receipt.show && (
        <ReceiptPrintCard kind="play" id={row.orderId} stadiumId={plan.stadiumId} pending={receipt.pending} />
      )}
      <PlayLog title="日志" entries={log} />
    </WorkScreen>
  );
}

/**
 * Can show two pills: the place on the waitlist, if the row is waiting, and the state of the
 * record itself.
 */
function StatePills({ row }: { row: PlayEnrollment }) {
  // False for a row that isn't waiting, and undefined for a status without an entry; neither draws
  // a pill. A null status reads entry 0.
  const wait = isWaiting(row) && PLAY_WAIT_STATUS[row.waitlistStatus ?? 0];
  const { text, tint } = playRecordState(row);
  return (
    <View style={playStyles.line}>
      {wait && <Pill {...wait} />}
      <Pill text={text} tint={tint} />
    </View>
  );
}

/**
 * Lists what was paid and how. The remark is passed in since it may stem from the log, which the
 * row doesn't hold.
 */
function PaymentFacts({ row, remark }: { row: PlayEnrollment; remark: string }) {
  const { paymentId, cardId, paymentProvider } = row;
  // Decides only whether the payment's id is a link: without the right it is still shown, as plain
  // text. A row without a payment id takes the plain branch too. Further down, a card id wins over
  // the provider as the way of payment and links to that card, and the countdown appears just for
  // unpaid rows.
  const seesPayments = useFinanceRight('payments');
  return (
    <Card padded>
      {!!remark && <KV k="订单备注" v={remark} />}
      {paymentId && seesPayments ? (
        <LinkRow
          label="支付ID"
          text={String(paymentId)}
          accessibilityLabel="查看支付详情"
          href={paymentHref(paymentId)}
        />
      ) : (
        <KV k="支付ID" v={paymentId} />
      )}
      {cardId ? (
        <LinkRow label="收款方式" text="会员卡" href={`/work/sales/member-card/${cardId}`} />
      ) : (
        <KV k="收款方式" v={paymentProvider && paymentChannelLabel(paymentProvider)} />
      )}
      <KV k="支付时间" v={humanDateTime(row.paidAt, true)} />
      <KV k="订单金额" v={yuanOrDash(row.amount)} />
      <KV k="支付金额" v={paidText(row)} />
      <KV k="是否使用优惠" v={discountText(row)} />
      <KV k="支付状态" v={PLAY_PAYMENT_STATUS[row.paymentStatus ?? 0]} />
      {!!row.paymentRemark && <KV k="支付备注" v={row.paymentRemark} />}
      {isUnpaid(row) && <PayCountdown expiresAt={row.payExpiresAt} />}
      <KV k="交易号" v={row.providerTxnId} />
    </Card>
  );
}

/**
 * `accessibilityLabel` is for texts that say little when read aloud, such as a bare payment id.
 */
interface LinkRowProps {
  label: string;
  text: string;
  href: Href;
  accessibilityLabel?: string;
}

/**
 * Pushes within the pane, so going back returns to this record.
 */
function LinkRow({ label, text, href, accessibilityLabel }: LinkRowProps) {
  const nav = usePaneNav();
  return (
    <ValueRow
      label={label}
      control={
        <TextAction
          label={text}
          accessibilityLabel={accessibilityLabel}
          onPress={() => nav.push(href)}
          style={styles.link}
        />
      }
    />
  );
}

const styles = StyleSheet.create({
  link: { flexShrink: 1 },
});
