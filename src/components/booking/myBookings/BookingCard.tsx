import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { OrderTag } from '@/components/orders/OrderTag';
import { Card, colors, FactLines, Icon, spacing, textStyles } from '@/components/ui';
import { BOOKING_META, type MyBooking } from '@/lib/booking/myBookingEntries';
import { bookingLines, bookingTitle } from '@/lib/booking/myBookingTexts';

export function BookingCard({ booking, now }: { booking: MyBooking; now: number }) {
  return (
    <Card padded onPress={() => router.push(booking.route)} style={styles.card}>
      <View style={styles.head}>
        <OrderTag label={BOOKING_META[booking.kind].short} />
        <Text numberOfLines={2} style={styles.title}>
          {bookingTitle(booking)}
        </Text>
        <Text style={[styles.status, booking.warn && styles.warn]}>{booking.status}</Text>
      </View>

      <FactLines selectable lines={bookingLines(booking, now)} />

      <View style={styles.foot}>
        <Text style={textStyles.detailFaint}>查看详情</Text>
        <Icon name="chevron-forward" size={14} color={colors.inkTertiary} />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.md },
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.sm },
  title: { ...textStyles.title, flex: 1, lineHeight: 21 },
  status: { ...textStyles.label, lineHeight: 21, color: colors.teal },
  warn: { color: colors.accent },
  foot: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 2,
    paddingTop: spacing.md,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
});
