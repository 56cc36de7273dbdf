/*
 * Draws the head of a talent's profile: a coloured band, the portrait overlapping it, then name,
 * identity, role, place and figures. One tint derived from the talent colours the band, the check
 * mark and the identity pill, so they match.
 */
import { StyleSheet, Text, View } from 'react-native';

import { PlaceLine } from '@/components/location/PlaceLine';
import {
  Avatar,
  Card,
  colors,
  Icon,
  Picture,
  radius,
  spacing,
  TextPill,
  textStyles,
  withAlpha,
} from '@/components/ui';
import { identityTint, talentPlace, type Talent } from '@/lib/community/talents';

import { TalentFigures } from './TalentFigures';

/**
 * The portrait is 80 wide, which leaves a rim of 4 around it in the card's surface colour.
 */
const FRAME = 88;

/**
 * With a portrait, the band shows it blurred under a quarter-strength veil of the tint. Without
 * one, the plain tint remains and a faint white sheen covers its upper half.
 */
export function TalentHero({ talent }: { talent: Talent }) {
  const tint = identityTint(talent);
  return (
    <Card style={styles.card}>
      <View style={[styles.band, { backgroundColor: tint }]}>
        {talent.avatar ? (
          <>
            <Picture uri={talent.avatar} blurRadius={18} style={styles.backdrop} />
            <View style={[StyleSheet.absoluteFill, { backgroundColor: withAlpha(tint, 0.25) }]} />
          </>
        ) : (
          <View style={styles.sheen} />
        )}
      </View>
      <View style={styles.body}>
        <View style={styles.frame}>
          <Avatar uri={talent.avatar} name={talent.name} size={80} />
        </View>
        <View style={styles.line}>
          <Text role="heading" numberOfLines={1} style={[textStyles.figure, styles.shrinking]}>
            {talent.name}
          </Text>
          <Icon name="checkmark-circle" size={20} color={tint} />
        </View>
        <View style={styles.line}>
          <TextPill text={talent.identityLabel} tint={tint} />
          <Text numberOfLines={1} style={[textStyles.detailMuted, styles.shrinking]}>
            {talent.roleTitle}
          </Text>
        </View>
        <PlaceLine>{talentPlace(talent)}</PlaceLine>
      </View>
      <TalentFigures talent={talent} large />
    </Card>
  );
}

/**
 * The frame moves up by half its height, 44, so the portrait's middle lies on the band's lower
 * edge; the body's paddingTop must stay 0 for that. The backdrop is a square as wide as the card,
 * of which the band's overflow leaves only the lowest 96 visible. `shrinking` lets a long name
 * give way, so that the icon beside it keeps its place.
 */
const styles = StyleSheet.create({
  card: { paddingBottom: spacing.lg, overflow: 'hidden' },
  band: { height: 96, overflow: 'hidden' },
  // The portrait's lower edge: its middle would be a pair of huge blurred eyes.
  backdrop: { position: 'absolute', bottom: 0, width: '100%', aspectRatio: 1 },
  sheen: { height: '50%', backgroundColor: withAlpha(colors.white, 0.12) },
  body: { alignItems: 'center', gap: spacing.sm, padding: spacing.lg, paddingTop: 0 },
  frame: {
    width: FRAME,
    height: FRAME,
    marginTop: -FRAME / 2,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.pill,
    backgroundColor: colors.surface,
  },
  line: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 6 },
  shrinking: { flexShrink: 1 },
});
