/*
 * Supplies the building blocks of store and session cards together with the styles they share. The
 * store head carries the club badge above its name and summary; the featured session sets a time
 * column beside day, title and price. None of them keeps state, and presses go straight to the
 * caller. `cardStyles` is declared below the components that use it, which works because they read
 * it only while rendering.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, font, Icon, Picture, radius, spacing, textStyles } from '@/components/ui';
import { ActionPill, Tag } from '@/components/venue/Tag';
import { yuan } from '@/lib/format/money';
import { courseDateLabel } from '@/lib/match/dates';

/** `fallback` stands where the club has no logo. */
export function ClubBadge({ name, logo, fallback }: { name: string; logo: string; fallback?: ReactNode }) {
  // The name decides: a logo without a name draws nothing. With a name but an empty logo
  // `fallback` is drawn, or the name alone if there is no fallback.
  if (!name) return null;
  return (
    <View style={cardStyles.line}>
      {logo ? <Picture uri={logo} style={styles.logo} /> : fallback}
      <Text numberOfLines={1} style={cardStyles.note}>
        {name}
      </Text>
    </View>
  );
}

export function TimeColumn({ start, end }: { start: string; end: string }) {
  // An empty start becomes `--:--`, so the large line keeps its height. The end is printed as
  // given, above the fixed word 结束.
  return (
    <View style={styles.times}>
      <Text style={styles.start}>{start || '--:--'}</Text>
      <Text style={textStyles.captionMuted}>{end}</Text>
      <Text style={textStyles.microFaint}>结束</Text>
    </View>
  );
}

interface StoreHeadProps {
  club: { clubName: string; clubLogo: string };
  name: string;
  sport: string;
  summary: string;
  distance: string;
  /** A word before the chevron. */
  more?: string;
  onPress: () => void;
}

/** The top of a card that stands for a store. */
export function StoreHead({ club, name, sport, summary, distance, more, onPress }: StoreHeadProps) {
  // The name may shrink, so a long one is cut before it pushes the sport tag out. On the second
  // line the summary fills the free width, which moves distance, `more` and chevron to the right
  // edge.
  return (
    <Pressable
      role="link"
      onPress={onPress}
      style={({ pressed }) => [styles.head, pressed && cardStyles.pressed]}
    >
      <ClubBadge name={club.clubName} logo={club.clubLogo} />
      <View style={cardStyles.line}>
        <Text numberOfLines={1} style={cardStyles.name}>
          {name}
        </Text>
        {!!sport && <Tag text={sport} color={colors.primary} />}
      </View>
      <View style={cardStyles.line}>
        <Text numberOfLines={1} style={[cardStyles.note, cardStyles.fill]}>
          {summary}
        </Text>
        {!!distance && <Text style={textStyles.captionFaint}>{distance}</Text>}
        {!!more && <Text style={styles.more}>{more}</Text>}
        <Icon name="chevron-forward" size={13} color={colors.inkTertiary} />
      </View>
    </Pressable>
  );
}

/**
 * `session` asks for just these four fields, so a larger object that has them can be passed as it
 * is.
 */
interface FeaturedProps {
  session: { date: string; startTime: string; endTime: string; price: number };
  title: string;
  quota?: string;
  /** Stands under the title. */
  children?: ReactNode;
  onPress: () => void;
}

/** The session that a store's card puts forward. */
export function Featured({ session, title, quota, children, onPress }: FeaturedProps) {
  // The whole box is one link. The pill at the right is given no handler of its own, and
  // `children` lie inside the same press area. The middle column takes the width that times and
  // price leave over.
  return (
    <Pressable
      role="link"
      onPress={onPress}
      style={({ pressed }) => [styles.featured, pressed && cardStyles.pressed]}
    >
      <TimeColumn start={session.startTime} end={session.endTime} />
      <View style={cardStyles.column}>
        <Text style={styles.day}>{courseDateLabel(session.date)}</Text>
        <Text numberOfLines={2} style={textStyles.subtitle}>
          {title}
        </Text>
        {children}
      </View>
      <View style={styles.offer}>
        {!!quota && <Text style={textStyles.captionMuted}>{quota}</Text>}
        <Text style={cardStyles.price}>{yuan(session.price)}</Text>
        <ActionPill>立即预定</ActionPill>
      </View>
    </Pressable>
  );
}

/**
 * `fill` is combined with other styles, as on the summary, to make one item of a `line` take up
 * the spare width.
 */
export const cardStyles = StyleSheet.create({
  body: { gap: spacing.sm, padding: spacing.md },
  row: { flexDirection: 'row', gap: spacing.md },
  column: { flex: 1, gap: spacing.xs },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  fill: { flex: 1 },
  pressed: { opacity: 0.8 },
  name: { ...textStyles.title, flexShrink: 1 },
  note: { ...textStyles.captionMuted, flexShrink: 1 },
  score: { ...textStyles.caption, fontWeight: font.weight.bold, color: colors.rating },
  price: { ...textStyles.title, fontWeight: font.weight.heavy, color: colors.accent },
  unit: { ...textStyles.microFaint, fontWeight: font.weight.regular },
});

/**
 * `featured` has no top margin because the store head above it already ends in `spacing.md` of
 * padding. `marginTop` wins over `margin` for that side.
 */
const styles = StyleSheet.create({
  logo: { width: 18, height: 18, borderRadius: radius.pill },
  times: { minWidth: 52, alignItems: 'center' },
  start: { ...textStyles.heading, fontVariant: ['tabular-nums'] },
  head: { gap: 6, padding: spacing.md },
  more: { ...textStyles.captionMuted, marginRight: -spacing.xs },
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
