/*
 * Draws one standings group as a grid inside a sideways scroller: a blank corner, a column for
 * each header, then two summary columns. Result cells are placed by position alone, so a row's
 * cells must come in the same order and number as the headers. Nothing is sorted or worked out
 * here; ranks, scores and totals arrive ready to print. Head and body line up because both take
 * their widths from the same constant and share one cell style.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { colors, font, radius, SideScroller, spacing, textStyles } from '@/components/ui';
import type { StandingCell, StandingGroup, StandingRow } from '@/lib/tournament/drawTypes';

/**
 * Base widths, which head and body must share, since no element lays out a column as a whole. With
 * four headers a row starts from 116 + 4 × 62 + 2 × 46 = 456; where the container is wider, the
 * surplus is split equally, as the cells all have flexGrow 1.
 */
const WIDTH = { name: 116, result: 62, sum: 46 };

/**
 * spacing.lg is both the inset given to the scroller and the negative margin in toTheEdges, so
 * change the two together. The rows hold no state, which is why their index will do as a key.
 */
export function GroupTable({ group: { groupName, rankRule, headers, rows } }: { group: StandingGroup }) {
  return (
    <View style={styles.group}>
      <View style={styles.title}>
        <Text style={textStyles.title}>{groupName}</Text>
        {!!rankRule && <Text style={styles.rule}>{`排名规则：${rankRule}`}</Text>}
      </View>
      <SideScroller inset={spacing.lg} style={styles.toTheEdges} contentContainerStyle={styles.grows}>
        <View role="table" aria-label={groupName} style={[styles.table, styles.grows]}>
          <View role="row" style={styles.head}>
            <Head width={WIDTH.name} text="" />
            {headers.map((text, column) => (
              <Head key={column} width={WIDTH.result} text={text} />
            ))}
            <Head width={WIDTH.sum} text="名次" />
            <Head width={WIDTH.sum} text="胜负" />
          </View>
          {rows.map((row, index) => (
            <PlayerRow key={index} row={row} tinted={index % 2 === 1} />
          ))}
        </View>
      </SideScroller>
    </View>
  );
}

function Cell({ width, children }: { width: number; children: ReactNode }) {
  return (
    <View role="cell" style={[styles.cell, { width }]}>
      {children}
    </View>
  );
}

/**
 * Draws its box even for an empty text: without the blank corner above the names, the headers
 * would sit one column too far to the left.
 */
function Head({ width, text }: { width: number; text: string }) {
  return (
    <View role="columnheader" style={[styles.cell, { width }]}>
      <Text style={styles.headText}>{text}</Text>
    </View>
  );
}

/**
 * Rows at odd indexes are tinted, so of four rows the second and the fourth. A rank of 0 or less
 * prints a dash, and 3 wins with 1 loss print as 3/1.
 */
function PlayerRow({ row, tinted }: { row: StandingRow; tinted: boolean }) {
  return (
    <View role="row" style={[styles.row, tinted && styles.tinted]}>
      <Cell width={WIDTH.name}>
        <Text style={styles.tag}>{row.tag}</Text>
        <View style={styles.who}>
          <Text numberOfLines={1} style={textStyles.detail}>
            {row.name || '待定'}
          </Text>
          {!!row.affiliation && (
            <Text numberOfLines={1} style={textStyles.microFaint}>
              {row.affiliation}
            </Text>
          )}
        </View>
      </Cell>
      {row.cells.map((cell, column) => (
        <Result key={column} cell={cell} />
      ))}
      <Cell width={WIDTH.sum}>
        <Text style={styles.rank}>{row.rank > 0 ? row.rank : '—'}</Text>
      </Cell>
      <Cell width={WIDTH.sum}>
        <Text style={textStyles.detailMuted}>{`${row.wins}/${row.losses}`}</Text>
      </Cell>
    </View>
  );
}

/**
 * A win of 1 takes the winner's style and 2 the loser's; other values keep the muted caption, and
 * an empty score prints a dash.
 */
function Result({ cell: { selfCell, score, win } }: { cell: StandingCell }) {
  // Tested first, so a score or win on the cell where a player meets themselves is ignored.
  if (selfCell) {
    return (
      <View role="cell" style={[styles.cell, styles.tinted, { width: WIDTH.result }]}>
        <View style={styles.diagonal} />
      </View>
    );
  }
  return (
    <Cell width={WIDTH.result}>
      <Text
        numberOfLines={1}
        style={[textStyles.captionMuted, win === 1 && styles.won, win === 2 && styles.lost]}
      >
        {score || '—'}
      </Text>
    </Cell>
  );
}

const hairline = StyleSheet.hairlineWidth;

/**
 * The diagonal is 140% of its cell: 86.8 in a cell 62 wide, more than the 77 or so from corner to
 * corner at a height of 46. The cell's hidden overflow cuts off what sticks out.
 */
const styles = StyleSheet.create({
  group: { gap: spacing.sm, marginTop: spacing.xs },
  // The table runs off the screen's edge to show that there is more.
  toTheEdges: { marginHorizontal: -spacing.lg },
  grows: { flexGrow: 1 },
  table: { overflow: 'hidden', borderRadius: radius.md, backgroundColor: colors.surface },
  title: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.md,
  },
  rule: { ...textStyles.caption, flexShrink: 1, color: colors.primary },
  head: { minHeight: 36, flexDirection: 'row', backgroundColor: colors.primarySoft },
  headText: { ...textStyles.tag, color: colors.primary },
  row: { minHeight: 46, flexDirection: 'row' },
  tinted: { backgroundColor: colors.surfaceAlt },
  cell: {
    flexGrow: 1,
    overflow: 'hidden',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderTopWidth: hairline,
    borderRightWidth: hairline,
    borderColor: colors.borderStrong,
  },
  tag: {
    ...textStyles.tag,
    width: 20,
    marginLeft: spacing.sm,
    fontWeight: font.weight.bold,
    color: colors.primary,
  },
  who: { flex: 1, paddingHorizontal: 2 },
  diagonal: {
    position: 'absolute',
    width: '140%',
    height: hairline,
    backgroundColor: colors.borderStrong,
    transform: [{ rotate: '38deg' }],
  },
  won: { fontWeight: font.weight.semibold, color: colors.teal },
  lost: { color: colors.inkTertiary },
  rank: { ...textStyles.labelBold, color: colors.amber },
});
