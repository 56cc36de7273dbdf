/*
 * Books a trial lesson for a customer, from the route parameters to the payment code.
 * TrialBookScreen reads the parameters, and Booking joins them to two hooks: useBookForm holds the
 * student, plan and draft, and useBooking submits them and calls back leave or goOn to navigate.
 * The fields and the settlement choice edit that one form. A sheet with the payment code shows for
 * as long as useBooking gives a payingId.
 */
import { router, type Href } from 'expo-router';
import { useNavigationState } from 'expo-router/build/react-navigation/core/useNavigationState';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { Button, ErrorLine, RetryLine, spacing, TextAction } from '@/components/ui';
import { humanDate, KV, Section, SectionCard, useToday, WorkScreen } from '@/components/work/kit';
import { MemberPicker } from '@/components/work/members/MemberPicker';
import { timeSpanText } from '@/lib/format/time';
import { useScreenParams } from '@/lib/navigation/pane';
import { text } from '@/lib/read/fields';
import { routeId } from '@/lib/read/ids';
import { centsWithUnit } from '@/lib/work/kit/money';
import { isWholePhone } from '@/lib/work/members/memberSearch';
import { planPill } from '@/lib/work/plans/rules';
import type { TeachingPlan } from '@/lib/work/plans/types';
import { isPlanPicker, trialBookDoneTarget, type StackRoute } from '@/lib/work/trials/links';
import { useBookForm } from '@/lib/work/trials/useBookForm';
import { useBooking } from '@/lib/work/trials/useBooking';
import { useWorkStore } from '@/lib/workSession/workStore';

import { BookingFields } from './BookingFields';
import { PhoneRow } from './PhoneRow';
import { SettlementChoice } from './SettlementChoice';
import { TrialPaySheet } from './TrialPaySheet';

const TITLE = '预约体验';

/**
 * A phone in the route's own parameters wins over the one of the screen below, and a number that
 * is not whole counts as none. An id that cannot be read becomes 0, which Booking treats as not
 * given.
 */
export function TrialBookScreen() {
  const params = useScreenParams();
  // Keeps the route that lay below this one on the first render. The selector runs again on later
  // renders, but useState ignores its new results, so the way back does not shift when the stack
  // changes.
  const [previous] = useState(useNavigationState(({ routes }) => routes.at(-2) as StackRoute | undefined));
  const asked = params.phone ?? text(previous?.params?.phone);

  return (
    <Booking
      scheduleId={routeId(params.scheduleId) ?? 0}
      phone={isWholePhone(asked) ? asked : ''}
      customerId={routeId(params.customerId) ?? 0}
      previous={previous}
    />
  );
}

function Booking({
  scheduleId,
  phone,
  customerId,
  previous,
}: {
  scheduleId: number;
  phone: string;
  customerId: number;
  previous?: StackRoute;
}) {
  const portal = useWorkStore((state) => state.portal);
  const form = useBookForm(scheduleId, phone, customerId);
  const { plan, planQuery, student, choose, pick } = form;
  const [picking, setPicking] = useState(false);
  // Set by the attachments. A picture's url joins the draft only after its upload, so the confirm
  // button stays disabled until then; submitting earlier would leave the picture out.
  const [uploading, setUploading] = useState(false);

  /**
   * Also removes the list that the lesson was picked from, so that back leads to the screen that asked for the booking.
   */
  function goOn(href: Href) {
    // With the stack asker, picker, booking, back removes the booking and replace then puts href
    // in the place of the picker, leaving asker, href. When no picker lies below, replace alone
    // swaps the booking for href.
    if (isPlanPicker(previous)) router.back();
    router.replace(href);
  }

  // The target is either the word back or an object whose replace holds the route to go to, which
  // takes the same path as goOn.
  function leave() {
    const target = trialBookDoneTarget(previous, portal, scheduleId);
    if (target === 'back') router.back();
    else goOn(target.replace);
  }

  // Both ways out are handed over, so useBooking decides when to navigate and this component
  // decides how.
  const booking = useBooking(form, { leave, goOn });
  // What is on its way belongs to this student, and nobody else may take their place before it has arrived.
  const locked = booking.busy || uploading;

  // Clearing isFound hides the customer card and, for anyone but a coach, brings up the member row
  // in the fields. If the picker is closed without a choice, that row is still there to open it
  // again.
  function pickAnother() {
    choose({ isFound: false });
    setPicking(true);
  }

  return (
    <WorkScreen
      title={TITLE}
      footer={
        <Button
          title="确定"
          fullWidth
          loading={booking.busy}
          disabled={!plan || uploading}
          onPress={booking.submit}
        />
      }
    >
      {!scheduleId && <ErrorLine text="请先选择教学计划" />}
      {!!planQuery.error && <RetryLine error={planQuery.error} onRetry={planQuery.reload} />}
      {student.isFound && student.member && (
        <SectionCard title="客户信息">
          <KV k="客户姓名" v={form.name} />
          <PhoneRow label="电话" phone={student.member.phone} />
          {!!student.member.advisorName && <KV k="归属销售" v={student.member.advisorName} />}
          <TextAction
            label="不是这位？换一位会员"
            accessibilityLabel="换一位会员"
            disabled={locked}
            onPress={pickAnother}
            style={styles.link}
          />
        </SectionCard>
      )}
      <Section title="预约信息">
        <BookingFields
          form={form}
          phone={phone}
          disabled={locked}
          onPickMember={() => setPicking(true)}
          onUploading={setUploading}
        />
      </Section>
      <SettlementChoice form={form} submitting={booking.busy} />
      {plan && <PlanFacts plan={plan} status={planPill(portal, plan.status)?.text} />}
      <MemberPicker
        visible={picking}
        initialKeyword={phone}
        stadiumId={plan?.stadiumId}
        onClose={() => setPicking(false)}
        onPick={(member) => {
          // Goes through the form, so the fields, the customer card and the submission all see the
          // same new member.
          pick(member);
          setPicking(false);
        }}
      />
      {booking.payingId !== undefined && (
        <TrialPaySheet trialId={booking.payingId} onPaid={booking.markPaid} onClose={booking.closeCode} />
      )}
    </WorkScreen>
  );
}

/**
 * Read-only facts of the lesson, shown once the plan has loaded. Only the last space-separated
 * part of the humanDate text goes into the brackets, because the date itself already stands before
 * them.
 */
function PlanFacts({ plan, status }: { plan: TeachingPlan; status?: string }) {
  const today = useToday();
  return (
    <SectionCard title="课程信息">
      <KV k="教学计划" v={plan.name} />
      <KV k="开课场地" v={plan.spaceName} />
      <KV k="开课日期" v={`${plan.date}（${humanDate(plan.date, today).split(' ').at(-1)}）`} />
      <KV k="开课时间" v={timeSpanText(plan.startMin, plan.endMin)} />
      <KV k="价格" v={centsWithUnit(plan.price)} />
      <KV k="体验价格" v={centsWithUnit(plan.experiencePrice)} />
      <KV k="状态" v={status} />
      <KV k="教练" v={plan.coachName} />
      <KV k="剩余名额" v={`${plan.surplusCount} / ${plan.totalCount}`} />
    </SectionCard>
  );
}

const styles = StyleSheet.create({
  link: { alignSelf: 'flex-end', marginTop: spacing.xs },
});
