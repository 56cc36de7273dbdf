/*
 * Shows the form for a fixed class, either blank for a new one or filled from a saved row, and
 * sends the result. A route id leads through the loader, which hands the found row to the editor;
 * no id gives the editor nothing, and that absence selects the create path. The three field groups
 * and the member cards all edit one form object through a shared merge function. Saving an
 * existing class reads the class list again first, lays this form's changes over the fresh row and
 * sends the whole body, so the order of steps in the request matters.
 */
import { router } from 'expo-router';
import { useState } from 'react';

import { Button, showAlert, type AlertButton } from '@/components/ui';
import { ClassTeaching, ClassTerms, ClassTimetable } from '@/components/work/classes/ClassFields';
import { ClassMemberCards } from '@/components/work/classes/ClassMemberCards';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { Hint, MissingRecord, SectionCard, WorkScreen } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { serverNow } from '@/lib/http/serverClock';
import { forThisPlace } from '@/lib/http/workSender';
import { listOver } from '@/lib/load/listOver';
import { useAction } from '@/lib/load/useAction';
import { useChangedFields } from '@/lib/load/useChangedFields';
import { useScreenParams } from '@/lib/navigation/pane';
import { useLeadOn } from '@/lib/navigation/useLeadOn';
import { routeId } from '@/lib/read/ids';
import {
  changesLessons,
  classCreateBody,
  classFormFromRow,
  classUpdateBody,
  emptyClassForm,
  validateClassForm,
  type ClassForm,
  type ClassUpdateBody,
} from '@/lib/work/classes/classForm';
import { NO_CLASS } from '@/lib/work/classes/labels';
import { classEditHref, classHref } from '@/lib/work/classes/links';
import { useFirstLoaded } from '@/lib/work/classes/lookups';
import { openedAheadText } from '@/lib/work/classes/tasks';
import type { FixedClass } from '@/lib/work/classes/types';
import * as classesApi from '@/lib/work/facades/classesApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useListStore } from '@/lib/workSession/useWorkScope';
import { useWorkStore } from '@/lib/workSession/workStore';

const NEW_TITLE = '新增班级';
const EDIT_TITLE = '编辑班级';

/**
 * A single inner list, so the six date and time fields are handed to `useChangedFields` as one
 * group and not as six separate fields.
 */
const TIMETABLE: (keyof ClassUpdateBody)[][] = [
  ['startDate', 'endDate', 'week', 'weeks', 'startMin', 'endMin'],
];

/**
 * The key remounts everything below when the id changes. Without it the form state of one class
 * would stay on display for the next.
 */
export default function ClassEditScreen() {
  const { id } = useScreenParams();
  return <RightsScope key={id}>{id ? <SavedClass id={Number(id)} /> : <ClassEditor />}</RightsScope>;
}

/**
 * An id that is not a number becomes NaN, which equals no row id, so it ends at the missing-record
 * view just like an unknown id.
 */
function SavedClass({ id }: { id: number }) {
  const classes = useWorkQuery(classesApi.classes, []);
  const saved = useFirstLoaded(classes.data?.find((row) => row.id === id));
  return saved ? (
    <ClassEditor saved={saved} />
  ) : (
    <MissingRecord title={EDIT_TITLE} load={classes} loadingText="加载中…" empty={NO_CLASS} />
  );
}

/**
 * `saved` is read into state on the first render, so the row has to be loaded before this mounts.
 * A later change of the prop does not refill the fields.
 */
