/*
 * Shows the order of play as a grid that scrolls both ways, one column for each court. CourtGrid
 * sets out the columns as it gets them, SlotCell decides whether a slot is a match or a vacant
 * turn, and SlotSide draws one of the two sides. Vacant turns are entries in the slots too, so the
 * grid itself neither fills gaps nor sorts.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaFrame } from 'react-native-safe-area-context';

import {
  colors,
  font,
  radius,
  READABLE_WIDTH,
  RefreshArea,
  SideScroller,
  spacing,
  textStyles,
} from '@/components/ui';
import { joined } from '@/lib/format/text';
import type { CourtColumn, TournamentMatch } from '@/lib/tournament/drawTypes';
import { eventColor, matchTimeText, TONES } from '@/lib/tournament/labels';
import { isLive, sidesOf, type MatchSide } from '@/lib/tournament/matches';

/** A day's courts side by side, each with its matches from the top down. */
export function CourtGrid({ columns }: { columns: readonly CourtColumn[] }) {
  // The minimum width makes a short row of courts fill the readable width and start at its left
  // edge, where the centred block would otherwise shrink around them. Two courts take 2 × 172 =
  // 344 before gap and padding; more courts grow past the minimum and scroll sideways.
  const { width } = useSafeAreaFrame();
  return (
    <SideScroller style={styles.fill} contentContainerStyle={styles.across}>
      <RefreshArea contentContainerStyle={[styles.columns, { minWidth: Math.min(width, READABLE_WIDTH) }]}>
        {columns.map(({ courtNo, slots }) => (
          <View key={courtNo} role="list" aria-label={courtNo} style={styles.column}>
            <Text numberOfLines={1} style={styles.court}>
              {courtNo}
            </Text>
            {slots.map((slot, index) => (
              <SlotCell key={index} slot={slot} />
            ))}
          </View>
        ))}
      </RefreshArea>
    </SideScroller>
  );
}

/**
 * A matchId of 0 marks a turn with no match. It is handled first, so sidesOf and the time and
 * event lookups run just for real matches. Such slots share that id, which is why the grid uses
 * the index as key.
 */
function SlotCell({ slot }: { slot: TournamentMatch }) {
  const turn = `第${slot.courtSeq}场`;
  if (slot.matchId === 0) {
    return (
      <View role="listitem" style={[styles.cell, styles.vacant]}>
        <Text style={styles.head}>{turn}</Text>
        <Text style={styles.vacantText}>空场</Text>
      </View>
    );
  }
  const [a, b] = sidesOf(slot);
  return (
    <View role="listitem" style={[styles.cell, isLive(slot) && styles.live]}>
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        style={styles.head}
      >{`${turn} · ${matchTimeText(slot)}`}</Text>
      <SlotSide {...a} />
      <SlotSide {...b} />
      <Text numberOfLines={1} style={[styles.foot, { backgroundColor: eventColor(slot.eventId) }]}>
        {joined([slot.eventName, slot.roundLabel], ' ')}
      </Text>
    </View>
  );
}

/**
 * A drawNo of 0 leaves out the brackets, and a side without a name reads 待定: number 3 with the
 * name "A队" gives "[3]A队". The won flag belongs to the side as a whole, so it highlights each of
 * its scores, even that of a set it lost.
 */
function SlotSide({ name, drawNo, scores, won }: MatchSide) {
  return (
    <View style={styles.side}>
      <Text numberOfLines={1} style={[won ? textStyles.labelBold : textStyles.detailMuted, styles.fill]}>
        {joined([drawNo > 0 && `[${drawNo}]`, name || '待定'], '')}
      </Text>
      {scores.map((games, set) => (
        <Text key={set} style={[styles.score, won && styles.scoreWon]}>
          {games}
        </Text>
      ))}
    </View>
  );
}

/**
 * Matches and vacant turns share the cell's minimum height, which helps the same turn line up
 * across courts. Hiding the overflow cuts the coloured foot to the cell's rounded corners.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  across: { flexGrow: 1 },
  // A few courts start where the header's days do.
  columns: { alignSelf: 'center', flexDirection: 'row', gap: spacing.sm, padding: spacing.lg },
  column: { width: 172, gap: spacing.sm },
  court: {
    ...textStyles.labelBold,
    paddingVertical: spacing.sm,
    borderRadius: radius.sm,
    backgroundColor: colors.primary,
    color: colors.white,
    textAlign: 'center',
  },
  cell: {
    minHeight: 114,
    overflow: 'hidden',
    justifyContent: 'space-between',
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: colors.border,
    borderRadius: radius.sm,
    backgroundColor: colors.surface,
  },
  live: { borderWidth: 1.5, borderColor: colors.accent },
  vacant: { opacity: 0.7 },
  vacantText: {
    ...textStyles.detail,
    marginVertical: 'auto',
    paddingBottom: spacing.lg,
    color: colors.inkDisabled,
    textAlign: 'center',
  },
  head: { ...textStyles.microFaint, paddingHorizontal: spacing.sm, paddingTop: 6 },
  side: { flexDirection: 'row', alignItems: 'center', gap: 2, paddingHorizontal: spacing.sm },
  score: {
    ...textStyles.captionMuted,
    minWidth: 20,
    borderRadius: 4,
    backgroundColor: colors.surfaceAlt,
    lineHeight: 20,
    textAlign: 'center',
  },
  scoreWon: { backgroundColor: TONES.good.bg, fontWeight: font.weight.bold, color: TONES.good.fg },
  foot: { ...textStyles.tag, paddingHorizontal: spacing.sm, paddingVertical: spacing.xs },
});
