/*
 * Shows one course booking with its state, its times and the actions open to it. The rules in the
 * course library decide from the order and the current time what may be done; the card turns their
 * answers into texts and buttons. Presses go to the shared actions, to a route or to the caller's
 * onSign.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { Button, Card, colors, spacing, textStyles } from '@/components/ui';
import { handOverLesson } from '@/lib/course/handOver';
import { courseStatusTint, signStatusTint } from '@/lib/course/labels';
import {
  attendanceText,
  awaitsPayment,
  courseActions,
  courseCountdown,
  waitlistPayNote,
} from '@/lib/course/rules';
import type { CourseOrder } from '@/lib/course/types';
import type { CourseOrderActions } from '@/lib/course/useCourseOrderActions';
import { joined } from '@/lib/format/text';

import { CourseBookingDetails } from './CourseBookingDetails';

interface CourseOrderCardProps {
  order: CourseOrder;
  /** Unix seconds. */
  now: number;
  /**
   * Receives the whole order with each call, so one set of actions can serve many cards.
   */
  actions: CourseOrderActions;
  /**
   * Gets no argument, so the caller has to bind it to this order.
   */
  onSign: () => void;
}

export function CourseOrderCard({ order, now, actions, onSign }: CourseOrderCardProps) {
  // The actions and the countdown are worked out from the same `now`, so they cannot disagree
  // about the moment. The card has no clock of its own and moves on only when `now` changes.
  const may = courseActions(order, now);
  const countdown = courseCountdown(order, now);
  const attendance = attendanceText(order);
  const note = waitlistPayNote(order);
  // The hand-over runs on the press, not while drawing, and what it returns is the route to open.
  const review = () => router.push(handOverLesson(order.stadiumId, order.orderId, order));
  // The order of the entries is the order on screen. Several can be shown at once, and since the
  // title serves as key, no two may share one.
  const buttons = [
    { shown: awaitsPayment(order), title: '去订单', onPress: () => router.push('/orders') },
    { shown: may.canQuitAlternate, title: '退出候补', onPress: () => actions.quit(order) },
    { shown: may.canCancel, title: '取消预约', onPress: () => actions.cancel(order) },
    { shown: may.canTransfer, title: '转让名额', onPress: () => actions.transfer(order) },
    { shown: may.transferring, title: '撤回转让', onPress: () => actions.withdraw(order) },
    { shown: may.canReview, title: '去评价', onPress: review },
  ].filter(({ shown }) => shown);

  // During a transfer "转让中" replaces the status text, though its colour still follows the order's
  // status. The `!!` turns an empty text into false, because a View takes no bare strings as
  // children. The sign-in button stands outside the list, so the last row has to test for it
  // separately. While the order is busy, all buttons from the list are disabled together.
  return (
    <Card padded role="group" aria-label={`${order.name} ${order.date}`} style={styles.card}>
      <View style={styles.row}>
        <Text numberOfLines={1} style={[textStyles.title, styles.fill]}>
          {order.name}
        </Text>
        <Text style={[textStyles.label, { color: courseStatusTint(order.status) }]}>
          {may.transferring ? '转让中' : order.statusText}
        </Text>
      </View>
      <Text style={textStyles.detail}>{joined([order.date, order.timesText])}</Text>
      <CourseBookingDetails {...order} />
      {!!(countdown || attendance) && (
        <View style={styles.row}>
          <Text style={[textStyles.link, styles.fill]}>{countdown}</Text>
          <Text style={[textStyles.label, { color: signStatusTint(order.signStatus) }]}>{attendance}</Text>
        </View>
      )}
      {!!note && <Text style={textStyles.captionMuted}>{note}</Text>}
      {(buttons.length > 0 || may.canSign) && (
        <View style={[styles.row, styles.buttons]}>
          {awaitsPayment(order) && <Text style={[textStyles.error, styles.fill]}>请在订单中完成支付</Text>}
          {buttons.map(({ title, onPress }) => (
            <Button
              key={title}
              size="sm"
              variant="outline"
              title={title}
              disabled={actions.isBusy(order)}
              onPress={onPress}
            />
          ))}
          {may.canSign && <Button size="sm" icon="qr-code-outline" title="签到" onPress={onSign} />}
        </View>
      )}
    </Card>
  );
}

/**
 * `fill` takes the free width, so an attendance text stays at the right even when the countdown
 * beside it is empty.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.sm },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  fill: { flex: 1 },
  buttons: {
    justifyContent: 'flex-end',
    paddingTop: spacing.md,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
});
