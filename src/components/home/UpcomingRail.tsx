/*
 * Shows the member's upcoming items as a row of cards that scrolls sideways and snaps card by
 * card, under a heading with a link to all orders. Items come from useUpcoming ready to display,
 * with their text, icon, tint and route, so the cards do no formatting of their own. An item that
 * is still recruiting players also gets buttons to share it and to invite a partner.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, useWindowDimensions, View, type StyleProp, type ViewStyle } from 'react-native';

import {
  alertError,
  Button,
  Card,
  colors,
  font,
  HIT_SLOP_TEXT,
  Icon,
  Pressable,
  radius,
  SideScroller,
  spacing,
  textStyles,
  withAlpha,
} from '@/components/ui';
import type { UpcomingRailItem } from '@/lib/home/upcoming';
import { useUpcoming } from '@/lib/home/useUpcoming';

/**
 * Used both as the space between cards and in the snap interval. The two must agree, or the scroll
 * would stop a little further off with each card.
 */
const GAP = 10;

/** The member's next bookings and plays. It runs from edge to edge, and takes no room when there are none. */
export function UpcomingRail({ style }: { style?: StyleProp<ViewStyle> }) {
  const items = useUpcoming();
  // Leaves 76 of the window free so that the next card shows at the edge, up to a width of 320. A
  // 375 wide window gives cards of 299 and a snap step of 309; a 430 wide one gives 320 and 330.
  // Called before the early return below, since hooks must run in the same order on each render.
  const width = Math.min(useWindowDimensions().width - 76, 320);
  if (items.length === 0) return null;

  return (
    <View role="region" aria-label="进行中" style={[styles.rail, style]}>
      <View style={styles.head}>
        <Text role="heading" style={textStyles.title}>
          进行中
        </Text>
        <Pressable
          role="link"
          hitSlop={HIT_SLOP_TEXT}
          onPress={() => router.push('/orders')}
          style={styles.line}
        >
          <Text style={textStyles.captionMuted}>全部订单</Text>
          <Icon name="chevron-forward" size={13} color={colors.inkTertiary} />
        </Pressable>
      </View>
      <SideScroller
        inset={spacing.lg}
        gap={GAP}
        snapToInterval={width + GAP}
        decelerationRate="fast"
        contentContainerStyle={styles.cards}
      >
        {items.map((item) => (
          <UpcomingCard key={item.key} item={item} width={width} />
        ))}
      </SideScroller>
    </View>
  );
}

/**
 * The second argument of then handles a failed import, such as when the chunk cannot be fetched,
 * and shows the alert for it. It does not cover what happens inside shareUserGroupPlay.
 */
function share(play: NonNullable<UpcomingRailItem['recruiting']>) {
  // Fetched on demand, so that sharing stays out of the first screen.
  import('@/lib/share/shares').then(
    ({ shareUserGroupPlay }) => shareUserGroupPlay(play),
    (error: unknown) => alertError('分享失败', error),
  );
}

/**
 * The whole card opens the item's href, while the buttons inside it have their own actions. The
 * width is handed down from the rail, because it must match the snap interval there.
 */
function UpcomingCard({ item, width }: { item: UpcomingRailItem; width: number }) {
  // Recruiting picks one of two layouts: with it, the action buttons at the foot; without it, a
  // large faint copy of the icon in that corner. As a const it stays narrowed inside the press
  // handlers, so they can use it without another check.
  const { tint, recruiting } = item;
  return (
    <Card
      role="article"
      aria-label={item.title}
      onPress={() => router.push(item.href)}
      style={[styles.card, { width }]}
    >
      {!recruiting && (
        <View style={styles.mark}>
          <Icon name={item.icon} size={96} color={withAlpha(tint, 0.08)} />
        </View>
      )}
      <View style={styles.line}>
        <View style={[styles.line, styles.badge, { backgroundColor: withAlpha(tint, 0.1) }]}>
          <Icon name={item.icon} size={12} color={tint} />
          <Text numberOfLines={1} style={[textStyles.tag, { color: tint }]}>
            {item.label}
          </Text>
        </View>
        <Text numberOfLines={1} style={[styles.status, item.statusWarn && styles.warn]}>
          {item.status}
        </Text>
      </View>
      <Text numberOfLines={1} adjustsFontSizeToFit style={styles.when}>
        {item.when}
      </Text>
      <View style={styles.what}>
        <Text numberOfLines={1} style={textStyles.label}>
          {item.title}
        </Text>
        {!!item.detail && (
          <Text numberOfLines={1} style={textStyles.captionMuted}>
            {item.detail}
          </Text>
        )}
      </View>
      {recruiting && (
        <View style={styles.actions}>
          <Button
            size="sm"
            variant="soft"
            icon="share-social-outline"
            title="转发拉人"
            onPress={() => share(recruiting)}
            style={styles.action}
          />
          <Button
            size="sm"
            variant="soft"
            icon="person-add-outline"
            title="邀请球搭子"
            onPress={() => router.push(`/buddy?playId=${recruiting.playId}`)}
            style={styles.action}
          />
        </View>
      )}
    </Card>
  );
}

/**
 * The rail's negative bottom margin is the same spacing.md that the cards style adds below for
 * shadows, so the two cancel out and the next section does not move down. The mark is placed
 * partly outside the card, and the card's overflow: 'hidden' crops it. Cards in the row stretch to
 * the tallest one, which is what gives marginTop: 'auto' room to push the text down.
 */
const styles = StyleSheet.create({
  // The cards have their own space below them.
  rail: { marginTop: spacing.xs, marginBottom: -spacing.md },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: spacing.lg,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  // Space for the cards' shadows, which the scroller would cut off.
  cards: { paddingTop: spacing.sm, paddingBottom: spacing.md },
  card: { gap: 2, paddingHorizontal: spacing.md, paddingVertical: 10, overflow: 'hidden' },
  mark: { position: 'absolute', right: -spacing.sm, bottom: -spacing.lg },
  badge: { paddingHorizontal: spacing.sm, paddingVertical: 3, borderRadius: radius.pill },
  status: { ...textStyles.captionFaint, flex: 1, textAlign: 'right' },
  warn: { color: colors.accent, fontWeight: font.weight.semibold },
  when: { ...textStyles.figure, fontVariant: ['tabular-nums'] },
  // At the foot, where the card beside it has its buttons.
  what: { gap: 2, marginTop: 'auto' },
  actions: { flexDirection: 'row', gap: spacing.sm, marginTop: 2 },
  action: { flexGrow: 1, minHeight: 30, paddingHorizontal: spacing.sm },
});
