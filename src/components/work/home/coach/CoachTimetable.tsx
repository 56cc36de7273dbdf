/*
 * Lists a coach's lessons for a chosen range of days, today at first. The range picker sets
 * `range`, which feeds the query, and the rows follow from its result. Only the first few lessons
 * are drawn here; the rest are reached through the full plans screen, which the section action and
 * the closing link both open.
 */
import { router } from 'expo-router';
import { StyleSheet, Text } from 'react-native';

import { ErrorLine, spacing, TextAction, textStyles } from '@/components/ui';
import { DateQuick, Section, todayRange, type QuickRangeKey, useToday } from '@/components/work/kit';
import { ScheduleRow } from '@/components/work/plans/ScheduleRow';
import { daysQuery } from '@/lib/work/core/queries';
import * as coachApi from '@/lib/work/facades/coachApi';
import { COACH_PLANS_ROUTE, coachPlanRoute } from '@/lib/work/home/coach/rules';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useRange } from '@/lib/work/kit/useRange';

/**
 * The ranges offered by the picker, in this order.
 */
const RANGE_KEYS: readonly QuickRangeKey[] = ['yesterday', 'today', 'tomorrow', 'week7'];
/**
 * Sent as the `status` filter, so the server does the leaving out and no row is filtered here.
 */
const NOT_CANCELLED = '1,2,3';
/**
 * With 11 lessons loaded, 8 rows are drawn and the link below speaks of 3 more. The remainder is
 * counted from the loaded list, which is requested with a page size of 50.
 */
const MOST_ROWS = 8;

const openAll = () => router.push(COACH_PLANS_ROUTE);

export function CoachTimetable({ reloadKey }: { reloadKey: number }) {
  const today = useToday();
  const [range, setRange] = useRange(todayRange);
  const { data, loading, error } = useWorkQuery(
    coachApi.schedules,
    [{ ...daysQuery(range), status: NOT_CANCELLED, pageSize: 50 }],
    { reloadKey, cached: true },
  );
  // An error empties the list even if the query still holds data, so rows never stand below an
  // error line.
  const plans = error ? [] : (data?.list ?? []);

  // The notice serves two cases, loading and an empty range, and is held back on an error because
  // the error line already explains the missing rows.
  return (
    <Section title="课表" action="全部" onAction={openAll}>
      <DateQuick keys={RANGE_KEYS} value={range} onChange={setRange} />
      <ErrorLine text={error} />
      {!error && plans.length === 0 && (
        <Text style={styles.notice}>{loading ? '加载中…' : `${range.label}没有排课`}</Text>
      )}
      {plans.slice(0, MOST_ROWS).map((plan) => (
        <ScheduleRow
          key={plan.id}
          showDate
          item={plan}
          today={today}
          onPress={() => router.push(coachPlanRoute(plan.id))}
        />
      ))}
      {plans.length > MOST_ROWS && (
        <TextAction
          label={`还有 ${plans.length - MOST_ROWS} 节，查看全部`}
          onPress={openAll}
          style={styles.more}
        />
      )}
    </Section>
  );
}

const styles = StyleSheet.create({
  notice: { ...textStyles.detailFaint, paddingVertical: spacing.md, textAlign: 'center' },
  more: { alignSelf: 'center', paddingVertical: spacing.xs },
});
