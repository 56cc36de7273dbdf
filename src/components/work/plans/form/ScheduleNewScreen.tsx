/*
 * Picks the starting point of the plan form from the route and shows the form once that starting
 * point is ready. A plan id loads the saved plan, a class id finds the class, and with neither a
 * new draft is built at once from the route, the usual store and today's date. Each path ends in
 * `PlanEditor`, which makes one form object and hands it to the sections, so they edit the same
 * draft. Saving is done from the footer button through that object.
 */
import type { ReactNode } from 'react';

import { Button, Loading, LoadError } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { useToday, WorkScreen, ymd } from '@/components/work/kit';
import { useLoad, type Load } from '@/lib/load/useLoad';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import { useFirstLoaded } from '@/lib/work/classes/lookups';
import * as classesApi from '@/lib/work/facades/classesApi';
import * as coachApi from '@/lib/work/facades/coachApi';
import { draftOfClass, draftOfPlan, newDraft } from '@/lib/work/plans/form';
import { usePlanForm, type PlanSource } from '@/lib/work/plans/usePlanForm';
import { useListStore } from '@/lib/workSession/useWorkScope';

import { CoachSection } from './CoachSection';
import { CourseCard } from './CourseCard';
import { StudentSection } from './StudentSection';
import { TermsSection } from './TermsSection';
import { TimeAndPlaceCard } from './TimeAndPlaceCard';

const TITLES = { quick: '新建排课', full: '新增教学计划', edit: '修改教学计划' };

/** Creates a plan (from nothing, from marked courts or from a class) or edits one. */
export function ScheduleNewScreen() {
  const params = useScreenParams();
  const [usualStore] = useListStore();
  const today = ymd(useToday());
  const id = routeId(params.id);
  const classId = routeId(params.classId);
  // A class or `mode=plan` asks for the full form, and everything else is quick. With an id this
  // value can still be true, but the edit route ignores it.
  const quick = !classId && params.mode !== 'plan';
  const title = id ? TITLES.edit : TITLES[quick ? 'quick' : 'full'];

  // The order matters: a plan id wins over a class id when the route carries both.
  function content(): ReactNode {
    if (id) return <SavedPlan id={id} />;
    if (classId) return <ClassLesson classId={classId} today={today} date={params.date} />;
    return <PlanEditor title={title} quick={quick} first={newDraft(params, usualStore, today)} />;
  }

  // The key remounts everything below when either id changes, so the draft typed for plan 5 can't
  // show up under plan 6. A change of `date` or `mode` alone keeps the same key and therefore the
  // mounted form.
  return <RightsScope key={`${id} ${classId}`}>{content()}</RightsScope>;
}

/**
 * Holds the editor back until there is a plan, because the form is given its starting draft from
 * `draftOfPlan(plan)` when it mounts.
 */
function SavedPlan({ id }: { id: number }) {
  const load = useLoad(() => coachApi.schedule(id), [id]);
  const plan = useFirstLoaded(load.data);
  if (!plan) return <Pending title={TITLES.edit} load={load} />;
  return <PlanEditor title={TITLES.edit} plan={plan} first={draftOfPlan(plan)} />;
}

/**
 * Looks the class up in the full list. A missing class has to throw: returning undefined would
 * leave the caller with neither data nor an error, and `Pending` would show its spinner without
 * end.
 */
async function findClass(classId: number) {
  const fixed = (await classesApi.classes()).find(({ id }) => id === classId);
  if (!fixed) throw new Error('班级不存在或已删除');
  return fixed;
}

function ClassLesson({ classId, today, date }: { classId: number; today: string; date?: string }) {
  const load = useLoad(() => findClass(classId), [classId], { fallbackError: '班级加载失败' });
  // The same placeholder serves loading and failure; on failure its retry runs the lookup again.
  // The optional route date is passed on to the draft builder as it is.
  if (!load.data) return <Pending title={TITLES.full} load={load} />;
  return <PlanEditor title={TITLES.full} fixed={load.data} first={draftOfClass(load.data, today, date)} />;
}

/** Shown until the record has loaded. Without fields, nothing can be typed that the record would overwrite. */
function Pending({ title, load }: { title: string; load: Pick<Load<unknown>, 'error' | 'reload'> }) {
  // Uses the same title and footer position as the editor, with the button disabled, so nothing
  // can be saved before there is a record.
  return (
    <WorkScreen title={title} footer={<Button fullWidth disabled title="确定" />}>
      {load.error ? <LoadError error={load.error} onRetry={load.reload} /> : <Loading />}
    </WorkScreen>
  );
}

/**
 * Everything except the title goes to `usePlanForm` unchanged, so a field added to `PlanSource`
 * reaches the hook without an edit here.
 */
function PlanEditor({ title, ...source }: PlanSource & { title: string }) {
  const form = usePlanForm(source);
  // Students are offered only while creating, and not to someone working as a coach.
  // `source.quick` is passed on the new-plan route alone, so edited and class-based plans get no
  // fold line above their terms.
  const { plan, asCoach } = form.setting;
  return (
    <WorkScreen
      title={title}
      subtitle={plan?.name}
      footer={
        <Button fullWidth title="确定" loading={form.saving} disabled={form.waiting} onPress={form.save} />
      }
    >
      <CourseCard form={form} />
      <TimeAndPlaceCard form={form} />
      <CoachSection form={form} />
      <TermsSection form={form} foldable={source.quick} />
      {!plan && !asCoach && <StudentSection form={form} />}
    </WorkScreen>
  );
}
