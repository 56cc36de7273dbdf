/*
 * Shows a row of promoted venues on the home screen, with the data taken from usePromos. That list
 * has three states, and the rail reads them all from the array itself: empty means no rail, a
 * falsy entry means a promo still awaited, and an object means a card to draw. A press on a loaded
 * card goes to the promo's own href.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, font, Icon, Picture, radius, spacing, textStyles } from '@/components/ui';
import { withBranchInView } from '@/lib/format/display';
import type { Promo } from '@/lib/home/promos';
import { usePromos } from '@/lib/home/usePromos';

/** One or two venues worth a look. It takes no room when there are none, but keeps it while they are awaited. */
export function HomePromoRail() {
  const promos = usePromos();
  if (promos.length === 0) return null;
  // A loaded card is keyed by its subtitle, so two promos in the list must not share one. A
  // placeholder has nothing but its position to go by, which is enough because it holds no state.
  return (
    <View style={styles.rail}>
      {promos.map((promo, index) =>
        promo ? <PromoCard key={promo.subtitle} promo={promo} /> : <AwaitedCard key={index} />,
      )}
    </View>
  );
}

/** Has grey bars, since on a slow connection a plain white card would look broken. */
function AwaitedCard() {
  // The bars follow the layout of a loaded card: one at 60% for the title row, then a grey square
  // of the thumbnail's size beside two lines of text. It reuses the card, venue and thumbnail
  // styles, so a change to those moves both kinds of card together. Hidden from screen readers, as
  // it says nothing yet.
  return (
    <Card aria-hidden style={styles.card}>
      <View style={[styles.bar, { width: '60%' }]} />
      <View style={styles.venue}>
        <View style={[styles.thumbnail, styles.block]} />
        <View style={[styles.texts, styles.bars]}>
          <View style={styles.bar} />
          <View style={[styles.bar, { width: '70%' }]} />
        </View>
      </View>
    </Card>
  );
}

/**
 * Colours for the title and the highlight come with the promo, not from the theme. The highlight
 * and meta lines shrink their text to fit before they are cut, since the card shares the row's
 * width.
 */
function PromoCard({ promo }: { promo: Promo }) {
  return (
    <Card onPress={() => router.push(promo.href)} style={styles.card}>
      <View style={styles.row}>
        <Text style={[styles.title, { color: promo.titleTint }]}>{promo.title}</Text>
        <Text numberOfLines={1} style={styles.subtitle}>
          {promo.subtitle}
        </Text>
        <Icon name="chevron-forward" size={12} color={colors.inkTertiary} />
      </View>
      <View style={styles.venue}>
        <Picture uri={promo.picture} style={styles.thumbnail} />
        <View style={styles.texts}>
          <Text numberOfLines={1} style={styles.name}>
            {withBranchInView(promo.name)}
          </Text>
          <Text
            numberOfLines={1}
            adjustsFontSizeToFit
            style={[textStyles.tag, { color: promo.highlightTint }]}
          >
            {promo.highlight}
          </Text>
          <Text numberOfLines={1} adjustsFontSizeToFit style={textStyles.microFaint}>
            {promo.meta}
          </Text>
        </View>
      </View>
    </Card>
  );
}

/**
 * The rail's minHeight of 98 holds the row's height while cards are swapped in, and the cards
 * stretch to it. In the title row the subtitle has flex: 1, so it is the part that gets cut, and
 * the chevron stays at the right edge.
 */
const styles = StyleSheet.create({
  rail: { flexDirection: 'row', gap: spacing.sm, minHeight: 98, paddingHorizontal: spacing.md },
  card: { flex: 1, gap: spacing.sm, padding: 10 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  venue: { flexDirection: 'row', gap: 6 },
  title: { ...textStyles.title, fontWeight: font.weight.heavy },
  subtitle: { ...textStyles.microFaint, flex: 1 },
  thumbnail: { width: 44, height: 44, borderRadius: radius.sm },
  texts: { flex: 1 },
  block: { backgroundColor: colors.border },
  bars: { gap: 6 },
  bar: { height: 12, borderRadius: radius.pill, backgroundColor: colors.border },
  name: { ...textStyles.caption, fontWeight: font.weight.semibold },
});
