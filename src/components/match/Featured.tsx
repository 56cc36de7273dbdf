/*
 * Draws one session as a highlighted block inside a store's card: time at the left, day and title
 * in the middle, price and booking pill at the right. The whole block is a single link, so the
 * pill has no press handler of its own and a press on it counts as a press on the block.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, radius, spacing, textStyles } from '@/components/ui';
import { ActionPill } from '@/components/venue/Tag';
import { courseDateLabel } from '@/lib/match/dates';

import { TimeColumn } from './TimeColumn';
import { cardStyles } from './cardStyles';

interface FeaturedProps {
  /**
   * Only the date and the two times are read, so any record with these fields will do.
   */
  session: { date: string; startTime: string; endTime: string };
  today: Date;
  title: string;
  price: string;
  /**
   * Left out when missing or empty; the price and the pill stay.
   */
  quota?: string;
  /** Stands under the title. */
  children?: ReactNode;
  onPress: () => void;
}

/** The session that a store's card puts forward. */
export function Featured({ session, today, title, price, quota, children, onPress }: FeaturedProps) {
  return (
    <Pressable
      role="link"
      onPress={onPress}
      style={({ pressed }) => [styles.featured, pressed && cardStyles.pressed]}
    >
      <TimeColumn start={session.startTime} end={session.endTime} />
      <View style={cardStyles.column}>
        <Text style={styles.day}>{courseDateLabel(session.date, today)}</Text>
        <Text numberOfLines={2} style={textStyles.subtitle}>
          {title}
        </Text>
        {children}
      </View>
      <View style={styles.offer}>
        {!!quota && <Text style={textStyles.captionMuted}>{quota}</Text>}
        <Text style={cardStyles.price}>{price}</Text>
        <ActionPill>立即预定</ActionPill>
      </View>
    </Pressable>
  );
}

/**
 * marginTop wins over the general margin, so the block sits directly under what comes before it.
 */
const styles = StyleSheet.create({
  featured: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    margin: spacing.md,
    marginTop: 0,
    padding: spacing.md,
    borderRadius: radius.md,
    backgroundColor: colors.bg,
  },
  day: { ...textStyles.tag, color: colors.primary },
  offer: { alignItems: 'flex-end', gap: spacing.xs },
});
