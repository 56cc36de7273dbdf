/*
 * Renders the course part of the plan form from the shared `form` object. A saved plan, or one
 * made from a class, shows its course and store as fixed text; otherwise the user chooses a store
 * first, and the courses on offer are filtered by that store. The choice is written back into the
 * shared draft through `withStore` and `withCourse`, so the other sections of the form see it at
 * once. The name field and the course facts below follow from the same draft and the course found
 * for it.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Button, colors, Sheet, spacing, textStyles } from '@/components/ui';
import { FieldHint, FormCard, FormInput } from '@/components/work/kit/formFields';
import {
  CampusChips,
  Hint,
  OptionSearch,
  PickRow,
  PickRowLabel,
  useStadiumNames,
} from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { useLoad } from '@/lib/load/useLoad';
import { appliesToStadium, stadiumCardProjectIds } from '@/lib/work/cards/offer';
import type { CatalogCourse } from '@/lib/work/classes/types';
import * as salesApi from '@/lib/work/facades/salesApi';
import {
  courseFacts,
  isNamedLike,
  projectNames,
  splitCoursesByProject,
  withCourse,
  withStore,
} from '@/lib/work/plans/form';
import type { PlanForm } from '@/lib/work/plans/usePlanForm';
import { useWorkStore } from '@/lib/workSession/workStore';

import { Unfold } from './Unfold';

/** The store, the course and the plan's name. */
export function CourseCard({ form }: { form: PlanForm }) {
  // A new plan gets no name field until a course is known. A saved plan keeps the field even when
  // its course isn't found in the list, so it can still be renamed.
  const { draft, change, course, courses, fixed, setting } = form;
  return (
    <FormCard>
      {setting.plan || fixed ? <LockedCourse form={form} /> : <CourseChoice form={form} />}
      {!!courses.error && (
        <Button size="sm" variant="outline" title="课程加载失败，点击重试" onPress={courses.reload} />
      )}
      {(course || setting.plan) && (
        <FormInput
          label="课程名称 *"
          placeholder="请输入课程名称"
          value={draft.name}
          onChangeText={(name) => change({ name })}
        />
      )}
      {course && <FieldHint>{courseFacts(course)}</FieldHint>}
    </FormCard>
  );
}

/**
 * Only reads the form: nothing here writes to the draft, which is what keeps the course and store
 * fixed on these routes.
 */
function LockedCourse({ form: { draft, course, fixed, setting } }: { form: PlanForm }) {
  // A draft without a store is looked up under 0. A name that isn't found stays undefined and is
  // printed as a dash by `line`.
  const storeName = useStadiumNames().get(draft.stadiumId ?? 0);
  // Only a saved plan has an enrolment count. A plan being made from a class counts as 0 and so
  // gets no warning.
  const enrolled = setting.plan?.useCount ?? 0;
  // With 3 people enrolled the text names that number and is appended to the hint below; with 0 it
  // is empty and the hint ends after the first clause. The limit is only explained here, not
  // enforced.
  const floor = enrolled > 0 ? `；已有 ${formatNumber(enrolled)} 人报名，满班人数不能小于同时在场人数` : '';
  // Uses `||`, not `??`, so an empty string becomes a dash too. The course line relies on that:
  // with no course and no `courseId` it passes ''. With an id but no loaded course it shows the id
  // instead, such as `#12`.
  const line = (label: string, value?: string) => (
    <Text style={textStyles.detailMuted}>
      {label}
      <Text style={textStyles.label}>{value || '—'}</Text>
    </Text>
  );

  return (
    <View style={styles.locked}>
      {fixed && line('固定班级：', fixed.name)}
      {line('课程类型：', course?.name ?? (draft.courseId ? `课程 #${draft.courseId}` : ''))}
      {line('所属门店：', storeName)}
      <Hint lines={0}>
        {fixed
          ? '按班级设置带出，日期、时间、教练、学员都可以改；建好后记在这个班级的开课记录里。'
          : `课程类型和门店创建后不可修改${floor}`}
      </Hint>
    </View>
  );
}

/**
 * Picks the store and course for a new plan. Both write through an updater on the latest draft, so
 * a choice builds on edits made since this render.
 */
