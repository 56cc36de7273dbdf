/*
 * Shows one plan with its enrolments and waitlist, and lets staff act on them as far as their
 * rights allow. The route id picks the plan; `usePlanDetail` loads it, and the same detail object
 * feeds the hooks for roll call, enrolment actions and status changes, so they work on one set of
 * data. Plan, rights and busy flags then flow down into the cards, the footer and the sheets.
 * Changes made here end in a reload through that object instead of patching the lists locally.
 */
import { router } from 'expo-router';
import { useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import {
  alertError,
  Button,
  List,
  type ListHandle,
  LoadError,
  Loading,
  PressShield,
  RetryLine,
  showAlert,
  spacing,
  textStyles,
} from '@/components/ui';
import {
  MissingRecord,
  Section,
  SectionTitle,
  useNow,
  useStadiumNames,
  WorkScreen,
} from '@/components/work/kit';
import { useOpened } from '@/lib/dialog/useOpened';
import { formatNumber } from '@/lib/format/number';
import { serverNow } from '@/lib/http/serverClock';
import { errorText } from '@/lib/load/errorText';
import { useAction } from '@/lib/load/useAction';
import { useLatest } from '@/lib/load/useLatest';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import * as coachApi from '@/lib/work/facades/coachApi';
import { plansChanged } from '@/lib/work/plans/api';
import {
  awaitsFeedback,
  completedText,
  earlyQuestion,
  isUncalled,
  type PlanStep,
} from '@/lib/work/plans/detailRules';
import { whoOf } from '@/lib/work/plans/enrollmentRules';
import { feedbackHref, feedbackListHref, trialBookHref } from '@/lib/work/plans/links';
import { hasFeedbackAlready } from '@/lib/work/plans/refusals';
import { planRights } from '@/lib/work/plans/rights';
import { planWhen } from '@/lib/work/plans/rules';
import type { PlanEnrollment } from '@/lib/work/plans/types';
import { useEnrollmentActions } from '@/lib/work/plans/useEnrollmentActions';
import { usePlanDetail, type PlanDetail } from '@/lib/work/plans/usePlanDetail';
import { useRollCall } from '@/lib/work/plans/useRollCall';
import { useWorkStore } from '@/lib/workSession/workStore';

import { EnrollmentCard, WaiterCard } from './EnrollmentCard';
import { EnrollmentSheets } from './EnrollmentSheets';
import { EnrollSheet } from './EnrollSheet';
import { PlanCard } from './PlanCard';
import { PlanMenu } from './PlanMenu';
import { BatchBar } from './BatchBar';
import { EnrollmentsHead } from './EnrollmentsHead';
import { TraineeSheet } from './TraineeSheet';

const TITLE = '课程详情';
/**
 * Used between the cards, between the header blocks and above the waitlist, so that all of them
 * look like one evenly spaced column.
 */
const GAP = 10;

/**
 * The key remounts the screen when the id changes. Without it, an open sheet or a running
 * selection could carry over from one plan to the next.
 */
export function ScheduleDetailScreen() {
  const id = routeId(useScreenParams().id);
  if (id) return <PlanScreen key={id} id={id} />;
  return <MissingRecord title={TITLE} empty={{ icon: 'calendar-outline', title: '课程不存在' }} />;
}

function PlanScreen({ id }: { id: number }) {
  const portal = useWorkStore((s) => s.portal);
  const access = useWorkStore((s) => s.access);
  const detail = usePlanDetail(id);
  const { enrollments, active, waiting, reloadAll } = detail;
  const plan = detail.plan.data;
  // Hooks have to run on every render, including those before the plan has arrived, so the lookup
  // falls back to id 0 instead of being skipped.
  const storeName = useStadiumNames().get(plan?.stadiumId ?? 0);
  const now = useNow();
  // The clock is an input, so the rights, and with them the buttons, can change while the screen
  // stays open.
  const rights = planRights(plan, access, portal, now);

  const rollCall = useRollCall(detail);
  const actions = useEnrollmentActions(detail);
  const feedback = useFeedback(id);
  const list = useRef<ListHandle>(null);
  // Holds the vertical position of the enrolment heading. It is a ref because layout reports it
  // and only a later scroll reads it, so a new value needs no render.
  const headTop = useRef(0);
  // The index passed on is a position in `active`, the same array that the list draws, so it can
  // be used for scrolling as it stands. Sorting or filtering the list's data separately would lead
  // to the wrong student.
  const status = useStatusChange(detail, (index) => list.current?.scrollToIndex({ index, animated: true }));
  const [enrolling, setEnrolling] = useOpened(false);

  function enrolled() {
    setEnrolling(false);
    void reloadAll();
  }

  // While a roll call is being sent, only the enrolment named by `sendingId` shows as sending and
  // the others wait. If 7 is being sent, 7 gets `sending` and 8 gets `waiting`; once nothing is
  // busy, both are `ready`.
  function rollCallOf(enrollment: PlanEnrollment) {
    if (!rollCall.busy) return 'ready';
    return rollCall.sendingId === enrollment.id ? 'sending' : 'waiting';
  }

  // An error takes over the whole screen only when there is no plan to show. If a reload fails
  // while an earlier plan is still held, the content stays and a retry line appears at the top of
  // the list.
  const failure = detail.plan.error;
  if (!plan && failure) {
    return (
      <WorkScreen title={TITLE} onRefresh={reloadAll}>
        <LoadError error={failure} onRetry={reloadAll} />
      </WorkScreen>
    );
  }
  // Waits until everything has loaded. Parts that arrive later would move another student's buttons under the finger.
  if (!plan || detail.log.loading || enrollments.loading) {
    // The plan may arrive before its log and enrolments, in which case its name already replaces
    // the general title.
    return (
      <WorkScreen title={plan?.name || TITLE}>
        <Loading />
      </WorkScreen>
    );
  }

  // Rights that are missing leave `false`, which is removed at the end. For completing, the
  // `disabled` from a roll call is spread last so that it wins over the one from `status.button`;
  // when no roll call is busy, spreading `false` adds nothing.
  const buttons = [
    rights.bookTrial && {
      title: '预约体验',
      variant: 'primary' as const,
      onPress: () => router.push(trialBookHref(portal, id)),
    },
    rights.enroll && { title: '添加报名', onPress: () => setEnrolling(true) },
    rights.start && { title: '开始上课', ...status.button('start') },
    // The question before completing names those who were not called, so it waits for a roll call under way.
    rights.complete && {
      title: '完成课程',
      ...status.button('complete'),
      ...(rollCall.busy && { disabled: true }),
    },
  ].filter((button) => button !== false);

  // The footer gives way to the batch bar while a selection exists, so status buttons and batch
  // actions are never offered together. Each button is spread after the default outline variant,
  // which lets the trial button override it. The shield is keyed by status, so a status change
  // mounts it and its buttons anew. Cards get `undefined` for roll call and ticks without that
  // right, and a card is marked as having a namesake when another active enrolment yields the same
  // `whoOf`.
  return (
    <WorkScreen
      raw
      title={plan.name || TITLE}
      subtitle={planWhen(plan, new Date(now))}
      right={
        <PlanMenu
          plan={plan}
          enrollments={enrollments.data && [...active, ...waiting]}
          rights={rights}
          storeName={storeName}
          reloadAll={reloadAll}
        />
      }
      footer={
        rollCall.selection ? (
          <BatchBar rollCall={rollCall} />
        ) : (
          buttons.length > 0 && (
            <View style={styles.footer}>
              <PressShield key={plan.status}>
                {buttons.map((button) => (
                  <Button key={button.title} variant="outline" {...button} style={styles.button} />
                ))}
              </PressShield>
            </View>
          )
        )
      }
    >
      <List
        listRef={list}
        data={active}
        keyExtractor={(enrollment) => String(enrollment.id)}
        gap={GAP}
        contentContainerStyle={styles.content}
        refreshing={detail.plan.refreshing || enrollments.refreshing}
        onRefresh={detail.refresh}
        ListHeaderComponent={
          <View style={styles.blocks}>
            {!!failure && <RetryLine error={failure} onRetry={detail.refresh} />}
            <PlanCard plan={plan} storeName={storeName} log={detail.log.data} mayEdit={rights.edit} />
            <View onLayout={({ nativeEvent }) => void (headTop.current = nativeEvent.layout.y)}>
              {enrollments.data ? (
                <EnrollmentsHead
                  active={active}
                  rollCall={rights.rollCall ? rollCall : undefined}
                  onBatch={() => list.current?.scrollToOffset({ offset: headTop.current, animated: true })}
                />
              ) : (
                <SectionTitle title="报名列表" />
              )}
            </View>
            {!!enrollments.error && <RetryLine error={enrollments.error} onRetry={detail.refresh} />}
            {enrollments.data && active.length === 0 && <Text style={styles.note}>还没有人报名</Text>}
          </View>
        }
        renderItem={({ item }) => (
          <EnrollmentCard
            enrollment={item}
            planUnits={plan.consumeCount}
            takesWaitlist={plan.isAlternate}
            mayChange={rights.changeEnrollments}
            mayCollect={rights.collect}
            rollCall={rights.rollCall ? rollCallOf(item) : undefined}
            ticked={rights.rollCall ? rollCall.selection?.includes(item.id) : undefined}
            hasNamesake={active.some((other) => other.id !== item.id && whoOf(other) === whoOf(item))}
            busy={actions.busyId === item.id}
            locked={actions.busy}
            writing={feedback.writingId === item.id}
            onTick={rollCall.toggle}
            onSign={rollCall.signOne}
            onDeed={actions.begin}
            onFeedback={portal === 'coach' ? feedback.write : undefined}
          />
        )}
        ListFooterComponent={
          waiting.length > 0 ? (
            <View style={styles.waitlist}>
              <Section title={`候补 · ${formatNumber(waiting.length)} 人`}>
                {waiting.map((waiter, index) => (
                  <WaiterCard
                    key={waiter.id}
                    waiter={waiter}
                    place={index + 1}
                    onCancel={rights.cancelWaiter ? () => actions.begin('cancelWaiter', waiter) : undefined}
                  />
                ))}
              </Section>
            </View>
          ) : undefined
        }
      />
      <TraineeSheet rollCall={rollCall} />
      <EnrollmentSheets plan={plan} storeName={storeName} actions={actions} onPaid={reloadAll} />
      <EnrollSheet
        schedule={plan}
        visible={enrolling}
        onClose={() => setEnrolling(false)}
        onDone={enrolled}
      />
    </WorkScreen>
  );
}

/**
 * Provides the start and complete buttons, both run through one action so that they block each
 * other. `showStudent` is passed in because the list belongs to the screen.
 */
function useStatusChange({ id, plan, active, reloadAll }: PlanDetail, showStudent: (index: number) => void) {
  const action = useAction();

  // Builds the alert from what is left to do. `findIndex` gives -1 when everyone has been called,
  // and 0 is a valid first student, hence the test `>= 0`. If the third student is the first one
  // uncalled, the button scrolls to index 2.
  function offerNext() {
    const uncalled = active.findIndex(isUncalled);
    const awaits = awaitsFeedback(active);
    void showAlert('课程已完成', completedText(active), [
      { text: awaits ? '稍后' : '好的', style: 'cancel' },
      ...(uncalled >= 0 ? [{ text: '去补点', onPress: () => showStudent(uncalled) }] : []),
      ...(awaits ? [{ text: '写教学反馈', onPress: () => router.push(feedbackListHref(id)) }] : []),
    ]);
  }

  // The question for confirmation is worked out from the server's time at the moment of the press,
  // not from the time of the last render.
  const changeStatus = (step: PlanStep) =>
    action.run({
      name: step,
      confirm: plan.data ? earlyQuestion(plan.data, step, serverNow()) : undefined,
      request: () => coachApi.setScheduleStatus(id, step),
      announces: plansChanged,
      // Starting a lesson needs no follow-up, so the alert comes only after completing.
      onDone: () => step === 'complete' && offerNext(),
      onError: '操作失败',
      reload: reloadAll,
    });

  // Only the button whose step is running shows as loading, but both are disabled while either
  // runs. The step serves as the action's name, which is what makes this comparison work.
  return {
    button: (step: PlanStep) => ({
      loading: action.running === step,
      disabled: action.busy,
      onPress: () => changeStatus(step),
    }),
  };
}

/**
 * Creates a feedback record for one enrolment and opens it. The action is named after the
 * enrolment's id, so `writingId` tells the list which card is being written.
 */
function useFeedback(planId: number) {
  const action = useAction();
  const writeFeedback = useLatest((enrollment: PlanEnrollment) =>
    action.run({
      name: enrollment.id,
      request: () => coachApi.createGrowth({ scheduleOrderId: enrollment.id }),
      // This `id` belongs to the record just created, not to the enrolment or the plan.
      onDone: ({ id }) => router.push(feedbackHref(id)),
      // A refusal because feedback already exists is not treated as a failure: the plan's feedback
      // list is opened, where it can be looked up. Other errors are shown in an alert.
      onError: (error) =>
        hasFeedbackAlready(errorText(error, ''))
          ? router.push(feedbackListHref(planId))
          : alertError('无法创建教学反馈', error),
    }),
  );
  return { writingId: action.running, write: writeFeedback };
}

/**
 * The footer buttons share the width equally, and dropping their side padding leaves more room for
 * the labels when several stand side by side.
 */
const styles = StyleSheet.create({
  content: { padding: spacing.md },
  blocks: { gap: GAP },
  waitlist: { marginTop: GAP },
  note: { ...textStyles.detailFaint, paddingVertical: spacing.xl, textAlign: 'center' },
  footer: { flexDirection: 'row', gap: spacing.sm },
  button: { flex: 1, paddingHorizontal: 0 },
});
