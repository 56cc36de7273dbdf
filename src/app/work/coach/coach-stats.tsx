/*
 * Shows coach lesson statistics for a date range, optionally narrowed by store and courses. Those
 * three filters form the query, while the dimension and the tab only rearrange the data already
 * loaded: `lessonStatRows` groups it, and `lessonStatList` picks the figure to show as lines. The
 * portal decides which dimensions are offered and whether the store filter appears.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import {
  Card,
  Chip,
  ChipRow,
  colors,
  Empty,
  font,
  Loading,
  radius,
  spacing,
  textStyles,
} from '@/components/ui';
import {
  FilterEntry,
  Hint,
  idsParam,
  OptionSheet,
  RangeFilter,
  useStadiumNames,
  useToday,
  WorkflowScope,
  WorkScreen,
} from '@/components/work/kit';
import { ReportError } from '@/components/work/reports/ReportLines';
import { ReportTabs } from '@/components/work/reports/ReportTabs';
import type { DaySpan } from '@/lib/format/daySpan';
import {
  defaultStatRange,
  LESSON_STAT_DIMS,
  LESSON_STAT_TABS,
  lessonStatDims,
  lessonStatList,
  lessonStatRows,
  lessonStatStadiumFilter,
  type LessonStatLine,
} from '@/lib/work/coaching/lessonStats';
import { daysQuery } from '@/lib/work/core/queries';
import * as reviewsApi from '@/lib/work/facades/reviewsApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useScopedStadiums } from '@/lib/workSession/useWorkScope';
import { useWorkStore } from '@/lib/workSession/workStore';

const TABS = LESSON_STAT_TABS.map(({ key, title }) => ({ key, label: title }));

/**
 * This is text for the reader and computes nothing. It has to be kept in step with the way the
 * figures are counted.
 */
const NOTE =
  '一节课有几位教练，人次、课消、产值就平均分成几份，课时、时长、次数每人各记一整份。客座率按排课报名人数 ÷ 名额算，总计取各行平均；客单价 = 产值 ÷ 人次，课单价 = 产值 ÷ 上课次数。';

export default function CoachStatsScreen() {
  return (
    <WorkflowScope>
      <LessonStats />
    </WorkflowScope>
  );
}

function LessonStats() {
  const portal = useWorkStore((s) => s.portal);
  const { dims, initial } = lessonStatDims(portal);
  const today = useToday();
  // Undefined until the user picks a range, so the default keeps following `today`. Once a range
  // is picked, it stays fixed.
  const [chosen, setRange] = useState<DaySpan>();
  const range = chosen ?? defaultStatRange(today);
  const [dim, setDim] = useState(initial);
  const [tab, setTab] = useState('times');
  const [courseIds, setCourseIds] = useState<number[]>([]);
  const [stadiumId, setStadiumId] = useState<number>();

  // Turns the chosen course ids into the single query parameter that the report takes.
  const courseId = idsParam(courseIds);
  // A new range, course choice or store changes these arguments and so the query. `refresh` serves
  // the pull gesture, and `reload` the retry button.
  const { data, loading, error, reload, refresh, refreshing } = useWorkQuery(
    reviewsApi.coachReport,
    [{ ...daysQuery(range), courseId, stadiumId }],
    { cached: true },
  );
  // Runs on each render, also before data has arrived, so `lessonStatRows` must accept missing
  // data. Switching the dimension or tab needs no request.
  const { rows, total } = lessonStatRows(data, dim);
  const lines = lessonStatList(rows, tab, total);

  // The range filter cannot be cleared, and an empty value from it is ignored, so there is always
  // a range to query. The error, the loading sign and the lines are shown independently of each
  // other; the empty notice needs all three to be absent, so it does not appear while loading or
  // after a failure. The lines have no id and hold no state, so their index is enough as a key.
  return (
    <WorkScreen
      title="教练课时统计"
      subtitle={`${range.start} ~ ${range.end}`}
      onRefresh={refresh}
      refreshing={refreshing}
    >
      <ChipRow>
        {lessonStatStadiumFilter(portal) && <StoreFilter value={stadiumId} onChange={setStadiumId} />}
        <CourseFilter value={courseIds} onChange={setCourseIds} />
        <RangeFilter
          label="日期范围"
          allowClear={false}
          value={range}
          onChange={(days) => days && setRange(days)}
        />
      </ChipRow>
      <ChipRow>
        {dims.map((key) => (
          <Chip
            key={key}
            size="sm"
            label={LESSON_STAT_DIMS[key].title}
            selected={key === dim}
            onPress={() => setDim(key)}
          />
        ))}
      </ChipRow>
      <Card style={styles.card}>
        <ReportTabs tabs={TABS} value={tab} onChange={setTab} />
        {!!error && <ReportError error={error} onRetry={reload} />}
        {loading && <Loading />}
        <View role="list">
          {lines.map((line, index) => (
            <Line key={index} {...line} />
          ))}
        </View>
        {!loading && !error && lines.length === 0 && (
          <Empty
            icon="stats-chart-outline"
            title="所选日期没有上课数据"
            text="只统计已签到的课；换个日期范围或清掉课程筛选再看"
          />
        )}
      </Card>
      <Hint lines={0}>{NOTE}</Hint>
    </WorkScreen>
  );
}

