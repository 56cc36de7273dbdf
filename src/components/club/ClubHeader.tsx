/*
 * Builds the top of a club's page: the picture, a card with name and stadium count that overlaps
 * it, and the heading for the list of stadiums. Everything comes from props, and the club may be
 * undefined or partial, in which case placeholders stand in. The only action is the intro link,
 * which calls onIntro and leaves the opening to the caller.
 */
import { StyleSheet, Text, View } from 'react-native';

import {
  Card,
  colors,
  HIT_SLOP_TEXT,
  Icon,
  Picture,
  Pressable,
  radius,
  spacing,
  textStyles,
  withAlpha,
} from '@/components/ui';
import { getClubDisplayIntro } from '@/lib/club/brand';
import type { Club } from '@/lib/club/types';

import { ClubCover } from './ClubCover';

/**
 * Height over width: a picture 400 wide is 200 high. The hero style needs the inverse, as
 * aspectRatio is width over height, here 1 / 0.5 = 2.
 */
export const CLUB_PICTURE_RATIO = 0.5;

interface ClubHeaderProps {
  club: Partial<Club> | undefined;
  /** Null where it is not known. */
  stadiumCount: number | null;
  /**
   * Only adds the words "距离优先" to the heading; the sorting itself is not done here.
   */
  byDistance: boolean;
  onIntro: () => void;
}

/**
 * Two counts are in play. The card shows the stadiumCount prop, with a dash for null but a real 0
 * as 0. The heading shows the club's own count in brackets and drops it when it is 0 or missing.
 * The intro link appears only if getClubDisplayIntro returns some text.
 */
export function ClubHeader({ club, stadiumCount, byDistance, onIntro }: ClubHeaderProps) {
  return (
    <View>
      <View>
        <ClubCover club={club} style={styles.hero} />
        <View style={styles.scrim} />
      </View>
      <Card padded style={styles.card}>
        <View style={styles.pill}>
          {!!club?.logo && <Picture uri={club.logo} style={styles.logo} />}
          <Text role="heading" numberOfLines={1} style={styles.name}>
            {club?.name ?? '俱乐部'}
          </Text>
        </View>
        <View style={styles.line}>
          <Icon name="business-outline" size={14} color={colors.inkSecondary} />
          <Text style={styles.count}>{`${stadiumCount ?? '—'} 家场馆`}</Text>
          {!!getClubDisplayIntro(club, club?.intro) && (
            <Pressable
              role="button"
              aria-label="品牌介绍"
              hitSlop={HIT_SLOP_TEXT}
              onPress={onIntro}
              style={styles.line}
            >
              <Text style={textStyles.link}>品牌介绍</Text>
              <Icon name="chevron-forward" size={13} color={colors.primary} />
            </Pressable>
          )}
        </View>
      </Card>
      <Text role="heading" style={styles.section}>
        {'旗下场馆 '}
        <Text style={styles.aside}>
          {!!club?.stadiumCount && `(${club.stadiumCount})`}
          {byDistance && ' · 距离优先'}
        </Text>
      </Text>
    </View>
  );
}

/**
 * The negative top margin pulls the card 36 up over the picture; it is rendered after the picture
 * and so lies on top. In the pill, a logo of 36 in a height of 44 leaves 4 above and below.
 */
const styles = StyleSheet.create({
  hero: { width: '100%', aspectRatio: 1 / CLUB_PICTURE_RATIO },
  scrim: { position: 'absolute', inset: 0, backgroundColor: withAlpha(colors.black, 0.12) },
  card: { gap: spacing.md, marginTop: -36, marginHorizontal: spacing.md },
  pill: {
    maxWidth: '100%',
    minHeight: 44,
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: spacing.xs,
    borderRadius: radius.pill,
    backgroundColor: colors.bg,
  },
  logo: { width: 36, height: 36, borderRadius: radius.pill },
  name: { ...textStyles.heading, flexShrink: 1, marginHorizontal: spacing.md },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  count: { ...textStyles.detailMuted, flex: 1 },
  section: { ...textStyles.heading, margin: spacing.lg, marginBottom: spacing.md },
  aside: { ...textStyles.detailMuted, fontWeight: 'normal' },
});
