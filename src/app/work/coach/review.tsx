/*
 * Reports a coach's results for a chosen date range: teaching totals, a breakdown by lesson type,
 * a ranking and quality sections. One range state feeds both the workbench request and the ranking
 * card, so the figures cover the same days. The totals, the breakdown and the quality sections
 * come from that one response, while the ranking card receives just the dates and a role. Tapping
 * the breakdown's action opens a sheet with the individual lessons, which are already in the
 * response.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Card, colors, ErrorLine, Sheet, spacing } from '@/components/ui';
import { QualitySections } from '@/components/work/coaching/QualitySections';
import { RankingCard } from '@/components/work/coaching/RankingCard';
import {
  DateQuick,
  Hint,
  KV,
  MoneyTile,
  monthToDateRange,
  REPORT_RANGE_KEYS,
  Section,
  StatRow,
  StatTile,
  useRange,
  WorkScreen,
} from '@/components/work/kit';
import { ReportNotice } from '@/components/work/reports/ReportLines';
import { formatNumber } from '@/lib/format/number';
import { coachLessonLine } from '@/lib/work/coaching/lessonStats';
import type { CoachWorkbenchReport, TaughtLesson } from '@/lib/work/coaching/workbench';
import { daysQuery } from '@/lib/work/core/queries';
import * as coachApi from '@/lib/work/facades/coachApi';
import { symbolFirst } from '@/lib/work/kit/money';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

export default function CoachReviewScreen() {
  // Starts from the month-to-date range. Changing it through `DateQuick` alters the query argument
  // below, the subtitle and the dates given to the ranking card together.
  const [range, setRange] = useRange(monthToDateRange);
  const { start, end } = range;
  const { data, error, refresh, refreshing } = useWorkQuery(coachApi.coachWorkbench, [daysQuery(range)], {
    cached: true,
  });
  // The totals are read from the first coach row. It is undefined while loading or when the report
  // has no rows, and the tiles then receive undefined instead of a made-up zero.
  const labor = data?.byCoach[0];

  // The breakdown appears once there is at least one lesson type. The `!!` matters there: a bare
  // length of 0 would be handed to React Native as a child to render, and numbers outside a `Text`
  // are an error.
  return (
    <WorkScreen title="结果复盘" subtitle={`${start} ~ ${end}`} onRefresh={refresh} refreshing={refreshing}>
      <DateQuick custom keys={REPORT_RANGE_KEYS} value={range} onChange={setRange} />
      <ErrorLine text={error} />

      <Section title="授课" hint="课时按共同授课实际时长统计；人次和课消按本人签到认领统计">
        <StatRow>
          <StatTile label="授课节数" value={labor?.laborSessions} unit="节" />
          <StatTile label="课时" value={labor?.laborHours} unit="小时" tint={colors.violet} />
          <StatTile label="本人认领人次" value={labor?.attendees} unit="人次" tint={colors.amber} />
          <MoneyTile label="课消金额" cents={labor?.revenue} tint={colors.teal} />
        </StatRow>
      </Section>
      {!!data?.byLessonType.length && <LessonTypes report={data} />}

      <RankingCard role="coach" dateStart={start} dateEnd={end} />
      <QualitySections quality={data?.workbench.quality ?? undefined} />
    </WorkScreen>
  );
}

/**
 * Shows one line per lesson type and keeps the lesson list in a sheet. The caller renders it only
 * with a non-empty `byLessonType`, but `lessons` can still be empty, so the sheet has its own
 * notice for that.
 */
function LessonTypes({ report: { byLessonType, lessons, lessonTotal } }: { report: CoachWorkbenchReport }) {
  const [listing, setListing] = useState(false);

  // `lessonTotal` counts the lessons in the range, while `lessons` may hold fewer. With a total of
  // 130 and 100 listed, the title says 130 and the hint explains that the latest 100 are shown and
  // that a shorter range gives the full list. When the two numbers match, the hint is left out.
  return (
    <Section title="私教 / 小班课" action={`上课明细 ${lessonTotal} 节`} onAction={() => setListing(true)}>
      <Card padded>
        {byLessonType.map(({ type, label, laborSessions, laborHours, attendees, revenue }) => (
          <KV
            key={type}
            k={label}
            v={`${formatNumber(laborSessions)} 节 · ${formatNumber(laborHours)} 小时 · ${formatNumber(attendees)} 人次 · ${symbolFirst(revenue)}`}
          />
        ))}
      </Card>
      <Sheet
        visible={listing}
        placement="center"
        title={`上课明细 · 共 ${lessonTotal} 节`}
        onClose={() => setListing(false)}
      >
        {lessonTotal > lessons.length && (
          <Hint>{`共 ${formatNumber(lessonTotal)} 节，只列最近 ${formatNumber(lessons.length)} 节，缩短日期可以看全`}</Hint>
        )}
        {lessons.length === 0 && <ReportNotice text="所选日期没有上课记录" />}
        <ScrollView nestedScrollEnabled role="list" style={styles.lessons}>
          {lessons.map((lesson) => (
            <LessonLine key={lesson.scheduleId} lesson={lesson} />
          ))}
        </ScrollView>
      </Sheet>
    </Section>
  );
}

/**
 * The day and the detail text come from `coachLessonLine`; the lesson type and attendance are
 * added here.
 */
function LessonLine({ lesson }: { lesson: TaughtLesson }) {
  const { day, meta } = coachLessonLine(lesson);
  return (
    <View role="listitem" style={styles.lesson}>
      <KV strong k={day} v={`${lesson.typeLabel} · ${formatNumber(lesson.attendees)} 人次`} />
      <Hint>{meta}</Hint>
    </View>
  );
}

/**
 * The height limit makes a long lesson list scroll inside the sheet instead of stretching it.
 */
const styles = StyleSheet.create({
  lessons: { maxHeight: 420 },
  lesson: {
    paddingTop: spacing.xs,
    paddingBottom: spacing.sm,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
  },
});
