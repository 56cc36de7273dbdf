/*
 * Shows totals for one member above a list of cards, when the list's query calls for them.
 * `wantsMemberCardSummary` judges the query, the work query fetches member and summary together,
 * and the helpers in `summary` turn them into cells and one line per card type. The query is both
 * the argument of the request and what decides if it runs, so the box follows the list's filters.
 * `cardsChanged` is passed as the signal to load again after a card was altered.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Card, spacing, textStyles } from '@/components/ui';
import { Divider } from '@/components/work/kit';
import { cardsChanged } from '@/lib/work/cards/api';
import type { CardListQuery } from '@/lib/work/cards/filters';
import { memberCardSummaryCells, memberCardTypeLine, wantsMemberCardSummary } from '@/lib/work/cards/summary';
import type { WorkMemberCard } from '@/lib/work/cards/types';
import * as membersApi from '@/lib/work/facades/membersApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

interface MemberCardSummaryProps {
  query: CardListQuery;
  /** The list's first card. Its phone is shown if it is the same member's. */
  first: Pick<WorkMemberCard, 'memberId' | 'memberPhone'> | undefined;
}

export function MemberCardSummary({ query, first }: MemberCardSummaryProps) {
  // Handed to the hook as a switch instead of returning here, since React hooks must run in the
  // same order on every render.
  const enabled = wantsMemberCardSummary(query);
  const { data } = useWorkQuery(membersApi.fetchMemberCardSummary, [query], {
    reloadOn: cardsChanged,
    enabled,
    cached: true,
  });
  // Testing `enabled` as well hides the box at once when the filters change, even if data is still
  // held. Loading and failure draw nothing either, so the list below never waits for this box.
  if (!enabled || !data) return null;

  const { member, summary } = data;
  return (
    <Card padded role="group" aria-label="会员汇总" style={styles.card}>
      <View style={styles.line}>
        <Text numberOfLines={1} style={styles.name}>
          {member.name || `会员 ${member.id}`}
        </Text>
        {first?.memberId === member.id && (
          <Text selectable style={textStyles.captionMuted}>
            {first.memberPhone}
          </Text>
        )}
      </View>
      <View style={styles.cells}>
        {memberCardSummaryCells(summary).map(({ label, value, hint }) => (
          <View key={label} style={styles.cell}>
            <Text style={textStyles.captionFaint}>{label}</Text>
            <Text numberOfLines={1} adjustsFontSizeToFit style={styles.value}>
              {value}
            </Text>
            {!!hint && <Text style={textStyles.microMuted}>{hint}</Text>}
          </View>
        ))}
      </View>
      {summary.types.length > 0 && <Divider />}
      {summary.types.map((type) => (
        <View key={type.name} style={styles.line}>
          <Text numberOfLines={1} style={styles.type}>
            {type.name}
          </Text>
          <Text style={styles.typeLine}>{memberCardTypeLine(type)}</Text>
        </View>
      ))}
    </Card>
  );
}

/**
 * Cells are a third wide and wrap, three to a line. Only `rowGap` is set between them: a column
 * gap would push three cells past the full width and move the third to the next line.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.sm },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.sm },
  name: { ...textStyles.title, flexShrink: 1 },
  cells: { flexDirection: 'row', flexWrap: 'wrap', rowGap: spacing.sm },
  cell: { width: '33.33%', gap: 2 },
  value: { ...textStyles.title, fontVariant: ['tabular-nums'] },
  type: { ...textStyles.caption, maxWidth: '40%' },
  typeLine: { ...textStyles.captionMuted, flex: 1, textAlign: 'right' },
});
