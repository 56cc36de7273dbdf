import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, Text, View } from 'react-native';

import { SplitSelectable } from '@/components/shell/SplitSelectable';
import {
  colors,
  font,
  HIT_SLOP_TEXT,
  Icon,
  InlineFacts,
  Pressable,
  radius,
  shadow,
  spacing,
  textStyles,
  withAlpha,
} from '@/components/ui';
import { CARD_FACE_STYLE } from '@/lib/cards/labels';
import { canRenew, cardMetaFacts, isHistory, isInUse } from '@/lib/cards/rules';
import type { CardEntry } from '@/lib/cards/types';
import { joined } from '@/lib/format/text';

interface MemberCardFaceProps {
  card: CardEntry;
  onPress: () => void;
  /** Without it there is no renew button. */
  onRenew?: () => void;
}

export function MemberCardFace({ card, onPress, onRenew }: MemberCardFaceProps) {
  const { gradient, watermark } = CARD_FACE_STYLE[card.group];
  const renew = canRenew(card) ? onRenew : undefined;

  return (
    <SplitSelectable pathname="/cards/[id]" id={card.cardId} radius={radius.xl}>
      <View style={isHistory(card) && styles.history}>
        <Pressable
          role="button"
          onPress={onPress}
          style={({ pressed }) => [styles.card, pressed && styles.pressed]}
        >
          <LinearGradient colors={gradient} start={{ x: 0, y: 0 }} end={{ x: 1, y: 1 }} style={styles.face}>
            <View style={styles.sheen} />
            <Icon name={watermark} size={150} color={colors.white} style={styles.watermark} />
            <View style={styles.top}>
              <Text numberOfLines={1} style={styles.kind}>
                {joined([card.projectName, card.group])}
              </Text>
              <Text numberOfLines={1} style={isInUse(card) ? styles.business : styles.status}>
                {isInUse(card) ? card.businessName : card.statusText}
              </Text>
            </View>
            <Text numberOfLines={1} style={styles.name}>
              {card.name}
            </Text>
            <View style={[styles.bottom, renew && styles.besideRenew]}>
              <Text style={styles.small}>
                {joined([card.totalText ? `剩余 / 共 ${card.totalText}` : '剩余', card.awaitedText])}
              </Text>
              <Text numberOfLines={1} adjustsFontSizeToFit style={styles.worth}>
                {card.worthText || '—'}
              </Text>
              <InlineFacts facts={cardMetaFacts(card)} style={styles.small} />
            </View>
          </LinearGradient>
        </Pressable>
        {renew && (
          // Drawn over the face and not inside it, since a browser allows no button in another.
          <Pressable role="button" hitSlop={HIT_SLOP_TEXT} onPress={renew} style={styles.renew}>
            <Icon name="refresh" size={14} color={gradient[1]} />
            <Text style={[textStyles.labelBold, { color: gradient[1] }]}>续卡</Text>
          </Pressable>
        )}
      </View>
    </SplitSelectable>
  );
}

const PADDING = 18;
const RENEW_WIDTH = 68;
const QUIET = withAlpha(colors.white, 0.82);

const styles = StyleSheet.create({
  history: { opacity: 0.72 },
  card: { borderRadius: radius.xl, ...shadow.float },
  pressed: { transform: [{ scale: 0.99 }] },
  face: { minHeight: 184, overflow: 'hidden', padding: PADDING, borderRadius: radius.xl },
  sheen: {
    position: 'absolute',
    top: -190,
    right: -70,
    width: 300,
    height: 300,
    borderRadius: 150,
    backgroundColor: withAlpha(colors.white, 0.06),
  },
  watermark: { position: 'absolute', right: -22, bottom: -34, opacity: 0.08 },
  top: { height: 22, flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  kind: { ...textStyles.caption, flex: 1, letterSpacing: 0.5, color: QUIET },
  business: { ...textStyles.labelBold, maxWidth: '45%', color: colors.white },
  status: {
    ...textStyles.caption,
    overflow: 'hidden',
    paddingHorizontal: 10,
    borderRadius: radius.pill,
    backgroundColor: withAlpha(colors.white, 0.22),
    lineHeight: 22,
    fontWeight: font.weight.semibold,
    color: colors.white,
  },
  name: { ...textStyles.headline, color: colors.white },
  bottom: { marginTop: 'auto', paddingTop: spacing.md },
  besideRenew: { paddingRight: RENEW_WIDTH + spacing.xs },
  small: { ...textStyles.micro, color: QUIET },
  worth: { ...textStyles.display, lineHeight: 40, fontVariant: ['tabular-nums'], color: colors.white },
  renew: {
    position: 'absolute',
    right: PADDING,
    bottom: PADDING,
    width: RENEW_WIDTH,
    height: 30,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
    borderRadius: radius.pill,
    backgroundColor: colors.white,
  },
});
