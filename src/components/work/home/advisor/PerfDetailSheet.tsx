/*
 * Lists the records behind one of an advisor's amounts, with their total and number, in a centred
 * sheet. The parent controls it through the kind: null keeps it closed, and any other value mounts
 * the inner sheet, which runs the query for that kind and date range. The reply passes through the
 * helpers of the results module for the total and for each line's texts.
 */
import { StyleSheet, Text, View } from 'react-native';

import { colors, font, Sheet, spacing, textStyles } from '@/components/ui';
import { Hint, Pill } from '@/components/work/kit';
import { ReportError, ReportNotice } from '@/components/work/reports/ReportLines';
import { formatNumber } from '@/lib/format/number';
import * as salesApi from '@/lib/work/facades/salesApi';
import { DETAIL_KINDS, detailTexts, signedYuanText, totalOf } from '@/lib/work/home/advisor/results';
import type { AdvisorDetailKind, AdvisorDetailRow } from '@/lib/work/home/advisor/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { sheetRowStyles as rowStyles } from './sheetRowStyles';

interface PerfDetailSheetProps {
  /** Null closes it. */
  kind: AdvisorDetailKind | null;
  range: { dateStart: string; dateEnd: string };
  onClose: () => void;
}

/**
 * The query hook sits in OpenSheet rather than here, because hooks cannot be called conditionally.
 * With a null kind nothing is mounted, so no details are requested until a tile is pressed.
 */
export function PerfDetailSheet({ kind, ...sheet }: PerfDetailSheetProps) {
  return kind && <OpenSheet kind={kind} {...sheet} />;
}

/**
 * The three states below the total exclude each other: an error with retry, a notice while the
 * list is missing or empty, or the records. The list key joins kind and id, so two kinds of record
 * may share an id without clashing.
 */
function OpenSheet({ kind, range, onClose }: PerfDetailSheetProps & { kind: AdvisorDetailKind }) {
  const { dateStart, dateEnd } = range;
  const { data: rows, error, reload } = useWorkQuery(salesApi.advisorDetail, [kind, range]);
  const { title, description } = DETAIL_KINDS[kind];
  // Before the reply this is the total of an empty list and is not shown; a dash stands in its
  // place. A reply without records is still a reply, so it shows its total and a count of zero.
  const total = totalOf(rows ?? []);

  return (
    <Sheet visible placement="center" maxHeightRatio={0.88} title={title} onClose={onClose}>
      <Hint lines={0}>{`${description} · ${dateStart} ~ ${dateEnd}`}</Hint>
      <Text style={styles.sum}>
        {'合计 '}
        <Text style={[styles.total, total < 0 && rowStyles.negative]}>
          {rows ? signedYuanText(total) : '—'}
        </Text>
        {rows && ` · ${formatNumber(rows.length)} 笔`}
      </Text>
      {!!error && <ReportError error={error} onRetry={reload} />}
      {!error && !rows?.length && <ReportNotice text={rows ? '本期没有记录' : '加载中…'} />}
      <View role="list">
        {rows?.map((row) => (
          <DetailLine key={`${row.kind}:${row.id}`} row={row} />
        ))}
      </View>
    </Sheet>
  );
}

/**
 * A refund gets its own pill by its kind, while the colour of the amount depends on its sign
 * alone. The two tests are separate, so a negative amount of another kind is coloured too.
 */
function DetailLine({ row }: { row: AdvisorDetailRow }) {
  const { who, type, share, what, meta } = detailTexts(row);
  return (
    <View role="listitem" style={rowStyles.row}>
      <View style={rowStyles.texts}>
        <View style={styles.head}>
          <Text style={textStyles.label}>{who}</Text>
          {!!type && <Pill text={type} />}
          {row.kind === 'refund' && <Pill text="退款" tint={colors.accent} />}
          {share && <Pill text={share} tint={colors.teal} />}
        </View>
        <Text numberOfLines={1} style={textStyles.captionMuted}>
          {what}
        </Text>
        <Text style={textStyles.microFaint}>{meta}</Text>
      </View>
      <Text style={[textStyles.labelBold, row.amount < 0 && rowStyles.negative]}>
        {signedYuanText(row.amount, '+')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  sum: { ...textStyles.detailMuted, marginVertical: spacing.sm },
  total: { fontSize: font.size.lg, fontWeight: font.weight.heavy, color: colors.teal },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
});
