/*
 * Draws one match as a card: a strip in the event's colour, a line of facts, the two sides, a
 * status and links to the neighbouring rounds. sidesOf splits the match into two records, and Side
 * prints each of them the same way. The handlers passed in decide what can be pressed: without
 * onPress the sides are plain content, and with neither round handler the bottom row is gone.
 */
import { StyleSheet, Text, View } from 'react-native';

import { colors, font, Icon, Pressable, radius, spacing, textStyles, useLines } from '@/components/ui';
import { joined } from '@/lib/format/text';
import type { TournamentMatch } from '@/lib/tournament/drawTypes';
import { eventColor, matchStatusText, matchTimeText } from '@/lib/tournament/labels';
import { isLive, sidesOf, type MatchSide } from '@/lib/tournament/matches';

interface MatchCardProps {
  match: TournamentMatch;
  showMeta?: boolean;
  metaMode?: 'draw' | 'order';
  /**
   * Either round handler brings up both links; the one without a handler is grey and can't be
   * pressed.
   */
  onPrev?: () => void;
  onNext?: () => void;
  /**
   * Covers the two sides only, not the whole card, so the round links remain targets of their own.
   */
  onPress?: () => void;
  highlightPlayerId?: number;
}

/**
 * Puts the same facts in two orders. For the third match on a court, 'draw' gives event and round
 * on the left, court and 第3场 on the right; 'order' gives 第3场 and the time on the left, event and
 * round on the right.
 */
function metaOf(match: TournamentMatch, mode: 'draw' | 'order'): [left: string, right: string] {
  const { eventName, roundLabel, courtNo, courtSeq } = match;
  // False when courtSeq is 0, so joined must be able to take false among its parts.
  const turn = courtSeq > 0 && `第${courtSeq}场`;
  // In 'draw' mode an empty courtNo leaves the whole right half empty: the turn is dropped too, as
  // it says nothing without a court.
  return mode === 'draw'
    ? [joined([eventName, roundLabel]), courtNo && joined([courtNo, turn])]
    : [joined([turn, matchTimeText(match)], ' '), joined([eventName, roundLabel], ' ')];
}

export function MatchCard({
  match,
  showMeta = true,
  metaMode = 'draw',
  onPrev,
  onNext,
  onPress,
  highlightPlayerId = 0,
}: MatchCardProps) {
  const live = isLive(match);
  const lines = useLines(1);
  const [left, right] = metaOf(match, metaMode);
  const [a, b] = sidesOf(match);
  // The test for a positive id matters because highlightPlayerId defaults to 0: without it, a side
  // whose playerId is 0 would count as marked on every card that names no player.
  const isMarked = ({ playerId }: MatchSide) => playerId > 0 && playerId === highlightPlayerId;
  // Built once, since the same content goes either inside the Pressable or straight into the card.
  const sides = (
    <>
      <Side {...a} highlight={isMarked(a)} />
      <View style={styles.divider} />
      <Side {...b} highlight={isMarked(b)} />
    </>
  );

  // The status line appears for a bye, a walkover above 0 or a live match; other matches show
  // none. The press handler is wrapped so that the caller's function doesn't receive the press
  // event.
  return (
    <View role="listitem" style={[styles.card, live && styles.live]}>
      <View style={[styles.strip, { backgroundColor: eventColor(match.eventId) }]} />
      {showMeta && (
        <View style={styles.meta}>
          <Text numberOfLines={lines} style={styles.metaLeft}>
            {left}
          </Text>
          <Text numberOfLines={lines} style={styles.metaRight}>
            {right}
          </Text>
        </View>
      )}
      {onPress ? (
        <Pressable role="button" onPress={() => onPress()}>
          {sides}
        </Pressable>
      ) : (
        sides
      )}
      {(match.bye || match.walkover > 0 || live) && (
        <Text style={[styles.status, live && styles.statusLive]}>{matchStatusText(match)}</Text>
      )}
      {(onPrev || onNext) && (
        <View style={styles.arrows}>
          <RoundLink label="上一轮" back onPress={onPrev} />
          <RoundLink label="下一轮" onPress={onNext} />
        </View>
      )}
    </View>
  );
}

