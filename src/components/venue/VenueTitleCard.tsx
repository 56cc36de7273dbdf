/*
 * The head card of a venue: name, badges, score and figures, then a row for the address and one
 * for the club it belongs to. Name, address and score are props of their own, so the card can be
 * drawn before the detail is there; badges, figures and club row join once it is. The address row
 * starts a map search, and the club row opens the club's page.
 */
import { router } from 'expo-router';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import {
  Avatar,
  Card,
  colors,
  font,
  Icon,
  RatingStars,
  spacing,
  textStyles,
  useLines,
} from '@/components/ui';
import { rating } from '@/lib/format/display';
import { searchOnMap } from '@/lib/location/openNavigation';
import { setHandoff } from '@/lib/navigation/handoff';
import { figuresText } from '@/lib/venue/rules';
import type { StadiumDetail } from '@/lib/venue/types';

import { Badge, Tag } from './Tag';

interface VenueTitleCardProps {
  name: string;
  address: string;
  /**
   * With 0 both the stars and the number are left out.
   */
  score: number;
  detail: StadiumDetail | null;
}

export function VenueTitleCard({ name, address, score, detail }: VenueTitleCardProps) {
  const nameLines = useLines(1);
  // Null without a detail. The test at its use drops null and an empty text alike, so no blank
  // item takes up a gap in the line.
  const figures = detail && figuresText(detail, score);
  // Only one badge is shown: a venue that is both verified and authorized gets the verified one.
  // The address is what the row displays, but the map search is given the name.
  return (
    <Card padded style={styles.card}>
      <Text role="heading" numberOfLines={nameLines} style={textStyles.figure}>
        {name}
      </Text>
      <View style={styles.meta}>
        {detail?.isVerified && <Badge text="官方认证" color={colors.primary} />}
        {detail?.isAuthorized && !detail.isVerified && <Badge text="已授权" color={colors.teal} />}
        {score > 0 && (
          <>
            <RatingStars score={score} size={14} />
            <Text style={styles.score}>{rating(score)}</Text>
          </>
        )}
        {!!figures && <Text style={textStyles.detailMuted}>{figures}</Text>}
      </View>
      {!!address && (
        <Pressable role="link" onPress={() => searchOnMap(name)} style={styles.row}>
          <Icon name="location-outline" size={18} color={colors.inkSecondary} style={styles.pin} />
          <Text numberOfLines={2} style={styles.rowText}>
            {address}
          </Text>
          <Icon name="navigate-circle" size={26} color={colors.primary} />
        </Pressable>
      )}
      {!!detail?.clubId && <ClubRow {...detail} />}
    </Card>
  );
}

/**
 * Rendered only for a truthy clubId, so a venue whose clubId is 0 has no such row. It receives the
 * whole detail by spread and picks its three fields.
 */
function ClubRow({ clubId, clubName, clubLogo }: StadiumDetail) {
  function open() {
    // Stored before the push, so that it is already there when the club's page opens. The key
    // carries the same id as the path: club 12 is stored under "club:12" and opened at /club/12.
    // The last two fields are blanks, since this row has no values for them.
    setHandoff(`club:${clubId}`, { id: clubId, name: clubName, logo: clubLogo, intro: '', stadiumCount: 0 });
    router.push(`/club/${clubId}`);
  }

  return (
    <Pressable role="link" onPress={open} style={styles.row}>
      <Avatar uri={clubLogo} name={clubName} size={26} />
      <Text numberOfLines={1} style={styles.rowText}>
        {clubName}
      </Text>
      <Tag text="品牌介绍" color={colors.amber} />
      <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
    </Pressable>
  );
}

/**
 * The pin is 26 wide, like the club's avatar, so the texts of the address row and the club row
 * start at the same distance from the edge.
 */
const styles = StyleSheet.create({
  card: { gap: 10 },
  meta: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  score: { ...textStyles.title, fontWeight: font.weight.heavy, color: colors.rating },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingTop: 10,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
  pin: { width: 26, textAlign: 'center' },
  rowText: { flex: 1, fontSize: 14, lineHeight: 20, color: colors.ink },
});
