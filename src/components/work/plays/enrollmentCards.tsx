// An enrollment as the play's detail, the records and the waitlist each show it.
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, Card, textStyles } from '@/components/ui';
import { humanDateTime, Pill } from '@/components/work/kit';
import { CustomerPhone } from '@/components/work/leads/CustomerPhone';
import { usePaneNav } from '@/lib/navigation/pane';
import { ON_OFFER, WAIT_KIND_PILLS } from '@/lib/work/plays/labels';
import { playOrderHref } from '@/lib/work/plays/links';
import { isOnOffer, playRecordState } from '@/lib/work/plays/rules';
import { orderTimeText, playMemberName, playWhen, signPillOf, yuanOrDash } from '@/lib/work/plays/texts';
import type { PlayEnrollment, PlayPlan, PlayWaitEntry, PlayWaitRow } from '@/lib/work/plays/types';

import { playStyles } from './playStyles';

/**
 * The pressable shell that the three exported cards share. Pressing it pushes the link that
 * `playOrderHref` builds from `row`, so `row` has to carry the play it belongs to and not just the
 * member. The same row gives the card its spoken name.
 */
function RowCard({ row, children }: { row: PlayWaitEntry; children: ReactNode }) {
  const nav = usePaneNav();
  return (
    <Card
      padded
      role="article"
      aria-label={playMemberName(row)}
      onPress={() => nav.push(playOrderHref(row))}
      style={playStyles.card}
    >
      {children}
    </Card>
  );
}

/**
 * The offer pill stands beside the state pill and does not replace it, so a row on offer shows two
 * pills. The name takes the spare width and is cut to one line.
 */
function NameAndState({ row }: { row: PlayEnrollment }) {
  const { text, tint } = playRecordState(row);
  return (
    <View style={playStyles.line}>
      <Text numberOfLines={1} style={playStyles.name}>
        {playMemberName(row)}
      </Text>
      {isOnOffer(row) && <Pill {...ON_OFFER} />}
      <Pill text={text} tint={tint} />
    </View>
  );
}

/**
 * `||` gives the dash for an empty order number as well as for a missing one.
 */
const OrderNumber = ({ row }: { row: PlayEnrollment }) => (
  <Text style={textStyles.captionFaint}>{`订单号：${row.orderNo || '—'}`}</Text>
);

interface EnrollmentCardProps {
  row: PlayEnrollment;
  plan: PlayPlan;
  /**
   * Blocks the sign-in button while set; the card itself can still be pressed.
   */
  busy: boolean;
  /** Missing when the member cannot be signed in. */
  onSign?: () => void;
}

/**
 * Shows a row inside the detail of its play. The plan's id, date and store are spread after the
 * row and so win over its own values, which makes the link point to the play on screen.
 */
export function EnrollmentCard({ row, plan, busy, onSign }: EnrollmentCardProps) {
  // Shown only when there is no `onSign`: the button and the pill share one place, and the button
  // has precedence. Without a pill to show, the place stays empty.
  const signed = signPillOf(row);
  return (
    <RowCard row={{ ...row, playId: plan.id, date: plan.date, stadiumId: plan.stadiumId }}>
      <NameAndState row={row} />
      <Text style={textStyles.detailMuted}>{row.memberPhone || '—'}</Text>
      <OrderNumber row={row} />
      <View style={playStyles.line}>
        <Text style={styles.paid}>{`${yuanOrDash(row.amount)} · ${orderTimeText(row) || '—'}`}</Text>
        {onSign ? (
          <Button
            title="签到"
            accessibilityLabel={`给${playMemberName(row)}签到`}
            size="sm"
            disabled={busy}
            onPress={onSign}
          />
        ) : (
          signed && <Pill {...signed} />
        )}
      </View>
    </RowCard>
  );
}

/**
 * Stands outside the play's detail, so it names the play and its time itself. The price steps in
 * only for a null or undefined amount: with amount 0 and price 5000 the card formats 0, not 5000,
 * and with neither it formats 0.
 */
export function PlayRecordCard({ row }: { row: PlayEnrollment }) {
  return (
    <RowCard row={row}>
      <NameAndState row={row} />
      <CustomerPhone phone={row.memberPhone} />
      <OrderNumber row={row} />
      <Text style={textStyles.detailMuted}>{`${row.playName} · ${playWhen(row)}`}</Text>
      <View style={playStyles.line}>
        <Text numberOfLines={1} adjustsFontSizeToFit style={playStyles.name}>
          {yuanOrDash(row.amount ?? row.price ?? 0)}
        </Text>
        <Text style={textStyles.captionFaint}>{orderTimeText(row, true)}</Text>
      </View>
    </RowCard>
  );
}

/**
 * Puts the play's name on top and the member below, the reverse of the other two cards. The
 * store's name comes from the caller.
 */
export function PlayWaitCard({ row, storeName }: { row: PlayWaitRow; storeName: string }) {
  // For a transfer the time is labelled as that of the enrollment, otherwise as the start of the
  // wait. A time that formats to nothing becomes a dash, and a remark is later joined to the same
  // line.
  const since = `${row.kind === 'transfer' ? '报名时间' : '候补时间'}：${humanDateTime(row.createdAt, true) || '—'}`;
  return (
    <RowCard row={row}>
      <View style={playStyles.line}>
        <Text numberOfLines={1} style={playStyles.name}>
          {row.playName}
        </Text>
        <Pill {...WAIT_KIND_PILLS[row.kind]} />
      </View>
      <Text style={textStyles.captionMuted}>{`${storeName} · ${playWhen(row)}`}</Text>
      <View style={playStyles.line}>
        <Text numberOfLines={1} style={styles.member}>
          {playMemberName(row)}
        </Text>
        <CustomerPhone phone={row.memberPhone} />
      </View>
      <Text style={textStyles.captionFaint}>{row.remark ? `${since} · ${row.remark}` : since}</Text>
    </RowCard>
  );
}

/**
 * `paid` fills the line and so pushes the button or pill to the right edge. `member` may only
 * shrink, so a long name gives way to the phone number next to it.
 */
const styles = StyleSheet.create({
  paid: { ...textStyles.detailMuted, flex: 1 },
  member: { ...textStyles.label, flexShrink: 1 },
});
