import { useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaFrame } from 'react-native-safe-area-context';

import {
  colors,
  FallbackImage,
  font,
  Icon,
  InlineFacts,
  radius,
  showAlert,
  spacing,
  textStyles,
} from '@/components/ui';
import { getCardTypes } from '@/lib/cards/api';
import { findOffer, hasPriceRange, offerFacts, offerPriceText, offersByKind } from '@/lib/cards/offers';
import type { CardKind, CardTypeOffer } from '@/lib/cards/types';
import { useOpened } from '@/lib/dialog/useOpened';
import { useLoad } from '@/lib/load/useLoad';
import { requireAuth, useAuthStore } from '@/lib/session/authStore';

import { CardPurchaseSheet } from './CardPurchaseSheet';
import { Section } from './Section';
import { ActionPill } from './Tag';

const ROWS_FOLDED = 3;

const sayNotRenewable = (offers: readonly CardTypeOffer[]) =>
  showAlert(
    '这张卡不能直接续',
    offers.length > 0
      ? '门店已经下架了这个卡种。下面的会员卡里挑一张继续购买即可，支付时一样能用优惠券。'
      : '该门店当前没有可在线购买的会员卡，请联系门店。',
  );

interface CardShopProps {
  stadiumId: number;
  /** The type or item of a card to renew. Its sheet opens by itself; 0 for none. */
  renewId: number;
}

/** The cards that a store sells online. */
export function CardShop({ stadiumId, renewId }: CardShopProps) {
  const sessionKnown = useAuthStore((state) => state.hydrated);
  const [chosen, setChosen] = useOpened<CardTypeOffer | null>(null);
  const renewHandled = useRef(false);

  function choose(offer: CardTypeOffer) {
    if (requireAuth()) setChosen(offer);
  }

  function renew(offers: CardTypeOffer[]) {
    if (!renewId || renewHandled.current) return;
    renewHandled.current = true;
    const offer = findOffer(offers, renewId);
    if (offer) choose(offer);
    else void sayNotRenewable(offers);
  }

  const { data, loading } = useLoad(() => getCardTypes(stadiumId), [stadiumId], {
    enabled: sessionKnown,
    onLoaded: renew,
  });
  // Keeps what comes below out of sight, which would be pushed down.
  if (loading) return <View style={styles.awaited} />;
  if (!data?.length) return null;

  return (
    <Section title="在线购卡">
      {offersByKind(data).map((group) => (
        <KindGroup key={group.kind} {...group} onChoose={choose} />
      ))}
      <CardPurchaseSheet stadiumId={stadiumId} offer={chosen} onClose={() => setChosen(null)} />
    </Section>
  );
}

interface KindGroupProps {
  kind: CardKind;
  offers: CardTypeOffer[];
  onChoose: (offer: CardTypeOffer) => void;
}

function KindGroup({ kind, offers, onChoose }: KindGroupProps) {
  const [expanded, setExpanded] = useState(false);
  const hidden = offers.length - ROWS_FOLDED;
  return (
    <View style={styles.group}>
      <View style={styles.kind}>
        <View style={styles.bar} />
        <Text style={textStyles.labelBold}>{kind}</Text>
        <Text style={textStyles.captionFaint}>{offers.length}</Text>
      </View>
      {offers.slice(0, expanded ? undefined : ROWS_FOLDED).map((offer) => (
        <OfferRow key={offer.id} offer={offer} onPress={() => onChoose(offer)} />
      ))}
      {hidden > 0 && (
        <Pressable
          role="button"
          aria-expanded={expanded}
          onPress={() => setExpanded(!expanded)}
          style={styles.more}
        >
          <Text style={textStyles.detailMuted}>{expanded ? '收起' : `更多 ${hidden} 张`}</Text>
          <Icon name={expanded ? 'chevron-up' : 'chevron-down'} size={14} color={colors.inkSecondary} />
        </Pressable>
      )}
    </View>
  );
}

function OfferRow({ offer, onPress }: { offer: CardTypeOffer; onPress: () => void }) {
  const narrow = useSafeAreaFrame().width < 380;
  return (
    <Pressable role="button" onPress={onPress} style={styles.row}>
      <FallbackImage
        sources={[offer.image]}
        contentFit="contain"
        style={styles.face}
        fallback={
          <View style={styles.face}>
            <Icon name="card-outline" color={colors.inkTertiary} />
          </View>
        }
      />
      <View style={styles.texts}>
        <Text numberOfLines={2} style={textStyles.subtitle}>
          {offer.name}
        </Text>
        <InlineFacts facts={offerFacts(offer)} style={textStyles.captionMuted} />
      </View>
      <View style={[styles.buy, narrow && styles.buyBelow]}>
        <Text style={[styles.price, hasPriceRange(offer) && styles.priceRange]}>{offerPriceText(offer)}</Text>
        <ActionPill>购买</ActionPill>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  awaited: { height: 400 },
  group: { gap: spacing.md, marginTop: 14 },
  kind: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  bar: { width: 3, height: 12, borderRadius: 2, backgroundColor: colors.primary },
  // On a narrow phone a range of prices goes under the name, which it would cut.
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 10, rowGap: spacing.xs },
  face: {
    width: 72,
    height: 45,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.sm,
    backgroundColor: colors.surfaceAlt,
  },
  texts: { flexGrow: 1, flexBasis: 0, minWidth: 110, gap: 3 },
  buy: { alignItems: 'flex-end', gap: 3, marginLeft: 'auto' },
  buyBelow: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  price: { ...textStyles.title, fontWeight: font.weight.heavy, color: colors.accent },
  priceRange: { fontSize: font.size.md },
  more: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    paddingVertical: spacing.xs,
  },
});