function CourseChoice({ form: { draft, setDraft, course, courses } }: { form: PlanForm }) {
  // Undefined while no store is chosen or the id isn't in the list. The course filter and the
  // project lookup below are both handed that undefined value.
  const store = useWorkStore((s) => s.stadiums.find(({ id }) => id === draft.stadiumId));
  // Loaded apart from the courses, and only used to group them. The picker depends on
  // `courses.data` alone, so it can be opened while this is still loading or after it has failed.
  const projects = useLoad(() => salesApi.projectTypes(), []);
  const [open, setOpen] = useState(false);
  const [keyword, setKeyword] = useState('');
  const [othersOpen, setOthersOpen] = useState(false);

  // Projects with status 2 or -1 are left out, and so can't give the store a project or appear in
  // the hint's names.
  const types = projects.data?.filter(({ status }) => status !== 2 && status !== -1) ?? [];
  const offered = courses.data?.filter((one) => appliesToStadium(one.stadiumIds, one.regionId, store)) ?? [];
  // Stays empty-handed until the projects have loaded, instead of being worked out from the `[]`
  // fallback in `types`. The split can thus tell "not known yet" from "this store has no
  // projects".
  const projectIds = projects.data && stadiumCardProjectIds(store, types);
  // The split comes before the keyword filter. The hint in the sheet tests the unfiltered
  // `split.other`, so it doesn't come and go while the user types.
  const split = splitCoursesByProject(offered, projectIds);
  const names = projectNames(projectIds, types);
  const own = split.own.filter((one) => isNamedLike(one, keyword));
  const others = split.other.filter((one) => isNamedLike(one, keyword));
  // A search that matches nothing in the store's own group opens the other group by itself. With 0
  // own and 2 other matches, both are listed without a tap on the fold line; a keyword of only
  // spaces doesn't trigger this.
  const showsOthers = othersOpen || (keyword.trim() !== '' && own.length === 0);

  // Clears the last search so the sheet opens on the full list. `othersOpen` is left alone, so a
  // group unfolded earlier is still unfolded.
  function begin() {
    setKeyword('');
    setOpen(true);
  }

  function pick(picked: CatalogCourse) {
    // Tapping the course already chosen just closes the sheet. Running `withCourse` again could
    // replace values the user has edited since the first pick.
    if (picked !== course) setDraft((before) => withCourse(before, picked));
    setOpen(false);
  }

  // Shared by both groups so they look and behave alike. The tick compares objects, not ids, so
  // `course` must be an element of the loaded list for its row to show as chosen.
  const row = (one: CatalogCourse) => (
    <Pressable
      key={one.id}
      role="radio"
      aria-checked={one === course}
      onPress={() => pick(one)}
      style={styles.option}
    >
      <Text style={[textStyles.body, one === course && styles.chosen]}>
        {`${one.name}${one.isPrivate ? '（私教）' : ''}${one === course ? ' ✓' : ''}`}
      </Text>
    </Pressable>
  );

  return (
    <View>
      <View style={styles.store}>
        <PickRowLabel required text="所属门店" />
        <CampusChips
          compact
          line
          value={draft.stadiumId}
          onChange={(id) => setDraft((before) => withStore(before, id))}
        />
      </View>
      <PickRow
        required
        label="课程类型"
        value={course?.name}
        placeholder={courses.loading ? '课程加载中…' : '请选择课程类型'}
        disabled={!courses.data}
        onPress={begin}
      />
      {courses.data && offered.length === 0 && (
        <Hint tone="warn">本门店暂无可用课程，请先在「课程管理」中添加</Hint>
      )}
      <Sheet
        visible={open}
        title="选择课程"
        header={<OptionSearch placeholder="搜索课程名称" value={keyword} onChangeText={setKeyword} />}
        onClose={() => setOpen(false)}
      >
        {split.other.length > 0 && !!names && (
          <Hint lines={0}>{`先列出本门店项目「${names}」的课程，其他项目的课程收在最下面。`}</Hint>
        )}
        {own.map(row)}
        {others.length > 0 && (
          <Unfold label={`其他项目的课程（${others.length}）`} open={showsOthers} onChange={setOthersOpen} />
        )}
        {showsOthers && others.map(row)}
        {own.length + others.length === 0 && <Text style={styles.none}>没有匹配的课程</Text>}
      </Sheet>
    </View>
  );
}

const styles = StyleSheet.create({
  locked: { gap: spacing.sm },
  store: { minHeight: 36, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  option: {
    paddingVertical: 14,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
  },
  chosen: { ...textStyles.subtitle, color: colors.primary },
  none: { ...textStyles.detailFaint, paddingVertical: spacing.xl, textAlign: 'center' },
});
