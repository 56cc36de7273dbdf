/*
 * Loads the user's own ranking for a date range and shows the entry for one role: score, place
 * among the total, and the parts that make up the score. Loading, failure and not being appraised
 * each have a line of their own.
 */
import { StyleSheet, Text, View } from 'react-native';

import { colors, ErrorLine, spacing, textStyles } from '@/components/ui';
import { SectionCard } from '@/components/work/kit';
import { FigureLine } from '@/components/work/reports/FigureLine';
import { rankingValueText } from '@/lib/work/coaching/ranking';
import * as workbenchApi from '@/lib/work/facades/workbenchApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

interface RankingCardProps {
  role: 'sales' | 'coach';
  dateStart: string;
  dateEnd: string;
}

/** One's own score and place in the appraisal of a role. */
export function RankingCard({ role, dateStart, dateEnd }: RankingCardProps) {
  // The role is not sent: the answer lists the user's roles, and the wanted one is picked from it
  // below.
  const { data, loading, error } = useWorkQuery(workbenchApi.myRanking, [{ dateStart, dateEnd }], {
    cached: true,
  });
  // Undefined both before data arrives and when the role is not among the user's appraised ones.
  const entry = data?.mine.roles.find((ranked) => ranked.role === role);

  // Because a missing entry has two meanings, the line about not being appraised waits until
  // loading and error are both clear. The figures depend on the entry alone, so one already at
  // hand stays visible next to a loading or error line. Rank 3 of 12 reads 3 / 12.
  return (
    <SectionCard title="考核排名" hint="公司统一权重 · 与人事综合榜一致">
      {loading && <Text style={textStyles.detailFaint}>正在计算个人排名…</Text>}
      <ErrorLine text={error} />
      {!loading && !error && !entry && (
        <Text style={textStyles.detailFaint}>
          {`当前未纳入${role === 'sales' ? '销售' : '教练'}岗位考核`}
        </Text>
      )}
      {entry && (
        <View style={styles.figures}>
          <View style={styles.figure}>
            <Text style={styles.number}>{entry.score}</Text>
            <Text style={textStyles.captionMuted}>岗位得分</Text>
          </View>
          <View style={styles.figure}>
            <Text style={styles.number}>
              {entry.rank}
              <Text style={textStyles.detailFaint}>{` / ${entry.total}`}</Text>
            </Text>
            <Text style={textStyles.captionMuted}>岗位排名</Text>
          </View>
        </View>
      )}
      {entry?.parts.map((part) => (
        <FigureLine
          key={part.key}
          label={`${part.label} · 权重 ${part.weight}%`}
          value={`${rankingValueText(part)} → ${part.points} 分`}
        />
      ))}
    </SectionCard>
  );
}

const styles = StyleSheet.create({
  figures: { flexDirection: 'row', marginBottom: spacing.sm },
  figure: { flex: 1, alignItems: 'center', gap: 2 },
  number: { ...textStyles.display, color: colors.primary },
});
