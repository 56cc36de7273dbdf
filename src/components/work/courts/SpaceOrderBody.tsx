/*
 * Renders the detail of one court booking as a column of cards: heading, actions, member, payment,
 * an optional receipt card and the log. The booking and its logs arrive as props; the body itself
 * reads only the slot detail, at the moment a change of slot is asked for. Two pieces of local
 * state, the invite and that slot detail, give the share sheet and the change sheet their content.
 * The caller's `reload` is handed to the actions and run after a saved change, so fresh data comes
 * back down through the props.
 */
import { router, type Href } from 'expo-router';
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Card, colors, font, Icon, RetryLine, showAlert, spacing, textStyles } from '@/components/ui';
import { PayCountdown } from '@/components/work/checkout/PayCountdown';
import { ReceiptPrintCard } from '@/components/work/checkout/ReceiptPrintCard';
import { InviteShareSheet } from '@/components/work/home/InviteShareSheet';
import {
  Hint,
  humanDate,
  humanDateTime,
  KV,
  Pill,
  SectionCard,
  useToday,
  ValueRow,
} from '@/components/work/kit';
import { useOpened } from '@/lib/dialog/useOpened';
import { useAction } from '@/lib/load/useAction';
import type { Load } from '@/lib/load/useLoad';
import { receiptPrintable } from '@/lib/work/checkout/receipts';
import type { SpaceOrder, SpaceOrderLog } from '@/lib/work/courts/order';
import { actionTarget } from '@/lib/work/courts/orderActions';
import {
  awaitsArrival,
  cancelRemarkOf,
  collectionText,
  isOneDay,
  isPending,
  offerText,
  orderPill,
  paymentInvite,
  resourceLines,
  spaceLogLine,
} from '@/lib/work/courts/orderDetail';
import {
  batchUnpaidText,
  isoTime,
  leavesUnpaid,
  orderDueText,
  orderPaidText,
} from '@/lib/work/courts/orderTexts';
import type { SpaceResourceDetail } from '@/lib/work/courts/types';
import { useFinanceRight } from '@/lib/work/core/useFinanceRight';
import * as businessApi from '@/lib/work/facades/businessApi';
import { paymentHref } from '@/lib/work/finance/links';
import type { InviteContent } from '@/lib/work/home/invite';
import { memberHref } from '@/lib/work/members/links';
import { useWorkStore } from '@/lib/workSession/workStore';

import { SpaceChangeSheet } from './SpaceChangeSheet';
import { SpaceOrderActions } from './SpaceOrderActions';
import { SpacePhone } from './SpacePhone';

interface SpaceOrderBodyProps {
  booking: SpaceOrder;
  /**
   * Loaded apart from the booking, so the body can be on screen while the logs are still being
   * read or have failed.
   */
  logs: Load<SpaceOrderLog[]>;
  reload: () => Promise<unknown>;
  /**
   * Run before a link pushes its route. `SpaceOrderSheet` passes its close handler here; without a
   * handler the link only pushes.
   */
  onLeave?: () => void;
}

