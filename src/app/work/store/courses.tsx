/*
 * Lists courses filtered by state and decides what a tap on one does. The selected chip is part of
 * the query's arguments, so picking another state asks for another list. A course that isn't
 * deleted opens its own page, while a deleted one leads to a restore prompt or, without the edit
 * right, to a notice. Restoring ends in a reload of the list whether it succeeds or fails.
 */
import { router } from 'expo-router';
import { useState } from 'react';

import { alertError, Chip, ChipRow, LoadFace, showAlert } from '@/components/ui';
import { SideNote, SummaryCard } from '@/components/work/classes/SummaryCard';
import { HeaderAction, Pill, WorkflowScope, WorkScreen } from '@/components/work/kit';
import { useAction } from '@/lib/load/useAction';
import {
  COURSE_STATE,
  COURSE_STATE_FILTERS,
  COURSE_STATE_TINT,
  courseStateText,
  DEFAULT_COURSE_STATE,
  priceLine,
} from '@/lib/work/classes/labels';
import { courseEditHref, courseHref, NEW_COURSE } from '@/lib/work/classes/links';
import { catalogCan } from '@/lib/work/classes/rules';
import type { CatalogCourse } from '@/lib/work/classes/types';
import * as coursesApi from '@/lib/work/facades/coursesApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

export default function Courses() {
  return (
    <WorkflowScope>
      <CourseList />
    </WorkflowScope>
  );
}

function CourseList() {
  const canCreate = useWorkStore((s) => catalogCan(s.access, 'courses.create'));
  const canEdit = useWorkStore((s) => catalogCan(s.access, 'courses.edit'));
  // The type allows null because a filter chip's value is passed on to the query as it is.
  const [state, setState] = useState<number | null>(DEFAULT_COURSE_STATE);
  const courses = useWorkQuery(coursesApi.courses, [state], { cached: true });
  const restoring = useAction();

  // Naming the run after the course id lets the list compare restoring.running with each row, so
  // just the card being restored shows the progress text.
  const restore = ({ id, name }: CatalogCourse) =>
    restoring.run({
      name: id,
      confirm: {
        title: '课程已删除',
        message: `要恢复「${name}」吗？恢复后是停开状态，确认信息后再启用。`,
        confirmText: '恢复',
      },
      request: () => coursesApi.restoreCourse(id),
      // A restored course comes back as suspended, so the dialog offers a way straight to the edit
      // screen, where its details can be checked before it is enabled.
      onMade: () =>
        void showAlert('已恢复', `「${name}」已恢复为停开状态，确认信息后再启用。`, [
          { text: '稍后再说', style: 'cancel' },
          { text: '去修改', onPress: () => router.push(courseEditHref(id)) },
        ]),
      onDone: courses.reload,
      // Reloads after the alert too, since the row on screen may no longer match the course's
      // state on the server.
      onError(error) {
        alertError('恢复失败', error);
        return courses.reload();
      },
    });

  // The deleted check comes first, so a deleted course never opens the normal course page from
  // here, whatever rights the user has.
  function open(course: CatalogCourse) {
    if (course.status !== COURSE_STATE.deleted) router.push(courseHref(course.id));
    else if (canEdit) void restore(course);
    else void showAlert('课程已删除', '需要恢复的话请联系店长或管理员。');
  }

  // The hint to add a course needs both the normal filter and the create right, because the button
  // it points to is hidden without that right. Other filters get a neutral title.
  const empty =
    state === COURSE_STATE.normal
      ? { title: '还没有正常开课的课程', text: canCreate ? '点右上角「新增」添加课程' : undefined }
      : { title: '没有符合条件的课程' };

  return (
    <WorkScreen
      title="课程管理"
      onRefresh={courses.refresh}
      refreshing={courses.refreshing}
      right={
        canCreate && (
          <HeaderAction
            icon="add"
            label="新增"
            accessibilityLabel="新增课程"
            onPress={() => router.push(NEW_COURSE)}
          />
        )
      }
    >
      <ChipRow>
        {COURSE_STATE_FILTERS.map(({ value, label }) => (
          <Chip
            key={label}
            size="sm"
            label={label}
            selected={value === state}
            onPress={() => setState(value)}
          />
        ))}
      </ChipRow>
      <LoadFace load={courses} loadingText="加载中…" empty={{ icon: 'book-outline', ...empty }}>
        {(rows) =>
          rows.map((course) => (
            <SummaryCard
              key={course.id}
              title={course.name}
              lines={[`课程时长：${course.courseMinute}分钟`, `开课人数：${course.courseCount}`]}
              onPress={() => open(course)}
            >
              <Pill
                text={restoring.running === course.id ? '恢复中…' : courseStateText(course.status)}
                tint={COURSE_STATE_TINT[course.status]}
              />
              <SideNote text={priceLine('单价', course.price)} />
              <SideNote text={priceLine('体验价', course.experiencePrice)} />
            </SummaryCard>
          ))
        }
      </LoadFace>
    </WorkScreen>
  );
}
