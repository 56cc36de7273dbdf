import { StyleSheet, Text, View } from 'react-native';

import { colors, List, spacing, textStyles } from '@/components/ui';
import type { MyBooking } from '@/lib/booking/myBookingEntries';
import { dayLabel } from '@/lib/booking/myBookingTexts';
import { useNow } from '@/lib/load/useNow';

import { BookingCard } from './BookingCard';

interface Props {
  bookings: MyBooking[];
  refreshing: boolean;
  onRefresh(): Promise<void>;
}

/** The bookings in their order, with a heading wherever the day changes. */
export function BookingDays({ bookings, refreshing, onRefresh }: Props) {
  const now = useNow();
  return (
    <List
      role="list"
      data={bookings}
      keyExtractor={(booking) => booking.key}
      gap={spacing.md}
      refreshing={refreshing}
      onRefresh={onRefresh}
      contentContainerStyle={styles.list}
      renderItem={({ item, index }) => (
        <View role="listitem">
          {item.date !== bookings[index - 1]?.date && (
            <Text role="heading" style={styles.day}>
              {dayLabel(item.date, now)}
            </Text>
          )}
          <BookingCard booking={item} now={now} />
        </View>
      )}
    />
  );
}

const styles = StyleSheet.create({
  list: { paddingHorizontal: spacing.lg, paddingTop: spacing.sm, paddingBottom: spacing.xxxl },
  day: {
    ...textStyles.labelBold,
    paddingHorizontal: spacing.xs,
    paddingVertical: spacing.sm,
    color: colors.inkSecondary,
  },
});