export function SpaceOrderBody({ booking, logs, reload, onLeave }: SpaceOrderBodyProps) {
  const portal = useWorkStore((s) => s.portal);
  // The hook stands on the left of `&&` so that it runs on every render. With the operands swapped
  // it would be skipped for the sales portal, which breaks React's rule on hook order. That portal
  // gets no payment link even when the right is held.
  const seesPayments = useFinanceRight('payments') && portal !== 'sales';
  const [invite, setInvite] = useState<InviteContent | null>(null);
  // Holds the slot detail itself and not a flag: the change sheet is mounted only while this is
  // set.
  const [changing, setChanging] = useOpened<SpaceResourceDetail | null>(null);
  const reading = useAction();
  const { order, member, payment, card } = booking;
  const pending = isPending(order);
  // The first resource with a usable id, so ids of undefined, 41 and 42 give 41. With none,
  // `onChange` is left undefined and the actions get no way to move the booking.
  const slotId = booking.resources.find(({ id }) => id)?.id;
  const paymentId = payment?.id;
  // Taken from the logs and not from the order, so the remark row depends on the logs having
  // loaded; until then an empty list is searched.
  const cancelRemark = cancelRemarkOf(logs.data ?? []);
  const receipt = receiptPrintable('space', order.status);

  // Leaves first and pushes second, so that a sheet holding this body is told to close before the
  // next screen opens.
  function open(href: Href) {
    onLeave?.();
    router.push(href);
  }

  // Reads the slot again instead of using the booking on screen, which may be out of date by the
  // time the button is pressed.
  const openChange = (id: number) =>
    reading.run({
      request: () => businessApi.resourceDetail(id),
      onDone(detail) {
        // The slot must still belong to this order. If order 7 is on screen and the slot now
        // belongs to order 9, or to none, the ids differ, so the alert is shown and the change
        // sheet stays closed.
        if (detail.order?.id === order.id) setChanging(detail);
        else void showAlert('无法换场', '这笔订单的场地时段已经释放或被重新预定，请刷新后再看。');
      },
      onError: '读取时段失败',
    });

  // Closes the sheet before reloading, and returns the reload's promise to the sheet that called
  // it.
  function changeSaved() {
    setChanging(null);
    return reload();
  }

  // The actions are keyed by order id and status, so a new status remounts them and drops the
  // local state they held for the old one. The completion time is left blank while the order is
  // pending, whatever the payment says.
  return (
    <View style={styles.body}>
      <Head booking={booking} />
      <SectionCard title="订单操作">
        <SpaceOrderActions
          key={`${order.id}:${order.status}`}
          target={actionTarget(booking)}
          onShare={() => setInvite(paymentInvite(booking))}
          onChange={slotId ? () => openChange(slotId) : undefined}
          onDone={reload}
          onLeave={onLeave}
        />
        {reading.busy && <Hint style={styles.reading}>正在读取可换时段…</Hint>}
      </SectionCard>
      <SectionCard title="会员信息">
        <LinkRow
          label="会员姓名"
          text={member?.name || '未登记'}
          onPress={member?.id ? () => open(memberHref(portal, member.id)) : undefined}
        />
        <ValueRow label="手机号码" control={<SpacePhone phone={member?.phone} />} style={styles.centred} />
        {!!member?.remark && <KV k="会员备注" v={member.remark} />}
      </SectionCard>
      <SectionCard title="支付信息">
        <LinkRow
          label="支付ID"
          text={String(paymentId ?? '')}
          name="查看支付详情"
          onPress={paymentId && seesPayments ? () => open(paymentHref(paymentId)) : undefined}
        />
        <KV k="收款方式" v={collectionText(booking)} />
        <KV k="应付" v={orderDueText(order, card?.itemType)} />
        <KV k="支付金额" v={orderPaidText(order, payment)} strong />
        <KV k="是否使用优惠" v={offerText(order)} />
        <KV k="预定时间" v={humanDateTime(order.createdAt, true)} />
        <KV k="完成时间" v={pending ? '' : humanDateTime(isoTime(payment?.paidAt), true)} />
        <KV k="支付备注" v={booking.paymentRemark || payment?.reviewRemark} />
        <KV k="订单备注" v={booking.orderRemark} />
        {pending && <PayCountdown expiresAt={booking.payExpiresAt} />}
        {leavesUnpaid(booking) && (
          <KV k="同批待支付" v={`${batchUnpaidText(booking)}${pending ? '（点「支付」可合并收款）' : ''}`} />
        )}
        {!!cancelRemark && <KV k="取消备注" v={cancelRemark} />}
      </SectionCard>
      {receipt.show && (
        <ReceiptPrintCard kind="space" id={order.id} stadiumId={order.stadiumId} pending={receipt.pending} />
      )}
      <SectionCard title="日志">
        <Logs logs={logs} />
      </SectionCard>
      <InviteShareSheet content={invite} onClose={() => setInvite(null)} />
      {changing && (
        <SpaceChangeSheet detail={changing} onClose={() => setChanging(null)} onSaved={changeSaved} />
      )}
    </View>
  );
}

