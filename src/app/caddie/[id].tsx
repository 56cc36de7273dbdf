/*
 * Shows one caddie's home page and offers the way into booking. The id from the route is looked up
 * in the catalogue during render, so there is no loading state: either a caddie is found or the
 * not-found view takes over. That one object then feeds the profile card, the text sections, the
 * reviews and the price bar. The member's city from the location store adds a distance to the
 * service area line. Nothing is stored here, and the booking button hands on just the caddie's id.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { CaddiePortrait } from '@/components/caddie/CaddiePortrait';
import { Amount, AmountCard } from '@/components/caddie/Amount';
import { CaddieNotFound } from '@/components/caddie/CaddieNotFound';
import { IconDisc } from '@/components/caddie/InfoRow';
import { PriceBar } from '@/components/caddie/PriceBar';
import { Section } from '@/components/caddie/Section';
import { PlaceLine } from '@/components/location/PlaceLine';
import {
  AppHeader,
  Button,
  Card,
  colors,
  Icon,
  PillWrap,
  Screen,
  spacing,
  TextPill,
  textStyles,
} from '@/components/ui';
import { getCaddieById } from '@/lib/caddie/catalogue';
import { caddieDistance, profileText, scoreText } from '@/lib/caddie/labels';
import type { Caddie, CaddieReview } from '@/lib/caddie/types';
import { joined } from '@/lib/format/text';
import { useLocationStore } from '@/lib/location/store';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';

/**
 * Both hooks run before the early return for an unknown caddie. React needs the same hooks in the
 * same order on each render, so a new hook has to go above that return too.
 */
export default function CaddieDetailScreen() {
  const caddie = getCaddieById(num(useScreenParams().id));
  const memberCity = useLocationStore((state) => state.city);
  if (!caddie) return <CaddieNotFound title="球童主页" icon="walk-outline" />;

  // A falsy distance short-circuits the second entry given to joined below, so the words around
  // the figure do not appear without it.
  const distance = caddieDistance(caddie, memberCity);
  // The path carries the id alone, for instance /caddie/slots?caddieId=7 for caddie 7, and the
  // slot screen looks the caddie up again. Using push leaves this page underneath, so going back
  // returns to it.
  const book = () => router.push(`/caddie/slots?caddieId=${caddie.id}`);
  // No slot is chosen at this point, so the bar shows the hourly rate in cents as stored, not a
  // total.
  const bar = (
    <PriceBar button={<Button size="lg" icon="calendar-outline" title="预约" onPress={book} />}>
      <Amount cents={caddie.pricePerHour} />
      <Text style={textStyles.captionFaint}>确认后付款</Text>
    </PriceBar>
  );

  // Tags and service styles act as their own React keys, and reviews are keyed by date, so these
  // values need to be unique within one caddie.
  return (
    <Screen scroll header={<AppHeader back title="球童主页" />} footer={bar}>
      <ProfileCard caddie={caddie} />
      <AmountCard label="服务费" cents={caddie.pricePerHour}>
        <TextPill text="球童确认后付款" tint={colors.primary} />
      </AmountCard>
      <Section title="服务内容">
        <Text style={styles.prose}>{caddie.intro}</Text>
        <PillWrap>
          {caddie.tags.map((tag) => (
            <TextPill key={tag} text={tag} tint={colors.primary} />
          ))}
        </PillWrap>
      </Section>
      <Section title="服务特点">
        {caddie.styles.map((style) => (
          <View key={style} style={styles.line}>
            <Icon name="checkmark-circle" size={18} color={colors.teal} />
            <Text style={textStyles.body}>{style}</Text>
          </View>
        ))}
      </Section>
      <Section title="活动范围">
        <View style={styles.row}>
          <IconDisc icon="navigate-outline" />
          <View style={styles.texts}>
            <Text style={textStyles.title}>{caddie.locationName}</Text>
            <Text style={textStyles.detailMuted}>{caddie.address}</Text>
            <Text style={textStyles.captionFaint}>
              {joined([`可接 ${caddie.radiusKm} 公里内服务`, distance && `距你约 ${distance}`])}
            </Text>
          </View>
        </View>
      </Section>
      <Section title={`评价 · ${caddie.reviews.length}`}>
        {caddie.reviews.map((review) => (
          <ReviewItem key={review.date} review={review} />
        ))}
      </Section>
    </Screen>
  );
}

/**
 * Reads nothing but the caddie it is given. The rating goes through scoreText, as in the reviews,
 * so both show scores in the same format.
 */
function ProfileCard({ caddie }: { caddie: Caddie }) {
  return (
    <Card padded style={styles.profile}>
      <View style={styles.row}>
        <CaddiePortrait portrait={caddie.avatar} size={72} />
        <View style={styles.texts}>
          <View style={styles.line}>
            <Text role="heading" numberOfLines={1} style={textStyles.headline}>
              {caddie.name}
            </Text>
            <TextPill text="球童" tint={colors.primary} />
          </View>
          <Text style={textStyles.detailMuted}>{profileText(caddie)}</Text>
          <PlaceLine>{caddie.locationName}</PlaceLine>
        </View>
      </View>
      <PillWrap>
        <TextPill icon="star" text={`${scoreText(caddie.rating)} 分`} tint={colors.rating} />
        <TextPill icon="receipt-outline" text={`服务 ${caddie.servedCount} 单`} />
        <TextPill icon="time-outline" text={caddie.availableText} />
      </PillWrap>
    </Card>
  );
}

/**
 * The separator is the top border of each review, the first one included, so the list needs no
 * logic for its ends.
 */
function ReviewItem({ review }: { review: CaddieReview }) {
  return (
    <View style={styles.review}>
      <View style={styles.row}>
        <View style={styles.texts}>
          <Text style={textStyles.label}>{review.name}</Text>
          <Text style={textStyles.microFaint}>{review.date}</Text>
        </View>
        <TextPill icon="star" text={scoreText(review.rating)} tint={colors.rating} />
      </View>
      <Text style={styles.prose}>{review.content}</Text>
    </View>
  );
}

/**
 * The flex on texts gives the column the width left beside a portrait, icon or pill, so long text
 * wraps inside the row. The line style serves both the name row and the checkmark rows, so a
 * change to it moves both.
 */
const styles = StyleSheet.create({
  profile: { gap: spacing.lg },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  texts: { flex: 1, gap: 3 },
  prose: { ...textStyles.bodyMuted, lineHeight: 23 },
  review: {
    gap: 6,
    paddingTop: spacing.md,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
});