/**
 * Chooses one store through a sheet that works with arrays. The value is wrapped on the way in and
 * the first entry taken on the way out: [3] gives 3, and an empty array gives undefined, which
 * means all stores.
 */
function StoreFilter({ value, onChange }: { value?: number; onChange: (id?: number) => void }) {
  const names = useStadiumNames();
  const stores = useScopedStadiums();
  const [open, setOpen] = useState(false);
  // If the chosen store has no known name, a general word for a store is shown, so the entry never
  // looks unfiltered while a filter is set.
  return (
    <>
      <FilterEntry
        text={value ? names.get(value) || '门店' : '全部门店'}
        active={!!value}
        onPress={() => setOpen(true)}
        onClear={() => onChange()}
      />
      <OptionSheet
        visible={open}
        title="选择门店"
        clearLabel="全部门店"
        options={stores}
        value={value ? [value] : []}
        onChange={([id]) => onChange(id)}
        onClose={() => setOpen(false)}
      />
    </>
  );
}

/**
 * Chooses any number of courses; an empty array means all of them. The sheet and the entry text
 * both draw on the same cached query for active courses.
 */
function CourseFilter({ value, onChange }: { value: number[]; onChange: (ids: number[]) => void }) {
  const { data, loading } = useWorkQuery(reviewsApi.activeCourses, [], { cached: true });
  const [open, setOpen] = useState(false);
  const courses = data ?? [];
  // A course that is not in the list, for instance because the list is still loading, appears by
  // its id, such as "#12".
  const nameOf = (id: number) => courses.find((course) => course.id === id)?.name ?? `#${id}`;
  return (
    <>
      <FilterEntry
        text={value.map(nameOf).join('、') || '全部课程'}
        active={value.length > 0}
        count={value.length}
        onPress={() => setOpen(true)}
        onClear={() => onChange([])}
      />
      <OptionSheet
        multiple
        visible={open}
        title="选择课程"
        clearLabel="全部课程"
        loading={loading}
        options={courses}
        value={value}
        onChange={onChange}
        onClose={() => setOpen(false)}
      />
    </>
  );
}

/**
 * Draws one label with its value. A total line gets a tinted band and heavier text; on other lines
 * the falsy style entries are ignored.
 */
function Line({ label, value, total }: LessonStatLine) {
  return (
    <View role="listitem" style={[styles.line, total && styles.band]}>
      <Text numberOfLines={1} style={[styles.label, total && styles.total]}>
        {label}
      </Text>
      <Text selectable style={[textStyles.label, total && styles.total]}>
        {value}
      </Text>
    </View>
  );
}

/**
 * The label's flex takes up the free width and pushes the value to the right edge. A long label is
 * cut to one line instead of squeezing the value out.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.xs, paddingHorizontal: 14, paddingTop: spacing.sm, paddingBottom: spacing.md },
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingVertical: 11,
    paddingHorizontal: spacing.sm,
  },
  band: { borderRadius: radius.md, backgroundColor: colors.primarySoft },
  label: { ...textStyles.detailMuted, flex: 1 },
  total: { fontWeight: font.weight.heavy, color: colors.ink },
});