function Head({ booking }: { booking: SpaceOrder }) {
  const { order, resourceDate } = booking;
  const today = useToday();
  const pill = orderPill(order);
  // A single day gets its friendly form in brackets, while a longer span is printed as it is. A
  // missing date leaves a falsy entry that the filter below drops. Each line's text is also its
  // React key, so two equal lines would clash.
  const lines = [
    resourceDate &&
      `日期：${resourceDate}${isOneDay(resourceDate) ? `（${humanDate(resourceDate, today)}）` : ''}`,
    `门店：${booking.stadium?.name || '—'}`,
    ...resourceLines(booking),
  ];
  return (
    <Card padded style={styles.head}>
      <View style={styles.number}>
        <Text selectable style={textStyles.captionMuted}>{`订单编号：${order.orderNo}`}</Text>
        {pill && <Pill {...pill} />}
      </View>
      <Text style={textStyles.title}>{`订单名称：${booking.bookingContent || order.title}`}</Text>
      {lines.filter(Boolean).map((line) => (
        <Text key={line} style={textStyles.detailMuted}>
          {line}
        </Text>
      ))}
      {awaitsArrival(order) && !!order.arrivalPayExpireAt && (
        <Hint tone="warn">{`到店支付，场地保留至 ${humanDateTime(order.arrivalPayExpireAt, true)}`}</Hint>
      )}
    </Card>
  );
}

/**
 * Falls back to a plain row when there is no `onPress`. Callers use this for a missing id or a
 * missing right, so the value stays readable without looking like a link.
 */
function LinkRow({
  label,
  text,
  name,
  onPress,
}: {
  label: string;
  text: string;
  /**
   * Spoken name of the link, for a text such as a bare payment number that says little by itself.
   */
  name?: string;
  onPress?: () => void;
}) {
  if (!onPress) return <KV k={label} v={text} />;
  const link = (
    <Pressable role="link" aria-label={name} onPress={() => onPress()} style={styles.link}>
      <Text style={textStyles.link}>{text}</Text>
      <Icon name="chevron-forward" size={14} color={colors.primary} />
    </Pressable>
  );
  return <ValueRow label={label} control={link} style={styles.centred} />;
}

function Logs({ logs: { data, error, reload } }: Pick<SpaceOrderBodyProps, 'logs'>) {
  // Data is tested before the error, so logs already in hand stay visible when both are present.
  // The retry line appears only when there is nothing to show.
  if (!data) return error ? <RetryLine error={error} onRetry={reload} /> : <Hint>正在读取…</Hint>;
  if (data.length === 0) return <Hint>暂无操作日志（会员自己下的单、较早的订单没有记录）</Hint>;
  return data.map((log) => {
    const { title, note } = spaceLogLine(log);
    return (
      <View key={log.id} style={styles.log}>
        <Text style={textStyles.label}>
          {title}
          <Text style={styles.byline}>
            {`\u3000${log.staffName || '系统'} · ${humanDateTime(log.createdAt, true)}`}
          </Text>
        </Text>
        {!!note && (
          <Text selectable style={textStyles.captionMuted}>
            {note}
          </Text>
        )}
      </View>
    );
  });
}

/**
 * The byline is nested in the label's `Text` and would inherit its weight, so it sets the regular
 * one after spreading the caption style.
 */
const styles = StyleSheet.create({
  body: { gap: 10 },
  head: { gap: 6 },
  number: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 6,
  },
  reading: { marginTop: spacing.sm },
  centred: { alignItems: 'center' },
  link: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 2 },
  log: { gap: 2, paddingVertical: 5 },
  byline: { ...textStyles.captionMuted, fontWeight: font.weight.regular },
});
