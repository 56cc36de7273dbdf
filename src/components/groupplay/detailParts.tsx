// What the pages of a store's play and of a member's play have in common.

import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import {
  Card,
  colors,
  Icon,
  PillWrap,
  radius,
  spacing,
  TextPill,
  textStyles,
  type IconName,
} from '@/components/ui';
import { Section } from '@/components/venue/Section';
import { distanceText } from '@/lib/format/display';
import { vacancyText } from '@/lib/groupplay/labels';
import { haversineKm } from '@/lib/location/coordinates';
import { openNavigation } from '@/lib/location/openNavigation';
import { useArea } from '@/lib/location/store';

interface PlayHeadProps {
  title: string;
  sport?: string;
  isOwn?: boolean;
  missing: number;
  /** The play's facts. */
  children: ReactNode;
}

export function PlayHead({ title, sport, isOwn, missing, children }: PlayHeadProps) {
  return (
    <Card padded style={styles.head}>
      <Text role="heading" style={textStyles.headline}>
        {title}
      </Text>
      <PillWrap>
        {!!sport && <TextPill text={sport} tint={colors.primary} />}
        {isOwn && <Text style={styles.own}>我发起的</Text>}
        <TextPill text={vacancyText(missing)} tint={colors.accent} />
      </PillWrap>
      {children}
    </Card>
  );
}

export function Fact({ icon, text }: { icon: IconName; text: string }) {
  if (!text) return null;
  return (
    <View style={styles.line}>
      <Icon name={icon} size={17} color={colors.inkTertiary} />
      <Text style={styles.fact}>{text}</Text>
    </View>
  );
}

interface PlaceCardProps {
  label: string;
  place: { name: string; address: string; lat: number; lon: number };
  /** A distance that is already known; else it is measured from the member. */
  km?: number;
}

export function PlaceCard({ label, place, km = 0 }: PlaceCardProps) {
  const { lat, lon } = useArea();
  const distance = distanceText(km > 0 ? km : haversineKm(lat, lon, place.lat, place.lon));
  return (
    <Pressable role="button" onPress={() => openNavigation(place)} style={[styles.line, styles.place]}>
      <View style={styles.placeWords}>
        <Text style={textStyles.subtitle}>{label}</Text>
        {!!place.address && <Text style={textStyles.captionMuted}>{place.address}</Text>}
        {!!distance && <Text style={textStyles.captionFaint}>{distance}</Text>}
      </View>
      <TextPill icon="navigate" text="导航" tint={colors.primary} />
    </Pressable>
  );
}

export function PlayDescription({ text }: { text: string }) {
  if (!text) return null;
  return (
    <Section title="球局说明">
      <Text style={styles.description}>{text}</Text>
    </Section>
  );
}

const styles = StyleSheet.create({
  head: { gap: spacing.md },
  own: {
    ...textStyles.caption,
    paddingHorizontal: 9,
    borderRadius: radius.pill,
    backgroundColor: colors.primary,
    lineHeight: 24,
    color: colors.white,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  fact: { ...textStyles.body, flex: 1 },
  place: { padding: spacing.md, borderRadius: radius.md, backgroundColor: colors.bg },
  placeWords: { flex: 1, gap: 2 },
  description: { ...textStyles.bodyMuted, marginTop: spacing.sm, lineHeight: 23 },
});
