/*
 * Draws one booking row as a card: member, state, phone, amount due, content, date and venue.
 * Everything comes from the row, and a press pushes the route of the booking's detail. The caller
 * supplies `today`, against which a single day is worded.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { Card, spacing, textStyles } from '@/components/ui';
import { humanDate, humanDateTime, Pill } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { spaceOrderHref } from '@/lib/work/courts/links';
import type { SpaceOrderRow } from '@/lib/work/courts/order';
import { isOneDay, orderPill } from '@/lib/work/courts/orderDetail';
import { orderDueText } from '@/lib/work/courts/orderTexts';

import { SpacePhone } from './SpacePhone';

export function SpaceOrderCard({ row, today }: { row: SpaceOrderRow; today: Date }) {
  const { memberName, resourceDate } = row;
  const pill = orderPill(row);
  // Only a single day can be worded relative to `today`; a span keeps its own text. Without a date
  // this stays falsy, so the label is not printed alone.
  const used =
    resourceDate && `使用日期 ${isOneDay(resourceDate) ? humanDate(resourceDate, today) : resourceDate}`;
  // The card's item type is passed on only when the row has a `cardId`, so a type without a card
  // cannot affect the amount text.
  return (
    <Card
      padded
      role="article"
      aria-label={`${memberName || '会员'}的订场，查看详情`}
      onPress={() => router.push(spaceOrderHref(row.id))}
      style={styles.card}
    >
      <View style={styles.line}>
        <Text numberOfLines={1} style={styles.name}>
          {memberName || '未登记姓名'}
        </Text>
        {pill && <Pill {...pill} />}
      </View>
      <View style={styles.line}>
        <SpacePhone phone={row.memberPhone} />
        <Text style={textStyles.title}>{orderDueText(row, row.cardId ? row.cardItemType : undefined)}</Text>
      </View>
      <Text style={textStyles.detail}>{row.bookingContent || row.title}</Text>
      <Text style={textStyles.captionMuted}>{joined([used, row.stadiumName])}</Text>
      <View style={styles.origin}>
        <Text style={textStyles.captionFaint}>{`订单号 ${row.orderNo}`}</Text>
        <Text style={textStyles.captionFaint}>{humanDateTime(row.createdAt, true)}</Text>
      </View>
    </Card>
  );
}

/**
 * The name takes the free width and is cut to one line, which leaves room for the pill.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.xs },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.sm },
  name: { ...textStyles.title, flex: 1 },
  origin: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    columnGap: spacing.sm,
  },
});
