/*
 * Shows a coach's open work as four tiles, and decides where a press on each one leads. The
 * figures come from `coachFigures`, while the roll call and feedback tiles look at the task lists
 * themselves to choose between a direct route and a choice. Roll call opens a sheet of lessons
 * held in the `calling` state; feedback asks through an alert. The workbench is loaded by the
 * caller, so everything here must work while it is still undefined.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { colors, ErrorLine, Sheet, showAlert } from '@/components/ui';
import { humanDate, Section, StatRow, StatTile, useToday } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import type { CoachTasks, CoachWorkbench } from '@/lib/work/coaching/workbench';
import { COACH_PLANS_ROUTE, coachFigures, coachPlanRoute, feedbackLists } from '@/lib/work/home/coach/rules';

import { LessonAgenda } from './LessonAgenda';

export function CoachWork({
  day,
  workbench,
  error,
}: {
  /**
   * The day the figures belong to, which is worded relative to the current day in the section
   * hint.
   */
  day: string;
  workbench?: CoachWorkbench;
  /**
   * Empty when nothing failed. The first tile mentions a failure only if there is no workbench to
   * show, but the line below the tiles gets the text either way.
   */
  error: string;
}) {
  const [calling, setCalling] = useState(false);
  const { lessons, rollCall, trials, feedback } = coachFigures(workbench?.tasks, workbench?.today);
  // The empty fallback sends a press on the roll call tile to the plans screen until the tasks
  // have arrived.
  const uncalled = workbench?.tasks?.lessons ?? [];

  // The sheet is worth opening only with lessons to name; otherwise the plans screen opens with
  // its `focus` parameter set to `unsigned`.
  const openRollCall = () =>
    uncalled.length > 0 ? setCalling(true) : router.push(`${COACH_PLANS_ROUTE}?focus=unsigned`);

  // A single list is opened straight away. With two, the alert offers one button for each plus
  // cancel; with none, cancel is all that remains.
  function openFeedback() {
    const lists = feedbackLists(workbench?.tasks);
    if (lists.length === 1) return router.push(lists[0].route);
    showAlert('待教学反馈', undefined, [
      ...lists.map(({ text, route }) => ({ text, onPress: () => router.push(route) })),
      { text: '取消', style: 'cancel' },
    ]);
  }

  const today = useToday();
  return (
    <Section title="今日工作" hint={`${humanDate(day, today)} · 含历史未完成事项，完成后自动更新`}>
      <StatRow>
        <StatTile
          label="今日待完成课程"
          unit="节"
          value={lessons.value}
          hint={error && !workbench ? '加载失败' : lessons.hint}
          onPress={() => router.push(COACH_PLANS_ROUTE)}
        />
        <StatTile label="待点名" unit="人次" tint={colors.accent} {...rollCall} onPress={openRollCall} />
        <StatTile
          label="待接待体验"
          unit="人次"
          tint={colors.teal}
          {...trials}
          onPress={() => router.push('/work/coach/trials')}
        />
        <StatTile label="待教学反馈" unit="份" tint={colors.violet} {...feedback} onPress={openFeedback} />
      </StatRow>
      <ErrorLine text={error} />
      {calling && <RollCallSheet lessons={uncalled} onClose={() => setCalling(false)} />}
    </Section>
  );
}

/**
 * Mounted only while `calling` is true, which is why `visible` is constant and closing is left to
 * the parent.
 */
function RollCallSheet({ lessons, onClose }: { lessons: CoachTasks['lessons']; onClose: () => void }) {
  // The rest pattern `...time` hands the remaining lesson fields, such as the date and minutes, on
  // to the agenda row. An `expected` of 0 or none leaves the second line out.
  return (
    <Sheet
      visible
      placement="center"
      title={`待点名课程 · ${formatNumber(lessons.length)} 节`}
      onClose={onClose}
    >
      <ScrollView nestedScrollEnabled style={styles.list}>
        <LessonAgenda
          title="上课前核对到课人数，点进课程逐个点名，课后写教学反馈"
          rows={lessons.map(({ scheduleId, name, expected, count, ...time }) => ({
            ...time,
            key: String(scheduleId),
            title: name,
            sub: expected ? `应到 ${formatNumber(expected)} 人` : undefined,
            right: `${formatNumber(count)} 人未点`,
            rightTone: 'warn',
            // Close first: the open state lives in the parent, so the sheet would otherwise still
            // be up when the coach comes back from the lesson.
            onPress() {
              onClose();
              router.push(coachPlanRoute(scheduleId));
            },
          }))}
        />
      </ScrollView>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  list: { maxHeight: 520 },
});
