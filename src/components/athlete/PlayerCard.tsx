/*
 * Draws an athlete's public card: a coloured top with portrait, name and number, and below it the
 * rating, the counts, the standing with each organizer and the recent results. Everything comes
 * from the one card object, and nothing here can be pressed or loads data. Wording that depends on
 * several fields comes from the athlete rules, and Results draws the matches.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, Icon, Picture, radius, spacing, textStyles, type IconName } from '@/components/ui';
import { identityLine, playYearsText, ratingOf, seasonLine } from '@/lib/athlete/rules';
import type { AthleteCard } from '@/lib/athlete/types';
import { formatNumber } from '@/lib/format/number';
import { authorInitial } from '@/lib/format/text';

import { Results } from './Results';

/**
 * The number shown is only the start of publicId, in capitals: 3fa9c21e-77b0 would appear as
 * 3FA9C21E. It is for reading, so anything that looks up an athlete needs the full id.
 */
export function PlayerCard({ card }: { card: AthleteCard }) {
  // The fallbacks differ on purpose in their reach: an empty ratingSource is replaced as well as a
  // missing one, while level falls back only on null or undefined, so a level of 0 would still be
  // shown. Without an avatar the portrait holds the initial of the display name. An athlete
  // without organizers simply has no blocks between the season line and the recent matches.
  return (
    <Card style={styles.card}>
      <View style={styles.top}>
        <View style={styles.line}>
          <Icon name="tennisball" size={18} color={colors.star} />
          <Text style={styles.brand}>Ralvo</Text>
          <Text style={styles.pale}>网球选手名片</Text>
        </View>
        <View style={styles.identity}>
          <View style={styles.portrait}>
            {card.avatar ? (
              <Picture uri={card.avatar} style={StyleSheet.absoluteFill} />
            ) : (
              <Text style={styles.name}>{authorInitial(card.displayName)}</Text>
            )}
          </View>
          <View style={styles.names}>
            <Text selectable style={styles.name}>
              {card.displayName}
            </Text>
            <Text style={styles.pale}>{identityLine(card)}</Text>
            <Text style={styles.pale}>选手编号 {card.publicId.slice(0, 8).toUpperCase()}</Text>
          </View>
        </View>
      </View>

      <View style={styles.body}>
        <View style={styles.figures}>
          <Figure
            icon="ribbon-outline"
            value={ratingOf(card)}
            caption={card.ratingSource || 'NTRP 平台评定'}
          />
          <Figure icon="calendar-outline" value={formatNumber(card.played)} caption="累计参赛" />
          <Figure icon="trophy" tint={colors.amber} value={formatNumber(card.podiums)} caption="前三名次数" />
        </View>
        <View style={styles.block}>
          <Text style={textStyles.detailMuted}>球龄：{playYearsText(card.playYears)}</Text>
          <Text style={textStyles.labelBold}>{seasonLine(card)}</Text>
        </View>
        {card.organizations.map(({ businessId, name, level, season, seasonPoints, points }) => (
          <View key={businessId} style={styles.block}>
            <View style={styles.line}>
              <Icon name="ribbon-outline" size={16} color={colors.primary} />
              <Text style={styles.organizer}>{name}</Text>
              <Text style={textStyles.link}>等级 {level ?? '待定级'}</Text>
            </View>
            <Text style={textStyles.captionMuted}>
              {season} 赛季积分 {formatNumber(seasonPoints)} · 累计赛事积分 {formatNumber(points)}
            </Text>
          </View>
        ))}
        <Text role="heading" style={textStyles.title}>
          赛事履历 · 最近三场
        </Text>
        <Results results={card.recent} />
        <Text style={styles.footer}>Ralvo · 让热爱留下记录</Text>
      </View>
    </Card>
  );
}

interface FigureProps {
  icon: IconName;
  tint?: string;
  /**
   * Text rather than a number, so the caller does the formatting: the counts go through
   * formatNumber, and the rating arrives as words or digits from ratingOf.
   */
  value: string;
  caption: string;
}

/**
 * The figures share the row in equal parts whatever their text, so a long caption wraps within its
 * own third and doesn't push the others aside.
 */
function Figure({ icon, tint = colors.primary, value, caption }: FigureProps) {
  return (
    <View style={styles.figure}>
      <Icon name={icon} color={tint} />
      <Text style={textStyles.figure}>{value}</Text>
      <Text style={textStyles.captionFaint}>{caption}</Text>
    </View>
  );
}

/**
 * The card hides its overflow because the coloured top would otherwise cover the rounded corners;
 * the portrait does the same to cut the picture to a circle. The brand and the organizer's name
 * take the free width, which pushes the text after them to the right edge. The style name serves
 * both the display name and the initial in the portrait, so a change of its size has to fit the
 * circle of 76 as well.
 */
const styles = StyleSheet.create({
  card: { overflow: 'hidden' },
  top: { gap: spacing.xl, padding: spacing.xl, backgroundColor: colors.primary },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  brand: { ...textStyles.title, flex: 1, color: colors.white },
  pale: { ...textStyles.caption, color: colors.primarySoft },
  identity: { flexDirection: 'row', alignItems: 'center', gap: spacing.lg },
  portrait: {
    width: 76,
    height: 76,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderWidth: 2,
    borderColor: colors.white,
    borderRadius: radius.pill,
  },
  names: { flex: 1, gap: spacing.xs },
  name: { ...textStyles.figure, color: colors.white },
  body: { gap: spacing.md, padding: spacing.lg },
  figures: { flexDirection: 'row', paddingVertical: spacing.xs },
  figure: { flex: 1, alignItems: 'center', gap: spacing.xs },
  block: { gap: spacing.xs, padding: spacing.md, borderRadius: radius.md, backgroundColor: colors.bg },
  organizer: { ...textStyles.label, flex: 1 },
  footer: { ...textStyles.microFaint, marginTop: spacing.xs, textAlign: 'center' },
});
