/*
 * Three tabs of a class's detail: lesson records, scheduling tasks and members. The first two take
 * a whole loaded list, cut one page out of it on the client and draw rows with a pager below,
 * while the page number belongs to the caller. The members tab joins two sources, the students
 * stored on the class row and the separately loaded subscriptions, and looks up names for the
 * former itself.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { Block, LoadFace, Placeholder, RetryLine, spacing, textStyles } from '@/components/ui';
import { KV, ListPager, Pill, STATUS_TINT, useStadiumNames } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { timeSpanText } from '@/lib/format/time';
import type { Load } from '@/lib/load/useLoad';
import { ENROLLS_AUTOMATICALLY } from '@/lib/work/classes/labels';
import { isEnabled, pageOf } from '@/lib/work/classes/rules';
import { dayWeekText, orderTasks } from '@/lib/work/classes/tasks';
import type { ClassSubscription, ClassTask, FixedClass } from '@/lib/work/classes/types';
import type { TaskActions } from '@/lib/work/classes/useTaskActions';
import * as classesApi from '@/lib/work/facades/classesApi';
import { ymd } from '@/lib/work/kit/dates';
import { useToday } from '@/lib/load/useNow';
import { memberLabel } from '@/lib/work/members/memberSearch';
import { SCHEDULE_STATUS } from '@/lib/work/plans/labels';
import { planHref } from '@/lib/work/plans/links';
import type { TeachingPlan } from '@/lib/work/plans/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { SideNote, SummaryCard } from './SummaryCard';
import { TaskCard } from './TaskCard';

/** The screen holds the page, so that it is still the same after a look at another tab. */
interface PagedTab<T> {
  query: Load<T[]>;
  page: number;
  onPage: (page: number) => void;
}

export function RecordsTab({ query, page, onPage }: PagedTab<TeachingPlan>) {
  const storeNames = useStadiumNames();
  // Until data arrives an empty list is paged, so rows can be mapped at once. Everything pageOf
  // returns besides rows goes straight to ListPager, whose total counts the full list and not the
  // page.
  const { rows, ...pager } = pageOf(query.data ?? [], page);
  return (
    <LoadFace
      load={query}
      loadingText="加载中…"
      empty={{ icon: 'calendar-outline', title: '还没有开课记录', text: '开课后，每一节教学计划会列在这里' }}
    >
      {(plans) => (
        <>
          {rows.map((plan) => (
            <RecordRow
              key={plan.id}
              item={plan}
              stadiumName={storeNames.get(plan.stadiumId)}
              onPress={() => router.push(planHref('store', plan.id))}
            />
          ))}
          <ListPager {...pager} total={plans.length} onPage={onPage} />
        </>
      )}
    </LoadFace>
  );
}

interface RecordRowProps {
  item: TeachingPlan;
  /**
   * Undefined when the store's id is not in the name map; SummaryCard then leaves that line out.
   */
  stadiumName?: string;
  onPress: () => void;
}

function RecordRow({ item, stadiumName, onPress }: RecordRowProps) {
  const when = `${item.date} ${timeSpanText(item.startMin, item.endMin)}`;
  // A status code that SCHEDULE_STATUS lacks gets a neutral pill reading 未知, since spreading
  // undefined would leave Pill without text or tint.
  return (
    <SummaryCard title={item.name} lines={[stadiumName, when]} onPress={onPress}>
      <Pill {...(SCHEDULE_STATUS[item.status] ?? { text: '未知', tint: STATUS_TINT.neutral })} />
      <SideNote text={`${item.useCount}/${item.totalCount}`} />
      <SideNote text={item.coachName || '未安排教练'} />
    </SummaryCard>
  );
}

export function TasksTab(props: PagedTab<ClassTask> & { row: FixedClass; actions: TaskActions }) {
  const { query, page, onPage, row, actions } = props;
  const today = ymd(useToday());
  // Ordering comes before paging, so the order runs through the whole list; the other way round
  // each page would be sorted by itself.
  const { rows, ...pager } = pageOf(orderTasks(query.data ?? [], today), page);
  // Explains an empty list: an enabled class has no lesson days within its dates, and a disabled
  // one generates no tasks.
  const why = isEnabled(row) ? '开课日期内没有要上课的日子' : '班级已停用，不会生成排课任务';
  return (
    <LoadFace
      load={query}
      loadingText="加载中…"
      empty={{ icon: 'clipboard-outline', title: '暂无排课任务', text: why }}
    >
      {(tasks) => (
        <>
          {rows.map((task) => (
            <TaskCard
              key={task.id}
              task={task}
              title={`${task.scheduleDate} ${dayWeekText(task.scheduleDate)}`}
              actions={actions}
            />
          ))}
          <ListPager {...pager} total={tasks.length} onPage={onPage} />
        </>
      )}
    </LoadFace>
  );
}

