/*
 * Draws the form cards of a class: its timetable, its teaching and its terms. The form itself
 * belongs to the caller. A field reads its value from form and sends an edit up through change, so
 * the next render shows the result, and only open sheets and the raw place text are kept here.
 * Queries supply courses, courts and coaches, and small helpers turn them into picker options. The
 * store comes first, because the courses and courts offered depend on form.stadiumId.
 */
import { useState } from 'react';

import { Chip, TextAction } from '@/components/ui';
import {
  CampusChips,
  DateRangeField,
  FilterRow,
  pickedCountText,
  SwitchRow,
  TimeRangeField,
  toggleOption,
} from '@/components/work/kit';
import {
  FieldHint,
  FormCard,
  FormInput,
  inputsOf,
  Labeled,
  SideBySide,
  type Editing,
} from '@/components/work/kit/formFields';
import { FormOptionSheet, FormPickerField } from '@/components/work/kit/formPickers';
import {
  applyCourse,
  applyStore,
  classSpacesInputText,
  conflictQuery,
  typedClassSpaces,
  type ClassForm,
} from '@/lib/work/classes/classForm';
import { coachOptions, courseOptions, courtOptions } from '@/lib/work/classes/classOptions';
import { BEFORE_TIME_OPTIONS, beforeTimeLabel, WEEK_OPTIONS } from '@/lib/work/classes/labels';
import { useCoachConflicts, useInStorePortal } from '@/lib/work/classes/lookups';
import { sortedWeeks } from '@/lib/work/classes/rules';
import * as classesApi from '@/lib/work/facades/classesApi';
import * as coursesApi from '@/lib/work/facades/coursesApi';
import { rangeDuration } from '@/lib/work/kit/timeRange';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { ConfirmTimeField, MinutesField } from './MinutesField';

/**
 * The form and its change callback travel together. The inner fields get the same pair passed
 * down, so edits from all levels reach the one form.
 */
type ClassEditing = Editing<ClassForm>;

/** What is taught, where and when. */
export function ClassTimetable({ form, change, isNew }: ClassEditing & { isNew: boolean }) {
  // When this is true the store chips are not drawn, and the course and court pickers work with
  // whatever stadiumId the form already holds.
  const inStore = useInStorePortal();
  const [choosing, setChoosing] = useState(false);
  const courses = useWorkQuery(coursesApi.courses, [], { cached: true });
  // Gives undefined while the list is loading, and also for an id the list does not contain. The
  // callers below have to cope with both.
  const courseOf = (id?: number | null) => courses.data?.find((course) => course.id === id);
  // Feeds the sheet and the empty-store hint only. The shown name comes from courseOf, which
  // searches the full list, so a saved course keeps its name even if it is not offered here.
  const offered = courseOptions(courses.data ?? [], form.stadiumId);

  // The sheet reports an array even for a single choice. An empty one leaves id undefined, no
  // course matches, and the form stays as it was.
  function pickCourse([id]: number[]) {
    const course = courseOf(id);
    if (course) change(applyCourse(form, course));
  }

  // A saved course 12 that the loaded list does not contain is shown as "课程 12". While loading,
  // the value stays blank so that the loading placeholder can appear. The hints exclude each
  // other: the note for an existing class wins over a load error, and the empty-store hint needs a
  // finished load and a chosen store.
  return (
    <FormCard>
      {isNew && !inStore && (
        <Labeled label="门店 *" note="（建好后不能改）">
          <FilterRow>
            <CampusChips
              compact
              line
              value={form.stadiumId}
              onChange={(id) => change(applyStore(form, id))}
            />
          </FilterRow>
        </Labeled>
      )}
      <FormPickerField
        label="课程 *"
        value={
          courseOf(form.courseId)?.name ?? (form.courseId && !courses.loading ? `课程 ${form.courseId}` : '')
        }
        placeholder={courses.loading ? '课程加载中…' : '请选择课程'}
        disabled={!isNew || courses.loading}
        onPress={() => setChoosing(true)}
      />
      {!isNew ? (
        <FieldHint>课程建好后不能修改</FieldHint>
      ) : courses.error ? (
        <FieldHint tone="warn">{`课程没加载出来：${courses.error}`}</FieldHint>
      ) : (
        !courses.loading &&
        !!form.stadiumId &&
        offered.length === 0 && (
          <FieldHint>
            本门店还没有可用的课程，请先在「课程管理」里新增课程，并把本门店勾进可用门店。
          </FieldHint>
        )
      )}
      <FormOptionSheet
        visible={choosing}
        title="选择课程"
        options={offered}
        selected={form.courseId ? [form.courseId] : []}
        emptyText="本门店暂无可用课程"
        onChange={pickCourse}
        onClose={() => setChoosing(false)}
      />
      <FormInput
        label="班级名称 *"
        placeholder="请输入班级名称"
        {...inputsOf({ form, change }).bound('name')}
      />
      <PlaceField form={form} change={change} />
      <DateRangeField
        label="开课日期 *"
        start={form.startDate}
        end={form.endDate}
        onChange={(startDate, endDate) => change({ startDate, endDate })}
      />
      <Labeled label="每周的 *" note="（可多选）">
        <FilterRow>
          {WEEK_OPTIONS.map(({ value, label }) => (
            <Chip
              key={value}
              checkbox
              size="sm"
              label={label}
              selected={form.weeks.includes(value)}
              onPress={() => change({ weeks: sortedWeeks(toggleOption(form.weeks, value)) })}
            />
          ))}
        </FilterRow>
      </Labeled>
      <TimeRangeField
        bare
        required
        label="上课时间"
        placeholder="选择上课时间"
        startMin={form.startMin}
        endMin={form.endMin}
        duration={rangeDuration(courseOf(form.courseId)?.courseMinute)}
        onChange={(startMin, endMin) => change({ startMin, endMin })}
      />
    </FormCard>
  );
}

