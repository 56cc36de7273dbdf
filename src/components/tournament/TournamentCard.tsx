/*
 * Draws one tournament as a card for a list, with its poster and status on the left and its title,
 * dates, place and figures beside them. It keeps no state: the heart reflects item.followed, so
 * after a press it changes only when the caller passes an updated item. Dates, place, distance and
 * counts are turned into text by shared helpers.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, HIT_SLOP_TEXT, IconButton, IconLine, radius, spacing, textStyles } from '@/components/ui';
import { distanceText, formatCount } from '@/lib/format/display';
import { datesOf, placeOf } from '@/lib/tournament/labels';
import type { TournamentListItem } from '@/lib/tournament/types';

import { Poster } from './covers';
import { StatusBadge, Tag } from './StatusBadge';

interface TournamentCardProps {
  item: TournamentListItem;
  onPress: () => void;
  onLongPress: () => void;
  /**
   * Leave it out for lists without following; the heart is then not drawn at all.
   */
  onToggleFollow?: () => void;
}

export function TournamentCard({ item, onPress, onLongPress, onToggleFollow }: TournamentCardProps) {
  // Also decides on the distance, which is printed inside the place line: with no place, a known
  // distanceKm isn't shown either.
  const place = placeOf(item);
  // A press has to last 400 ms to count as long. Both handlers are wrapped, so the caller's
  // functions don't receive the press event.
  return (
    <Pressable
      role="listitem"
      delayLongPress={400}
      onPress={() => onPress()}
      onLongPress={() => onLongPress()}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <View>
        <Poster uri={item.coverImage} sportId={item.sportTypeId} width={96} />
        <View style={styles.badge}>
          <StatusBadge status={item.status} size="sm" />
        </View>
      </View>
      <View style={styles.body}>
        <Text numberOfLines={2} style={styles.title}>
          {item.title}
        </Text>
        <View style={styles.lines}>
          <IconLine icon="calendar-outline" text={datesOf(item)} />
          {!!place && (
            <IconLine icon="location-outline" text={place}>
              <Text style={textStyles.captionFaint}>{distanceText(item.distanceKm)}</Text>
            </IconLine>
          )}
        </View>
        <View style={styles.footer}>
          {!!item.seriesName && (
            <View style={styles.series}>
              <Tag text={item.seriesName} />
            </View>
          )}
          <View style={styles.figures}>
            <IconLine
              icon="people-outline"
              text={formatCount(item.entryCount)}
              textStyle={textStyles.microFaint}
            />
            <IconLine
              icon="eye-outline"
              text={formatCount(item.viewCount)}
              textStyle={textStyles.microFaint}
            />
            {onToggleFollow && (
              <IconButton
                icon={item.followed ? 'heart' : 'heart-outline'}
                label={item.followed ? '取消关注' : '关注'}
                size={17}
                color={item.followed ? colors.accent : colors.inkTertiary}
                hitSlop={HIT_SLOP_TEXT}
                onPress={onToggleFollow}
                style={styles.heart}
              />
            )}
          </View>
        </View>
      </View>
    </Pressable>
  );
}

/**
 * The badge is placed 6 from the top left corner of the View around the poster, and so lies over
 * the picture. space-between pushes the footer to the bottom when the text is shorter than the
 * poster. figures grows to fill the footer, which lets the heart's automatic left margin move it
 * to the far right. A series name is held to 88, and Tag cuts it to one line.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    gap: spacing.md,
    padding: spacing.md,
    borderRadius: radius.lg,
    backgroundColor: colors.surface,
  },
  pressed: { opacity: 0.9 },
  badge: { position: 'absolute', top: 6, left: 6 },
  body: { flex: 1, justifyContent: 'space-between' },
  title: { ...textStyles.title, lineHeight: 21 },
  lines: { gap: spacing.xs },
  footer: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacing.sm },
  figures: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  series: { maxWidth: 88 },
  heart: { width: 24, height: 24, marginLeft: 'auto' },
});