/**
 * A drawNo or seed of 0 isn't printed, while a seed of 2 reads [2]. The order of the name's styles
 * counts: highlight comes last, so its colour beats those of won and dim, yet a winner stays bold
 * because highlight sets no weight. Scores print one column per set, in the order given.
 */
function Side({
  name,
  affiliation,
  seed,
  drawNo,
  scores,
  won,
  dim,
  highlight,
}: MatchSide & { highlight: boolean }) {
  return (
    <View style={styles.side}>
      {drawNo > 0 && <Text style={styles.drawNo}>{drawNo}</Text>}
      <View style={styles.who}>
        <View style={styles.nameLine}>
          <Text
            numberOfLines={1}
            style={[styles.name, won && styles.won, dim && styles.dim, highlight && styles.highlight]}
          >
            {name || '待定'}
          </Text>
          {seed > 0 && <Text style={styles.seed}>{`[${seed}]`}</Text>}
        </View>
        {!!affiliation && (
          <Text numberOfLines={1} style={textStyles.microFaint}>
            {affiliation}
          </Text>
        )}
      </View>
      {won && <Icon name="checkmark" size={18} color={colors.teal} />}
      {scores.map((games, set) => (
        <Text key={set} style={[styles.score, won && styles.won]}>
          {games}
        </Text>
      ))}
    </View>
  );
}

/** A link that leads nowhere stays in its place, in grey. */
export function RoundLink({ label, back, onPress }: { label: string; back?: boolean; onPress?: () => void }) {
  // Decides the colour of both the icon and the text, so the two can't differ.
  const color = onPress ? colors.primary : colors.inkDisabled;
  return (
    <Pressable
      role="button"
      hitSlop={8}
      disabled={!onPress}
      onPress={() => onPress?.()}
      style={[styles.link, !onPress && styles.inactive]}
    >
      {back && <Icon name="chevron-back" size={14} color={color} />}
      <Text style={[textStyles.link, { color }]}>{label}</Text>
      {!back && <Icon name="chevron-forward" size={14} color={color} />}
    </Pressable>
  );
}

const hairline = StyleSheet.hairlineWidth;

/**
 * live has to follow card in the style list, as it replaces the hairline border with one of 1.5.
 * The card's hidden overflow also trims the colour strip to the rounded corners, and metaRight
 * stops at 55% to leave room for the left half.
 */
const styles = StyleSheet.create({
  card: {
    overflow: 'hidden',
    borderWidth: hairline,
    borderColor: colors.border,
    borderRadius: radius.md,
    backgroundColor: colors.surface,
  },
  live: { borderWidth: 1.5, borderColor: colors.accent },
  strip: { height: 3 },
  meta: { flexDirection: 'row', gap: spacing.sm, paddingHorizontal: spacing.md, paddingTop: 10 },
  metaLeft: { ...textStyles.captionMuted, flex: 1 },
  metaRight: { ...textStyles.captionFaint, maxWidth: '55%', textAlign: 'right' },
  divider: { height: hairline, marginHorizontal: spacing.md, backgroundColor: colors.border },
  side: {
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: spacing.md,
  },
  drawNo: { ...textStyles.microFaint, minWidth: 16, textAlign: 'center' },
  who: { flex: 1, gap: 1 },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  name: { ...textStyles.body, flexShrink: 1 },
  seed: { ...textStyles.tag, color: colors.amber },
  score: { ...textStyles.bodyMuted, minWidth: 16, textAlign: 'center' },
  won: { fontWeight: font.weight.bold, color: colors.ink },
  dim: { color: colors.inkSecondary },
  highlight: { color: colors.primary },
  status: { ...textStyles.captionFaint, paddingHorizontal: spacing.md, paddingBottom: 10 },
  statusLive: { fontWeight: font.weight.semibold, color: colors.accent },
  arrows: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: spacing.sm,
    borderTopWidth: hairline,
    borderTopColor: colors.border,
  },
  link: { height: 36, alignSelf: 'flex-start', flexDirection: 'row', alignItems: 'center', gap: 2 },
  inactive: { opacity: 0.5 },
});
