/*
 * Draws the card of service shortcuts on the home screen from two fixed tables, the AI services
 * first and the other entries after them. Both go through TileButton into one wrapping grid, five
 * to a row. A tile with a route pushes it when pressed, and a tile without one is left out. To add
 * or reorder services, edit the tables; the layout follows.
 */
import { router } from 'expo-router';
import { Image, Pressable, StyleSheet, Text, View, type ImageSourcePropType } from 'react-native';

import { Card, colors, font, Icon, radius, readableColumn, spacing, textStyles } from '@/components/ui';
import { aiIcons, entryIcons } from '@/lib/home/artwork';

/**
 * The label is also the React key, so it must be unique within its table.
 */
interface Tile {
  label: string;
  picture: ImageSourcePropType;
  /** A service that is coming soon has none, and is not shown. */
  href?: string;
}

/**
 * Five tiles, which fill the first row of the grid exactly. A sixth would push the entries below
 * along by one place, and the two groups would then share a row.
 */
const AI_TILES: Tile[] = [
  { label: 'AI约课', picture: aiIcons.course, href: '/ai/course' },
  { label: 'AI订场', picture: aiIcons.venue, href: '/ai/venue' },
  { label: 'AI找局', picture: aiIcons.match, href: '/ai/match' },
  { label: 'AI约教练', picture: aiIcons.coach, href: '/ai/coach' },
  { label: 'AI组局', picture: aiIcons.group, href: '/ai/group' },
];

/**
 * Ten entries, of which nine have a route and are shown. After the AI row they make one row of
 * five and one of four. Giving the last one an href is all it takes to show it.
 */
const ENTRY_TILES: Tile[] = [
  { label: '动作分析', picture: entryIcons.motion, href: '/motion' },
  { label: '发布笔记', picture: entryIcons.note, href: '/publish' },
  { label: '俱乐部', picture: entryIcons.club, href: '/club' },
  { label: '场馆', picture: entryIcons.venueDir, href: '/venue-directory' },
  { label: '赛事', picture: entryIcons.competition, href: '/tournament' },
  { label: '商家入驻', picture: entryIcons.merchant, href: '/merchant-apply' },
  { label: '找搭子', picture: entryIcons.buddy, href: '/buddy' },
  { label: '达人', picture: entryIcons.talent, href: '/talent' },
  { label: '球童', picture: entryIcons.caddy, href: '/caddie' },
  { label: '助教', picture: entryIcons.assistant },
];

export function ServicesCard() {
  return (
    <Card role="navigation" aria-label="服务" style={styles.card}>
      <View style={readableColumn}>
        <View style={styles.head}>
          <View style={styles.badge}>
            <Icon name="sparkles" size={12} color={colors.white} />
            <Text style={styles.badgeText}>AI 智能服务</Text>
          </View>
          <Text style={textStyles.captionMuted}>一句话帮你约到</Text>
        </View>
        <View style={styles.grid}>
          {AI_TILES.map((tile) => (
            <TileButton key={tile.label} {...tile} featured />
          ))}
          {ENTRY_TILES.map((tile) => (
            <TileButton key={tile.label} {...tile} />
          ))}
        </View>
      </View>
    </Card>
  );
}

/**
 * Featured changes just the label's weight and colour; size and behaviour are the same for both
 * groups.
 */
function TileButton({ label, picture, href, featured }: Tile & { featured?: boolean }) {
  // Returning null leaves no gap in the grid, as the next tile moves up into the place. Past this
  // line href is a string that router.push can take.
  if (!href) return null;
  return (
    <Pressable
      role="button"
      onPress={() => router.push(href)}
      style={({ pressed }) => [styles.tile, pressed && styles.pressed]}
    >
      <Image source={picture} style={styles.picture} />
      <Text numberOfLines={1} adjustsFontSizeToFit style={[textStyles.caption, featured && styles.featured]}>
        {label}
      </Text>
    </Pressable>
  );
}

/**
 * A tile is 19.99% wide, so five come to 99.95% and still fit when widths are rounded. At a full
 * 20%, a rounding error could wrap the fifth tile onto the next row.
 */
const styles = StyleSheet.create({
  card: { marginHorizontal: spacing.md, paddingTop: spacing.md, paddingBottom: spacing.sm },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, paddingHorizontal: spacing.lg },
  badge: {
    height: 24,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    paddingHorizontal: 10,
    borderRadius: radius.pill,
    backgroundColor: colors.primary,
  },
  badgeText: { ...textStyles.caption, fontWeight: font.weight.bold, color: colors.white },
  grid: { flexDirection: 'row', flexWrap: 'wrap', marginTop: 6, paddingHorizontal: spacing.xs },
  tile: { width: '19.99%', alignItems: 'center', gap: 5, paddingVertical: 6 },
  pressed: { opacity: 0.7 },
  picture: { width: 44, height: 44 },
  featured: { fontWeight: font.weight.semibold, color: colors.primary },
});
