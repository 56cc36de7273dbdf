/*
 * Shows the further sessions of a card as a list that opens and closes with a button at its foot.
 * The only state is whether it is open; rows arrive ready to display, and a press sends back a
 * row's id for the caller to act on. The rows and the closing element are rendered only while it
 * is open. PlayFold is the same list with the unit for plays filled in.
 */
import { useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Avatar, colors, Icon, spacing, textStyles } from '@/components/ui';
import type { FoldRow, PlayFoldRow } from '@/lib/match/cards';

interface FoldProps {
  rows: readonly FoldRow[];
  /** What the rows are counted in: "场", "个时段". */
  unit: string;
  /**
   * Called with the id of the pressed row, from its heading as well as from the row itself.
   */
  onOpen: (id: number) => void;
  /** Shown at the end of the opened list. */
  end?: ReactNode;
}

/**
 * The further sessions at the foot of a card, behind "另有 3 场". Give it its record's id as `key`,
 * so that a recycled card starts closed.
 */
export function Fold({ rows, unit, onOpen, end }: FoldProps) {
  const [expanded, setExpanded] = useState(false);
  // Has to stay below useState, because hooks must run in the same order on every render, even
  // when there are no rows. An empty list also hides `end`.
  if (rows.length === 0) return null;
  return (
    <View style={styles.fold}>
      {expanded && rows.map((row) => <Row key={row.id} row={row} onPress={() => onOpen(row.id)} />)}
      {expanded && end}
      <Pressable
        role="button"
        aria-expanded={expanded}
        onPress={() => setExpanded(!expanded)}
        style={styles.toggle}
      >
        <Text style={textStyles.link}>{expanded ? '收起' : `另有 ${rows.length} ${unit}`}</Text>
        <Icon name={expanded ? 'chevron-up' : 'chevron-down'} size={14} color={colors.primary} />
      </Pressable>
    </View>
  );
}

/**
 * The unit stands after the spread and so cannot be replaced by the props.
 */
export function PlayFold(props: { rows: readonly PlayFoldRow[]; onOpen: (id: number) => void }) {
  return <Fold {...props} unit="场" />;
}

/**
 * The heading, coach and count are optional and take no space when missing. The heading is a
 * sibling of the pressable row, not part of it, and therefore needs the press handler too. A full
 * session is only dimmed in its count; it can still be opened.
 */
function Row({ row, onPress }: { row: FoldRow; onPress: () => void }) {
  return (
    <>
      {!!row.heading && (
        // Its own link: the card below would open another day.
        <Text onPress={onPress} style={styles.heading}>
          {row.heading}
        </Text>
      )}
      <Pressable
        role="link"
        onPress={onPress}
        style={({ pressed }) => [styles.row, pressed && styles.pressed]}
      >
        <Text numberOfLines={1} style={styles.time}>
          {row.time}
        </Text>
        <View style={styles.what}>
          <Text numberOfLines={1} style={textStyles.detail}>
            {row.title}
          </Text>
          {row.coach && (
            <View style={styles.coach}>
              <Avatar size={16} uri={row.coach.avatar} name={row.coach.name} />
              <Text numberOfLines={1} style={textStyles.microMuted}>
                {row.coach.name}
              </Text>
            </View>
          )}
        </View>
        {!!row.count && <Text style={[textStyles.captionMuted, row.full && styles.full]}>{row.count}</Text>}
        <Text style={styles.price}>{row.price}</Text>
      </Pressable>
    </>
  );
}

/**
 * Minimum widths for time and price, with digits of equal width in the time, keep the columns
 * aligned from row to row. The middle part takes the rest and shortens long titles.
 */
const styles = StyleSheet.create({
  fold: {
    marginHorizontal: spacing.md,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
  toggle: {
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.xs,
  },
  heading: { ...textStyles.captionFaint, marginTop: spacing.md },
  row: { minHeight: 40, flexDirection: 'row', alignItems: 'center', gap: spacing.sm, paddingVertical: 6 },
  pressed: { opacity: 0.6 },
  time: { ...textStyles.label, minWidth: 84, fontVariant: ['tabular-nums'] },
  what: { flex: 1, gap: 2 },
  coach: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  full: { color: colors.inkDisabled },
  price: { ...textStyles.labelBold, minWidth: 56, color: colors.accent, textAlign: 'right' },
});
