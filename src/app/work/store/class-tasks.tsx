/*
 * Lists the tasks of fixed classes page by page, filtered by store, date range and status. The
 * chosen filters are gathered in one query object that feeds both the page request and the list's
 * filter values, so a change to either store, dates or status reaches both together. Cards share
 * one set of task actions, and the list is also given the task and plan change signals to reload
 * on.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { withSplitView } from '@/components/shell/withSplitView';
import { Chip, ChipRow, spacing } from '@/components/ui';
import { TaskCard } from '@/components/work/classes/TaskCard';
import {
  CampusChips,
  comingWeekRange,
  DayRangeFilter,
  useRange,
  useStadiumNames,
  WorkList,
  WorkScreen,
} from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { tasksChanged } from '@/lib/work/classes/api';
import { TASK_STATUS_FILTERS } from '@/lib/work/classes/labels';
import { classHref } from '@/lib/work/classes/links';
import { useInStorePortal, useStoreFilter } from '@/lib/work/classes/lookups';
import { CLASS_PAGE_SIZE } from '@/lib/work/classes/rules';
import {
  classIsDeleted,
  classStateText,
  slotText,
  statusCodes,
  toggleTaskStatus,
} from '@/lib/work/classes/tasks';
import { useTaskActions, type TaskWords } from '@/lib/work/classes/useTaskActions';
import * as classesApi from '@/lib/work/facades/classesApi';
import { askPage } from '@/lib/work/kit/paging';
import { plansChanged } from '@/lib/work/plans/api';

/**
 * Wording passed to the task actions. `slot` names a task by date and time and `day` by date
 * alone; both fall back to a general word when the class name is empty.
 */
const WORDS: TaskWords = {
  slot: (task) => `${task.className || '班级'} ${slotText(task.scheduleDate, task)}`,
  day: (task) => `${task.className || '班级'} ${task.scheduleDate}`,
  planWarning: '已创建的教学计划会一并取消（有人报名时要先取消报名）。',
};

/**
 * The component is a function declaration further down, which is hoisted, so it can be wrapped
 * here before its definition.
 */
export default withSplitView(ClassTasksScreen, { collapsible: true });

function ClassTasksScreen() {
  const inStore = useInStorePortal();
  const [storeId, setStoreId] = useStoreFilter();
  const [range, setRange] = useRange(comingWeekRange);
  // Holds the selected statuses in one string, where empty means all of them. `statusCodes` reads
  // the codes out of it and `toggleTaskStatus` returns the next string, so several chips can be on
  // at once.
  const [status, setStatus] = useState('');
  const storeNames = useStadiumNames();
  const actions = useTaskActions(WORDS);

  // In the store portal no store is sent, whatever the store filter holds, and the store chips are
  // left out to match.
  const stadiumId = inStore ? null : storeId;
  // A field added here becomes part of the request and of the list's filter values at the same
  // time. The order of the keys also fixes the order of those values.
  const query = { stadiumId, status, dateStart: range.start, dateEnd: range.end };
  // Store names appear on the cards just when rows of different stores can be mixed: outside the
  // store portal with no store chosen.
  const namesStores = !inStore && !storeId;

  // A task without a class name is titled by its class id, and a task whose class is deleted gets
  // no link, since there is no class page to open. The "all" chip clears the status string, while
  // the others toggle their own code and leave the rest as they are.
  return (
    <WorkScreen raw title="班级任务">
      <WorkList
        fetcher={(page) => askPage(classesApi.tasksPage, { ...query, page, pageSize: CLASS_PAGE_SIZE })}
        filters={Object.values(query)}
        pageSize={CLASS_PAGE_SIZE}
        reloadOn={[tasksChanged, plansChanged]}
        keyExtractor={({ id }) => String(id)}
        renderItem={(task) => (
          <TaskCard
            task={task}
            title={task.className || `班级 ${task.classId}`}
            onTitlePress={classIsDeleted(task) ? undefined : () => router.push(classHref(task.classId))}
            meta={joined([
              slotText(task.scheduleDate, task),
              namesStores && storeNames.get(task.stadiumId),
              classStateText(task),
            ])}
            actions={actions}
          />
        )}
        emptyIcon="clipboard-outline"
        emptyTitle="这段时间没有班级任务"
        emptyText="换个日期或状态看看；固定班级启用后，会按开课日期和每周上课日生成任务"
        header={
          <View style={styles.filters}>
            <DayRangeFilter
              fromYesterday
              days={14}
              value={range}
              onChange={setRange}
              leading={
                inStore ? undefined : <CampusChips compact allowAll value={storeId} onChange={setStoreId} />
              }
            />
            <ChipRow>
              <Chip size="sm" label="全部状态" selected={!status} onPress={() => setStatus('')} />
              {TASK_STATUS_FILTERS.map(({ value, label }) => (
                <Chip
                  key={value}
                  checkbox
                  size="sm"
                  label={label}
                  selected={statusCodes(status).includes(value)}
                  onPress={() => setStatus(toggleTaskStatus(status, value))}
                />
              ))}
            </ChipRow>
          </View>
        }
      />
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  filters: { gap: spacing.sm },
});