/**
 * Typing and picking both write form.spaces. An entry with spaceId 0 is a place written by hand
 * that takes up no court, and the hint below appears as soon as one is in the list.
 */
function PlaceField({ form: { stadiumId, spaces }, change }: ClassEditing) {
  const [choosing, setChoosing] = useState(false);
  // The last text exactly as typed. It is displayed only while its trimmed form equals the text of
  // the saved places: typed "East " with places "East" shows "East ", but once the sheet changes
  // the places to "Court 2" the typed text no longer matches and "Court 2" is shown.
  const [typed, setTyped] = useState('');
  // Courts belong to a store, so nothing is requested until one is chosen.
  const { data } = useWorkQuery(classesApi.spaces, [stadiumId], { enabled: !!stadiumId });
  // Keeps only courts with status 1 that belong to the chosen store. Until data arrives the list
  // is empty, and typed text is then compared with no courts at all.
  const courts = data?.filter((court) => court.status === 1 && court.stadiumId === stadiumId) ?? [];
  const options = courtOptions(courts, spaces);
  const places = classSpacesInputText(spaces);

  // Each keystroke updates the raw text and the form in the same event. Without the first, a
  // trailing space would vanish at once; without the second, the typed place would not reach the
  // form.
  function type(text: string) {
    setTyped(text);
    change({ spaces: typedClassSpaces(text, courts) });
  }

  // The sheet reports bare ids, while the form stores id and name together. The name is taken from
  // the option's label and is blank if no option has that id.
  const spaceOf = (spaceId: number) => ({
    spaceId,
    spaceName: options.find(({ value }) => value === spaceId)?.label ?? '',
  });

  // The filter(Boolean) drops the 0 of hand-written places, which stand for no court in the sheet.
  // What the sheet reports replaces the whole list, so a hand-written place gives way to the
  // courts picked there.
  return (
    <>
      <FormInput
        label="上课地点"
        placeholder="输入上课地点"
        maxLength={100}
        // The places are trimmed, so a space between two words would disappear while somebody types.
        value={typed.trim() === places ? typed : places}
        onChangeText={type}
        right={
          <TextAction
            label="选择"
            accessibilityLabel="从门店场地里选择上课地点"
            disabled={!stadiumId}
            onPress={() => setChoosing(true)}
          />
        }
      />
      {spaces.some(({ spaceId }) => spaceId === 0) && (
        <FieldHint>这是手填的地点，不占用门店的场地；要占场地请点「选择」。</FieldHint>
      )}
      <FormOptionSheet
        multiple
        visible={choosing}
        title="选择上课地点"
        options={options}
        selected={spaces.map(({ spaceId }) => spaceId).filter(Boolean)}
        clearLabel="不指定场地"
        emptyText="本门店暂无场地"
        onChange={(ids) => change({ spaces: ids.map(spaceOf) })}
        onClose={() => setChoosing(false)}
      />
    </>
  );
}

interface ClassTeachingProps extends ClassEditing {
  /**
   * Needed only for the conflict query, where it goes along with the form.
   */
  classId?: number;
  /**
   * When false, CoachesField is not mounted, so this card starts neither the coach list query nor
   * the conflict check.
   */
  withCoaches: boolean;
}

