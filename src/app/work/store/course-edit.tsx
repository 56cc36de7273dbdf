/*
 * Adds a course or edits a saved one with the same form, depending on whether the route carries an
 * id. A saved course is loaded and its write access checked before the editor mounts, because the
 * editor copies it into form state once. Saving validates the form, may ask for confirmation, then
 * either creates the course or re-reads it and lays this user's changes on top.
 */
import { useState } from 'react';

import { Button, showAlert } from '@/components/ui';
import { CourseLooks, CourseTerms } from '@/components/work/classes/CourseFields';
import { MissingCourse } from '@/components/work/classes/MissingCourse';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { Hint, WorkflowDenied, WorkScreen } from '@/components/work/kit';
import { forThisPlace } from '@/lib/http/workSender';
import { useAction } from '@/lib/load/useAction';
import { useChangedFields } from '@/lib/load/useChangedFields';
import { goBack } from '@/lib/navigation/goBack';
import { useScreenParams } from '@/lib/navigation/pane';
import {
  courseBody,
  courseFormFromRow,
  emptyCourseForm,
  validateCourseForm,
  type CourseBody,
  type CourseForm,
} from '@/lib/work/classes/courseForm';
import { useCourseWritable, useFirstLoaded, useInStorePortal } from '@/lib/work/classes/lookups';
import type { CatalogCourse } from '@/lib/work/classes/types';
import * as coursesApi from '@/lib/work/facades/coursesApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

const NEW_TITLE = '新增课程';
const EDIT_TITLE = '编辑课程';

const WITHOUT_STORES = {
  title: '没有选可用门店',
  message: '不选门店的话，这门课不会在任何门店展示，也不能用来建班级。确定就这样保存吗？',
  cancelText: '去选门店',
  confirmText: '仍然保存',
};

export default function CourseEditScreen() {
  const { id } = useScreenParams();
  // The key remounts the subtree when the id changes, so values typed for one course can't end up
  // on another.
  return <RightsScope key={id}>{id ? <SavedCourse id={Number(id)} /> : <CourseEditor />}</RightsScope>;
}

function SavedCourse({ id }: { id: number }) {
  const query = useWorkQuery(coursesApi.course, [id]);
  const course = useFirstLoaded(query.data);
  // Called before the early return to keep the hook order stable; the empty array stands in until
  // the course has loaded.
  const writable = useCourseWritable(course?.stadiumIds ?? []);
  if (!course) return <MissingCourse title={EDIT_TITLE} query={query} />;
  return writable ? <CourseEditor course={course} /> : <WorkflowDenied title={EDIT_TITLE} />;
}

function CourseEditor({ course }: { course?: CatalogCourse }) {
  const inStore = useInStorePortal();
  const stadiumId = useWorkStore((s) => s.stadiumId);
  // Runs on mount only, so a later course prop doesn't overwrite typing. In the store portal with
  // stadiumId 5 a new course starts with [5]; otherwise it starts with [].
  const [form, setForm] = useState(() =>
    course ? courseFormFromRow(course) : emptyCourseForm(inStore && stadiumId ? [stadiumId] : []),
  );
  const [uploading, setUploading] = useState(false);
  const { busy, run } = useAction();
  const changedIn = useChangedFields<CourseBody>();

  const change = (fields: Partial<CourseForm>) => setForm((draft) => ({ ...draft, ...fields }));

  function save() {
    if (uploading) return showAlert('图片还在上传', '等图片传完再保存');
    const fault = validateCourseForm(form);
    if (fault) return showAlert(fault);
    // An edit made in the store portal leaves the stadiums out of the body; a new course includes
    // them in either portal.
    const bodyOf = (typed: CourseForm) => courseBody(typed, { withStadiums: !course || !inStore });
    const body = bodyOf(form);
    const changes = course && changedIn(body, bodyOf(courseFormFromRow(course)));
    return run({
      confirm: !inStore && form.stadiumIds.length === 0 ? WITHOUT_STORES : undefined,
      async request() {
        if (!course) return coursesApi.createCourse(body);
        // Read again at save time so that untouched fields go out with their current values
        // instead of those from when the screen opened.
        const now = (await forThisPlace(coursesApi.course(course.id))) ?? course;
        // Pictures that were left alone are not sent.
        const { images, ...held } = bodyOf(courseFormFromRow(now));
        // Changes must come last to win over the fresh row: if the price has since become 120 and
        // only the name was edited here, 120 goes out with the new name.
        return coursesApi.updateCourse(course.id, { ...held, ...changes });
      },
      onMade: () => showAlert('操作成功', course ? '课程已保存' : '课程已添加', [{ text: '好' }]),
      onDone: goBack,
      onError: course ? '保存失败' : '新增失败',
    });
  }

  return (
    <WorkScreen
      title={course ? EDIT_TITLE : NEW_TITLE}
      footer={<Button fullWidth title="确定" loading={busy} onPress={save} />}
    >
      <CourseTerms form={form} change={change} />
      <CourseLooks form={form} change={change} saving={busy} onUploading={setUploading} />
      <Hint lines={0}>
        教学反馈模板、可用项目 / 区域、折扣、会员权益、积分规则
        {course ? '保持原设置，需要调整请到' : '请保存后到'}
        网页后台「课程管理」设置。
      </Hint>
    </WorkScreen>
  );
}
