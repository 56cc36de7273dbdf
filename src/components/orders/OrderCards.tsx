import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Card, colors, font, Icon, Picture, radius, spacing, textStyles } from '@/components/ui';
import { getInvoiceByPayment } from '@/lib/invoice/api';
import { useLoad } from '@/lib/load/useLoad';
import { usePaneNav } from '@/lib/navigation/pane';
import { dayCardPriceOf, orderFeeRows } from '@/lib/orders/amounts';
import { getScheduleDeduction } from '@/lib/orders/api';
import { invoiceStateText, mayHaveInvoice } from '@/lib/orders/invoicing';
import { courtHref, itemLines, recordLines, sessionLines, type OrderLine } from '@/lib/orders/lines';
import { hasStoreDeduction } from '@/lib/orders/rules';
import type { PlatformOrderDetail } from '@/lib/orders/types';
import { handOverVenueName } from '@/lib/venue/handOver';

interface Props {
  order: PlatformOrderDetail;
}

export function VenueCard({ order }: Props) {
  return (
    <Card padded style={styles.venue}>
      {!!order.stadiumCover && <Picture uri={order.stadiumCover} style={styles.cover} />}
      <View style={styles.venueTexts}>
        <Text style={textStyles.title}>{order.stadiumName || '场馆'}</Text>
        {!!order.stadiumAddress && (
          <Text numberOfLines={2} style={styles.address}>
            {order.stadiumAddress}
          </Text>
        )}
      </View>
    </Card>
  );
}

export function ContentCard({ order }: Props) {
  const nav = usePaneNav();
  const linked = order.stadiumId !== 0;

  function openCourt(spaceName: string) {
    handOverVenueName(order.stadiumId, order.stadiumName);
    nav.push(courtHref(order, spaceName));
  }

  return (
    <Section title="预约内容">
      <Rows lines={itemLines(order)} />
      {order.spaces.map(({ spaceName, startTime, endTime }) => (
        <Pressable
          key={`${spaceName} ${startTime}`}
          role="link"
          disabled={!linked}
          onPress={() => openCourt(spaceName)}
          style={styles.court}
        >
          <Text style={styles.courtText}>{`${spaceName} ${startTime}-${endTime}`}</Text>
          {linked && <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />}
        </Pressable>
      ))}
      <Rows lines={sessionLines(order)} />
    </Section>
  );
}

export function FeeCard({ order }: Props) {
  const lesson = useLoad(
    () => getScheduleDeduction(order.stadiumId, order.saasOrderId),
    [order.saasOrderId, order.status],
    {
      enabled: hasStoreDeduction(order),
    },
  );
  const dayCardPrice = dayCardPriceOf(order.cardItemType, order.amount);
  const fees = orderFeeRows(
    order.orderType,
    order.actualAmount,
    lesson.loading ? undefined : (lesson.data ?? order.spaceDeduction),
    dayCardPrice,
    order.status,
  );
  return (
    <Section title="费用">
      {fees.map(({ label, value, highlight }) => (
        <Row
          key={label}
          label={label}
          value={value}
          valueColor={highlight ? colors.accent : undefined}
          bold={highlight}
        />
      ))}
    </Section>
  );
}

export function RecordsCard({ order }: Props) {
  const invoice = useLoad(
    () => getInvoiceByPayment(order.stadiumId, order.saasPaymentId),
    [order.saasPaymentId],
    {
      enabled: mayHaveInvoice(order),
    },
  );
  return (
    <Section title="订单信息">
      <Rows lines={recordLines(order, invoiceStateText(invoice.data))} />
    </Section>
  );
}

function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Card padded style={styles.section}>
      <Text role="heading" style={textStyles.title}>
        {title}
      </Text>
      {children}
    </Card>
  );
}

function Rows({ lines }: { lines: OrderLine[] }) {
  return lines.map((line) => <Row key={line.label} {...line} />);
}

function Row({
  label,
  value,
  valueColor = colors.ink,
  bold,
  copyable,
}: OrderLine & { valueColor?: string; bold?: boolean }) {
  return (
    <View style={styles.row}>
      <Text style={textStyles.detailMuted}>{label}</Text>
      <Text
        numberOfLines={2}
        selectable={copyable}
        style={[styles.value, { color: valueColor }, bold && styles.bold]}
      >
        {value}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  venue: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  cover: { width: 60, height: 60, borderRadius: radius.md },
  venueTexts: { flex: 1, gap: spacing.xs },
  address: { ...textStyles.captionMuted, lineHeight: 17 },
  section: { gap: spacing.md },
  row: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.lg },
  value: { ...textStyles.detail, flex: 1, textAlign: 'right' },
  bold: { fontSize: font.size.lg, fontWeight: font.weight.heavy },
  court: {
    flexDirection: 'row',
    alignItems: 'center',
    padding: spacing.md,
    borderRadius: radius.md,
    backgroundColor: colors.bg,
  },
  courtText: { ...textStyles.label, flex: 1 },
});