/** Who teaches, and how the days are opened. */
export function ClassTeaching({ form, change, classId, withCoaches }: ClassTeachingProps) {
  const { decimal } = inputsOf({ form, change });
  // The lead time field exists only while auto is on. Switching auto off sends just that flag, so
  // form.beforeTime is kept and shows again when auto is switched back on.
  return (
    <FormCard>
      {withCoaches && <CoachesField form={form} change={change} classId={classId} />}
      <FormInput label="课时获得 *" placeholder="请输入课时获得" {...decimal('coachCount')} />
      <SwitchRow
        label="是否自动 *"
        hint={
          form.auto
            ? '到排课时间自动创建教学计划，并为固定学员扣卡报名；已到排课时间的，保存后马上扣卡'
            : '手动排课：需要时在班级详情里点「立即开课」'
        }
        value={form.auto}
        onChange={(auto) => change({ auto })}
      />
      {form.auto && (
        <MinutesField
          label="排课时间 *"
          options={BEFORE_TIME_OPTIONS}
          labelOf={beforeTimeLabel}
          value={form.beforeTime}
          onChange={(beforeTime) => change({ beforeTime })}
        />
      )}
    </FormCard>
  );
}

function CoachesField({ form, change, classId }: ClassEditing & { classId?: number }) {
  const [choosing, setChoosing] = useState(false);
  const coaches = useWorkQuery(classesApi.coaches, [], { cached: true });
  // The query is built from the current form on each render. The ids found go into the options and
  // into the warning under the field; the warning only informs, and a busy coach can stay
  // selected.
  const busyIds = useCoachConflicts(conflictQuery(form, classId));
  // The chosen ids are passed in too, and the field above the sheet takes its names from these
  // same options, joined in the order of form.coachIds.
  const options = coachOptions(coaches.data ?? [], form.coachIds, busyIds);

  return (
    <>
      <FormPickerField
        label="教练/老师 *"
        value={form.coachIds.map((id) => options.find(({ value }) => value === id)?.label).join('、')}
        count={pickedCountText(form.coachIds.length, '人')}
        placeholder={coaches.loading ? '教练加载中…' : '请选择教练/老师'}
        onPress={() => setChoosing(true)}
      />
      {form.coachIds.some((id) => busyIds.includes(id)) && (
        <FieldHint tone="warn">所选教练在这个时段已有其他课，保存时可能提示时间冲突。</FieldHint>
      )}
      <FormOptionSheet
        multiple
        searchable
        visible={choosing}
        title="选择教练/老师"
        options={options}
        selected={form.coachIds}
        emptyText={coaches.error || '暂无可选的教练'}
        onChange={(coachIds) => change({ coachIds })}
        onClose={() => setChoosing(false)}
      />
    </>
  );
}

/**
 * Holds no state of its own. The number inputs go through whole for head counts and decimal for
 * lesson counts and prices, while the free text label uses bound.
 */
export function ClassTerms({ form, change }: ClassEditing) {
  const { bound, whole, decimal } = inputsOf({ form, change });
  return (
    <FormCard>
      <SideBySide>
        <FormInput label="满班人数 *" placeholder="满班人数" unit="人" {...whole('totalNumber')} />
        <FormInput label="课时消耗 *" placeholder="课时消耗" unit="课时" {...decimal('consumeCount')} />
      </SideBySide>
      <SideBySide>
        <FormInput label="价格 *" placeholder="课程单价" unit="元" {...decimal('price')} />
        <FormInput label="体验价格 *" placeholder="体验价格" unit="元" {...decimal('experiencePrice')} />
      </SideBySide>
      <FormInput label="最小开课" placeholder="请输入最小开课人数" unit="人" {...whole('minUseCount')} />
      <ConfirmTimeField value={form.confirmTime} onChange={(confirmTime) => change({ confirmTime })} />
      <SwitchRow
        label="是否隐藏"
        hint="隐藏后，开出来的教学计划不在用户端列表显示"
        value={form.isHide}
        onChange={(isHide) => change({ isHide })}
      />
      <SwitchRow
        label="开启候补"
        value={form.isAlternate}
        onChange={(isAlternate) => change({ isAlternate })}
      />
      <FormInput
        label="年龄段/级别"
        placeholder="如：6-8岁 / 初级（可不填）"
        maxLength={100}
        {...bound('classLabel')}
      />
    </FormCard>
  );
}
