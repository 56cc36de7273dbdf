/*
 * Sums up the store's lessons of today in four tiles and lists those that still lack participants.
 * Everything comes from a single query, so the tiles and the list belong to the same reply. Tiles,
 * rows and the section's action all lead on to other pages; nothing is changed here.
 */
import { router } from 'expo-router';
import { Pressable, StyleSheet, Text } from 'react-native';

import { colors, Icon, spacing, textStyles } from '@/components/ui';
import { Hint, Section, StatRow, StatTile } from '@/components/work/kit';
import { TitledCard } from '@/components/work/reports/TitledCard';
import { workQs } from '@/lib/http/workClient';
import * as storeApi from '@/lib/work/facades/storeApi';
import type { StoreDay } from '@/lib/work/home/store/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { minToHm } from '@/lib/work/plans/labels';

const PLANS = '/work/store/schedules';
/**
 * Limits only the list. With 8 such lessons the tile can say 8 while 5 rows are shown.
 */
const MOST_AT_RISK = 5;

export function TodayLessons({ stadiumId, today, reloadKey }: StoreDay) {
  // The endpoint takes a span of days; the same day at both ends makes it one day.
  const { data, error } = useWorkQuery(
    storeApi.dailyOverview,
    [{ stadiumId, dateStart: today, dateEnd: today }],
    { reloadKey, cached: true },
  );
  // Opens the plans at today with one aspect in focus, such as 'risk' for the lessons short of
  // people. The section's own action goes to the same page with neither parameter.
  const openPlans = (focus: string) => router.push(`${PLANS}${workQs({ focus, date: today })}`);

  // Values stay undefined until there is data, so a tile does not claim a zero before the reply.
  // The tile for lessons at risk takes the accent colour only for a count above 0. In the list, a
  // lesson with a `useCount` of 2 and a `minUseCount` of 4 reads 2/4 成班. An error is shown under
  // the tiles and does not remove them.
  return (
    <Section title="今日开课" hint={today} action="教学计划" onAction={() => router.push(PLANS)}>
      <StatRow>
        <StatTile label="今日课程" value={data?.scheduleCount} onPress={() => openPlans('today')} />
        <StatTile
          label="已报名 / 名额"
          value={data && `${data.enrolledCount}/${data.totalQuota}`}
          hint={data ? `空位 ${data.vacancyCount}` : undefined}
          tint={colors.teal}
          onPress={() => openPlans('enrolled')}
        />
        <StatTile
          label="差人开课"
          value={data?.riskCancelCount}
          tint={data?.riskCancelCount ? colors.accent : colors.inkSecondary}
          onPress={() => openPlans('risk')}
        />
        <StatTile
          label="候补人次"
          value={data?.alternateCount}
          tint={colors.violet}
          onPress={() => router.push('/work/store/waitlist')}
        />
      </StatRow>
      {!!error && <Hint tone="warn">{error}</Hint>}
      {!!data?.riskSchedules.length && (
        <TitledCard title="差人开课">
          {data.riskSchedules.slice(0, MOST_AT_RISK).map(({ id, name, startMin, useCount, minUseCount }) => (
            <Pressable
              key={id}
              role="button"
              onPress={() => router.push(`/work/store/schedule/${id}`)}
              style={styles.row}
            >
              <Text numberOfLines={1} style={styles.name}>
                {name}
              </Text>
              <Text style={textStyles.captionMuted}>
                {`${minToHm(startMin)} · ${useCount}/${minUseCount} 成班`}
              </Text>
              <Icon name="chevron-forward" size={14} color={colors.inkTertiary} />
            </Pressable>
          ))}
        </TitledCard>
      )}
    </Section>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, paddingVertical: spacing.sm },
  name: { ...textStyles.detail, flex: 1 },
});