interface MembersTabProps {
  row: FixedClass;
  subscriptions: Load<ClassSubscription[]>;
  canEdit: boolean;
}

export function MembersTab({ row, subscriptions, canEdit }: MembersTabProps) {
  const { data, error, reload } = subscriptions;
  const subscribers = data ?? [];
  // Placeholder covers loading, failure and emptiness only while neither source has an entry. With
  // 2 member cards and subscriptions still undefined the sum is 2 + 0, so the students show at
  // once and do not wait for the other list.
  if (row.memberCards.length + subscribers.length === 0) {
    // Users who cannot edit get no advice, as they could not follow it.
    const advice = canEdit ? '点「修改」在班级里添加学员，或在会员详情里给学员订这个班' : undefined;
    return (
      <Placeholder
        load={subscriptions}
        loadingText="加载中…"
        empty={{ icon: 'person-outline', title: '还没有固定学员', text: advice }}
      />
    );
  }
  // A failed subscription load appears here as a retry line between the blocks, so it does not
  // hide the fixed students.
  return (
    <>
      {row.memberCards.length > 0 && <FixedStudents students={row.memberCards} />}
      {!!error && <RetryLine error={error} onRetry={reload} />}
      {subscribers.length > 0 && (
        <Block title="订阅这个班的学员">
          {subscribers.map((subscription) => (
            <Subscriber key={subscription.id} {...subscription} />
          ))}
        </Block>
      )}
    </>
  );
}

function FixedStudents({ students }: { students: FixedClass['memberCards'] }) {
  // Promise.all rejects as soon as one request fails, so each lookup catches its own failure and
  // yields null; one bad member then costs one name and not the whole block. The dependency is a
  // joined string such as 12:34,15:40, which stays equal when the array is rebuilt with the same
  // pairs.
  const { data, loading } = useWorkQuery(
    () => Promise.all(students.map(({ memberId }) => classesApi.member(memberId).catch(() => null))),
    [students.map(({ memberId, cardId }) => `${memberId}:${cardId}`).join()],
  );
  return (
    <Block title="班级里添加的学员">
      <View>
        {students.map(({ memberId, cardId }, index) => {
          // Promise.all keeps the order of its input, so a student's index also finds the loaded
          // member.
          const member = data?.[index];
          // With no label to show, the row reads as loading at first and then falls back to the
          // member's id.
          const name = memberLabel(member) || (loading ? '加载中…' : `会员 ${memberId}`);
          // False when the phone already serves as the name, so the number is not printed twice;
          // the value then falls back to the enrolment note.
          const phone = member?.phone !== name && member?.phone;
          return <KV key={cardId} k={name} v={phone || '开课后按所选会员卡报名'} />;
        })}
      </View>
    </Block>
  );
}

function Subscriber(subscription: ClassSubscription) {
  const { traineeName, memberName, memberNickname, memberPhone, cardName, enrollMode } = subscription;
  // The name is the first filled one of trainee, member, nickname and phone. Any mode other than
  // ENROLLS_AUTOMATICALLY is shown as manual confirmation.
  return (
    <View style={styles.subscriber}>
      <View style={styles.texts}>
        <Text selectable style={textStyles.body}>
          {traineeName || memberName || memberNickname || memberPhone}
        </Text>
        <Text style={textStyles.captionFaint}>{joined([memberPhone, cardName || '未绑定会员卡'])}</Text>
      </View>
      {enrollMode === ENROLLS_AUTOMATICALLY ? (
        <Pill text="自动报名" tint={STATUS_TINT.done} />
      ) : (
        <Pill text="手动确认" tint={STATUS_TINT.pending} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  subscriber: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  texts: { flex: 1, gap: 2 },
});