function ClassEditor({ saved }: { saved?: FixedClass }) {
  // Outside the coach portal a coach is required by the validation, and the same flag is passed to
  // the teaching fields, so what is shown and what is demanded stay in step.
  const withCoaches = useWorkStore((s) => s.portal !== 'coach');
  const [storeInView] = useListStore(routeId(useScreenParams().stadiumId) ?? undefined);
  const [form, setForm] = useState(() => (saved ? classFormFromRow(saved) : emptyClassForm(storeInView)));
  /** As the form last read or saved them. */
  const [members, setMembers] = useState(form.members);
  const { busy, run } = useAction();
  const leadOn = useLeadOn();
  const changedIn = useChangedFields<ClassUpdateBody>(TIMETABLE);

  // Merges into the latest draft and not the one from this render, so two field changes in quick
  // succession both survive.
  const change = (fields: Partial<ClassForm>) => setForm((draft) => ({ ...draft, ...fields }));

  function save() {
    const fault = validateClassForm(form, { requireCoach: withCoaches, isNew: !saved });
    if (fault) return showAlert(fault);
    if (saved) {
      // Both sides go through the same converters, so a difference comes from the user's input and
      // not from how a row and a form write the same value.
      const changes = changedIn(classUpdateBody(form), classUpdateBody(classFormFromRow(saved)));
      // The member cards as they stood before this round of edits, in the same shape as
      // `held.memberCards` and `typed`, which `listOver` needs to match them by member id.
      const before = classUpdateBody({ ...form, members }).memberCards;
      return run({
        async request() {
          const classes = await forThisPlace(classesApi.classes());
          // A class that has gone from the fresh list falls back to the row the screen opened
          // with.
          const now = classes.find(({ id }) => id === saved.id) ?? saved;
          const held = classUpdateBody(classFormFromRow(now));
          const typed = classUpdateBody(form).memberCards;
          const memberCards = listOver(held.memberCards, before, typed, ({ memberId }) => memberId);
          // Later spreads win: the fresh row is the base, the user's changes replace its fields,
          // and the merged member list replaces both. If only the weeks were changed here while a
          // colleague renamed the class, the new name comes from `held` and the weeks from
          // `changes`.
          const sent = { ...held, ...changes, memberCards };
          // The tasks only serve the note below, so a class is saved without them too.
          const tasks = changesLessons(sent, held)
            ? await forThisPlace(classesApi.classTasks(saved.id).catch(() => []))
            : [];
          // Comes after the task read, so the tasks in the note are those from before this update.
          await classesApi.updateClass(saved.id, sent);
          return openedAheadText(tasks, serverNow());
        },
        // `void` drops the alert's promise, so the action does not wait for the user to close it.
        onMade: (note) => void showAlert('操作成功', joined(['班级已保存', note], '\n')),
        // Moves the baseline to what was just sent, because the screen stays open after a save.
        // Otherwise a second save would treat members added by the first as new once more.
        onDone: () => setMembers(form.members),
        onError: '保存失败',
      });
    }
    return run({
      request: () => classesApi.createClass(classCreateBody(form)),
      // Every way to close the alert also leaves the blank form, so that the same class cannot be created again.
      async onMade({ id, name }) {
        // Kept in a variable because the answer is recognised by identity. Any other result,
        // including closing the alert without a button, leads to the edit page of the new class.
        const see: AlertButton = { text: '查看详情' };
        const chosen = await showAlert('操作成功', `班级「${name}」已创建`, [see, { text: '继续修改' }]);
        leadOn(chosen === see ? classHref(id) : classEditHref(id), router.replace);
      },
      onError: '新增失败',
    });
  }

  return (
    <WorkScreen
      title={saved ? EDIT_TITLE : NEW_TITLE}
      footer={<Button fullWidth title="确定" loading={busy} onPress={save} />}
    >
      <ClassTimetable form={form} change={change} isNew={!saved} />
      <ClassTeaching form={form} change={change} classId={saved?.id} withCoaches={withCoaches} />
      <ClassTerms form={form} change={change} />
      <SectionCard title="学员" hint="固定在这个班上课的学员，开课后按所选会员卡报名">
        <ClassMemberCards
          rows={form.members}
          stadiumId={form.stadiumId}
          courseId={form.courseId}
          onChange={(members) => change({ members })}
        />
      </SectionCard>
      <Hint lines={0}>
        {saved ? '折扣、会员权益、积分规则保持原设置；' : '折扣、会员权益、积分规则沿用课程的设置；'}
        报名开放 / 截止时间等更细的配置请在网页后台编辑。
      </Hint>
    </WorkScreen>
  );
}
