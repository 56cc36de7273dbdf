/*
 * Shows a fixed class with its schedule records, tasks and members in three tabs, and buttons to
 * delete it, switch its status or open it now. FoundClass looks for the row in the class list and
 * asks for that list once more before giving up. ClassDetail then loads the data that belongs to
 * the class, and passes its task query and the list's reload to the class actions. The tab
 * contents share those queries, so changing tabs does not need a screen of its own.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button, RetryLine, Segmented, spacing } from '@/components/ui';
import { ClassHead } from '@/components/work/classes/ClassHead';
import { MembersTab, RecordsTab, TasksTab } from '@/components/work/classes/classTabs';
import { MissingRecord, WorkflowScope, WorkScreen } from '@/components/work/kit';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import { tasksChanged } from '@/lib/work/classes/api';
import { NO_CLASS } from '@/lib/work/classes/labels';
import { useClasses } from '@/lib/work/classes/lookups';
import { catalogCan, classMemberCount, coachNamesText, isEnabled } from '@/lib/work/classes/rules';
import { slotText } from '@/lib/work/classes/tasks';
import type { FixedClass } from '@/lib/work/classes/types';
import { useClassActions } from '@/lib/work/classes/useClassActions';
import { useTaskActions } from '@/lib/work/classes/useTaskActions';
import * as classesApi from '@/lib/work/facades/classesApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

const TITLE = '班级详情';

export default function ClassDetailScreen() {
  // An unusable id becomes 0, so the lookup below still has a number to search for and ends in the
  // not-found state when no row matches.
  const id = routeId(useScreenParams().id) ?? 0;
  return (
    <WorkflowScope key={id}>
      <FoundClass id={id} />
    </WorkflowScope>
  );
}

/** There is no request for one class: it is taken from the list. */
function FoundClass({ id }: { id: number }) {
  const lists = useClasses();
  const { data, loading, error, reload } = lists.classes;
  const row = data?.find((one) => one.id === id);

  // The list may come from the cache, and be older than the class.
  const [retried, setRetried] = useState(false);
  // True only when the list has settled without this class and no second attempt has finished. For
  // a class 57 missing from an old list, one reload runs; afterwards either the row is found or
  // retried is set, which keeps this from looping.
  const retries = !row && !loading && !retried;
  useEffect(() => {
    if (retries) void reload().then(() => setRetried(true));
  }, [retries, reload]);

  if (row) return <ClassDetail row={row} {...lists} />;
  // Loading is kept on until the second attempt is over. Otherwise the not-found text would flash
  // between the first list and the reloaded one. An error ends the wait at once, so that it can be
  // shown.
  return (
    <MissingRecord
      title={TITLE}
      load={{ ...lists.classes, loading: loading || (!retried && !error) }}
      loadingText="加载中…"
      empty={NO_CLASS}
    />
  );
}

function ClassDetail({
  row,
  classes,
  courses,
  coaches,
}: ReturnType<typeof useClasses> & { row: FixedClass }) {
  const { id } = row;
  const canEdit = useWorkStore((s) => catalogCan(s.access, 'classes.edit'));
  const [tab, setTab] = useState<'schedules' | 'tasks' | 'members'>('schedules');
  // Page numbers are held here because a tab's component is unmounted when another tab is chosen.
  // Coming back to a tab therefore opens the page the user left.
  const [recordsPage, setRecordsPage] = useState(1);
  const [tasksPage, setTasksPage] = useState(1);

  const subscriptions = useWorkQuery(classesApi.subscriptions, [id]);
  // Tasks and plans listen to the same signal, so a change to the tasks renews both lists and the
  // two tabs stay in step.
  const tasks = useWorkQuery(classesApi.classTasks, [id], { reloadOn: tasksChanged, cached: true });
  const plans = useWorkQuery(classesApi.classSchedules, [id], { reloadOn: tasksChanged, cached: true });
  // Until the subscriptions arrive the count is made with an empty list, so the number on the
  // members tab can change shortly after opening.
  const students = classMemberCount(row.memberCards, subscriptions.data ?? []);

  // Each handler may be absent, and its button is then left out. While one action runs, busy
  // disables all three buttons and running tells which of them shows the progress.
  const { busy, running, openNow, switchStatus, remove } = useClassActions(row, tasks, classes.reload);
  const taskActions = useTaskActions({
    slot: (task) => slotText(task.scheduleDate, task),
    day: ({ scheduleDate }) => scheduleDate,
    planWarning: '已创建的教学计划会一并取消。',
  });

  // With no handler at all this is falsy and no footer is drawn. Opening now also waits for the
  // tasks to load, as that query is passed to the class actions.
  const footer = (openNow || switchStatus || remove) && (
    <View style={styles.buttons}>
      {remove && (
        <Button
          title={running === 'delete' ? '删除中…' : '删除'}
          accessibilityLabel="删除班级"
          variant="danger"
          disabled={busy}
          onPress={remove}
          style={styles.narrow}
        />
      )}
      {switchStatus && (
        <Button
          title={isEnabled(row) ? '停用班级' : '启用班级'}
          variant="outline"
          loading={running === 'status'}
          disabled={busy}
          onPress={switchStatus}
          style={styles.wide}
        />
      )}
      {openNow && (
        <Button
          title="立即开课"
          loading={running === 'open'}
          disabled={busy || tasks.loading}
          onPress={openNow}
          style={styles.wide}
        />
      )}
    </View>
  );

  // A refresh renews all four queries, since the header and the tabs draw on different ones. If
  // reloading the class list fails while a row is already at hand, a retry line appears above the
  // content instead of replacing it.
  return (
    <WorkScreen
      title={TITLE}
      onRefresh={() => [classes, tasks, plans, subscriptions].forEach((query) => query.refresh())}
      refreshing={classes.refreshing || tasks.refreshing || plans.refreshing}
      footer={footer}
    >
      {!!classes.error && <RetryLine error={classes.error} onRetry={classes.reload} />}
      <ClassHead
        row={row}
        students={students}
        coachText={coachNamesText(row.coachIds, coaches)}
        courseName={courses.find((course) => course.id === row.courseId)?.name}
        canEdit={canEdit}
      />
      <Segmented
        value={tab}
        onChange={setTab}
        options={[
          { value: 'schedules', label: '开课记录' },
          { value: 'tasks', label: '排课任务' },
          { value: 'members', label: students > 0 ? `固定学员 ${students}` : '固定学员' },
        ]}
      />
      {tab === 'schedules' && <RecordsTab query={plans} page={recordsPage} onPage={setRecordsPage} />}
      {tab === 'tasks' && (
        <TasksTab row={row} query={tasks} page={tasksPage} onPage={setTasksPage} actions={taskActions} />
      )}
      {tab === 'members' && <MembersTab row={row} subscriptions={subscriptions} canEdit={canEdit} />}
    </WorkScreen>
  );
}

/**
 * The widths are shares, so they adapt to how many buttons are shown. Leaving the gaps aside,
 * delete takes 2 of 8 parts beside two others and 2 of 5 beside one.
 */
const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: spacing.sm },
  narrow: { flex: 2 },
  wide: { flex: 3 },
});
