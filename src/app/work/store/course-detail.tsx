/*
 * Shows one course with its facts and pictures, and offers editing and deletion where allowed. The
 * course comes from a cached query, and two separate tests govern changes: whether the user's
 * stores permit writing to this course, and whether the account holds the right for that action.
 * Both have to pass before a control appears. After a deletion the user is told and taken back.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Button, Card, Picture, radius, RetryLine, showAlert, spacing, TextAction } from '@/components/ui';
import { MissingCourse } from '@/components/work/classes/MissingCourse';
import { TitleLine } from '@/components/work/classes/TitleLine';
import { FilterRow, Hint, KV, Pill, useStadiumNames, WorkflowScope, WorkScreen } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { yesOrNo } from '@/lib/format/text';
import { useAction } from '@/lib/load/useAction';
import { goBack } from '@/lib/navigation/goBack';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import {
  confirmTimeLabel,
  COURSE_STATE_TINT,
  courseStateText,
  courseStoresText,
  courseTypeText,
} from '@/lib/work/classes/labels';
import { courseEditHref } from '@/lib/work/classes/links';
import { useCourseWritable, useInStorePortal } from '@/lib/work/classes/lookups';
import { catalogCan } from '@/lib/work/classes/rules';
import type { CatalogCourse } from '@/lib/work/classes/types';
import * as coursesApi from '@/lib/work/facades/coursesApi';
import { centsWithUnit } from '@/lib/work/kit/money';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

const TITLE = '课程详情';

/**
 * An unusable id becomes 0, so the detail component always receives a number and handles the
 * missing course itself. The key gives every course its own state.
 */
export default function CourseDetailScreen() {
  const id = routeId(useScreenParams().id) ?? 0;
  return (
    <WorkflowScope key={id}>
      <CourseDetail id={id} />
    </WorkflowScope>
  );
}

function CourseDetail({ id }: { id: number }) {
  const query = useWorkQuery(coursesApi.course, [id], { cached: true });
  const course = query.data;
  // Hooks have to run on each render, also before the course has loaded, hence the empty list. The
  // result for that list is not used, because the component returns early without a course.
  const writable = useCourseWritable(course?.stadiumIds ?? []);
  // Editing and deleting are separate rights, so an account can have one without the other.
  const mayEdit = useWorkStore((s) => catalogCan(s.access, 'courses.edit'));
  const mayDelete = useWorkStore((s) => catalogCan(s.access, 'courses.delete'));
  const { busy, run } = useAction();

  // Asks first, as deletion cannot be taken back from this page. The button is disabled and its
  // label changes while the action runs.
  const remove = () =>
    run({
      confirm: { title: '提示', message: '确定删除？', confirmText: '删除', destructive: true },
      request: () => coursesApi.removeCourse(id),
      // Returns the alert's promise to `run`, so the action can wait for the user to close the
      // message.
      onMade: () => showAlert('操作成功', '', [{ text: '好' }]),
      onDone: goBack,
      onError: '删除失败',
    });

  // Has to stay below the hooks, since returning before one of them would change their order
  // between renders. It covers loading, failure and a missing course alike.
  if (!course) return <MissingCourse title={TITLE} query={query} />;

  // A failed refresh leaves the course on display with a retry line above it. The hint about store
  // limits goes to users who hold a right but may not write to this course; those with neither
  // right see no hint, as they have no controls to miss. Picture keys include the position,
  // because the same address may occur twice.
  return (
    <WorkScreen title={TITLE} onRefresh={query.refresh} refreshing={query.refreshing}>
      {!!query.error && <RetryLine error={query.error} onRetry={query.reload} />}
      <Card padded style={styles.card}>
        <TitleLine name={course.name}>
          <Pill text={courseStateText(course.status)} tint={COURSE_STATE_TINT[course.status]} />
          {writable && mayEdit && (
            <TextAction
              label="修改"
              accessibilityLabel="修改课程"
              onPress={() => router.push(courseEditHref(id))}
            />
          )}
        </TitleLine>
        <Facts course={course} />
        {course.images.length > 0 && (
          <FilterRow>
            {course.images.map((uri, index) => (
              <Picture
                key={`${index}:${uri}`}
                uri={uri}
                alt={`课程图片 ${index + 1}`}
                style={styles.picture}
              />
            ))}
          </FilterRow>
        )}
        {!writable && (mayEdit || mayDelete) && (
          <Hint>这门课不只在你负责的门店使用，修改和删除请由不限门店的管理员在企业后台处理。</Hint>
        )}
        {writable && mayDelete && (
          <Button title={busy ? '删除中…' : '删除课程'} variant="danger" disabled={busy} onPress={remove} />
        )}
      </Card>
    </WorkScreen>
  );
}

/**
 * A duration of 0 or none gives an empty value and not "0分钟". The list of stores is left out in
 * the store portal; elsewhere each id is turned into a name, which may be undefined for a store
 * that is not in the lookup.
 */
function Facts({ course }: { course: CatalogCourse }) {
  const inStore = useInStorePortal();
  const storeNames = useStadiumNames();
  return (
    <View>
      <KV k="开课人数" v={formatNumber(course.courseCount)} />
      <KV k="课程时长" v={course.courseMinute ? `${course.courseMinute}分钟` : ''} />
      <KV k="开课类型" v={courseTypeText(course.isPrivate)} />
      <KV k="最小开课人数" v={formatNumber(course.minUseCount)} />
      <KV k="课程单价" v={centsWithUnit(course.price)} />
      <KV k="体验单价" v={centsWithUnit(course.experiencePrice)} />
      <KV k="课时消耗" v={course.consumeCount} />
      <KV k="教练获得" v={course.coachCount} />
      <KV k="课程介绍" v={course.content} />
      <KV k="状态" v={courseStateText(course.status)} />
      <KV k="确认时间" v={confirmTimeLabel(course.confirmTime)} />
      <KV k="开启候补" v={yesOrNo(course.isAlternate)} />
      <KV k="是否隐藏" v={yesOrNo(course.isHide)} />
      {!inStore && (
        <KV k="可用门店" v={courseStoresText(course.stadiumIds.map((id) => storeNames.get(id)))} />
      )}
    </View>
  );
}

/**
 * Pictures get a fixed size, so the row keeps its layout while they load.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.md },
  picture: { width: 96, height: 72, borderRadius: radius.sm },
});
