/*
 * Shows at most one sheet for an enrollment of the plan, picked by the name in actions.sheet,
 * which also carries the enrollment. Each sheet holds no more than its own draft, such as a
 * deadline or a reason, and hands the result to a method of actions, which also supplies the busy
 * flag and the close call. A sheet is mounted only while it is named there, so an abandoned draft
 * does not come back. Taking payment differs: its result is reported through onPaid.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, Chip, Sheet, spacing, TextField, textStyles } from '@/components/ui';
import { EnrollPaySheet } from '@/components/work/checkout/EnrollPaySheet';
import { FieldLabel, FilterRow, Hint, useToday } from '@/components/work/kit';
import { serverNow } from '@/lib/http/serverClock';
import { cardHref } from '@/lib/work/members/links';
import { collectionTarget, transferDeadlines, whoOf } from '@/lib/work/plans/enrollmentRules';
import type { PlanEnrollment, TeachingPlan } from '@/lib/work/plans/types';
import type { EnrollmentActions } from '@/lib/work/plans/useEnrollmentActions';
import { useWorkStore } from '@/lib/workSession/workStore';

import { EnrollmentDetail } from './EnrollmentDetail';
import { ScheduleRemarkSheet } from './ScheduleRemarkSheet';

interface SheetsProps {
  plan: TeachingPlan;
  storeName?: string;
  actions: EnrollmentActions;
  /**
   * Used by the payment sheet alone; the others go through actions.
   */
  onPaid: () => unknown;
}

type OneProps = SheetsProps & { enrollment: PlanEnrollment };

/**
 * In minutes, like the offered choices. It is only the starting wish, as transferDeadlines settles
 * which deadline applies.
 */
const USUAL_DEADLINE = 60;

/** The sheet that is open for one of the plan's enrollments. Each opening starts afresh. */
export function EnrollmentSheets(props: SheetsProps) {
  const { plan, actions, onPaid } = props;
  // Only the payment sheet needs the date, but a hook has to run on every render, so it stays
  // above the early return.
  const today = useToday();
  if (!actions.sheet) return null;
  const { name, enrollment } = actions.sheet;
  switch (name) {
    case 'detail':
      return <DeductionSheet {...props} enrollment={enrollment} />;
    case 'transfer':
      return <TransferSheet {...props} enrollment={enrollment} />;
    case 'cancelRequest':
      return <CancelRequestSheet {...props} enrollment={enrollment} />;
    case 'collect':
      return (
        <EnrollPaySheet
          canCollect
          target={collectionTarget(enrollment, plan, today)}
          onClose={actions.close}
          onPaid={onPaid}
        />
      );
    // The tip names the member, or failing that the phone number, or failing both a general
    // phrase, so it reads well with either field empty.
    case 'cancelWaiter':
      return (
        <ScheduleRemarkSheet
          visible
          title="取消候补"
          tip={`取消 ${enrollment.memberName || enrollment.memberPhone || '该会员'} 的候补。候补期间没有扣费，取消后不再排队。`}
          confirmText="确定取消候补"
          busy={actions.busy}
          onClose={actions.close}
          onConfirm={(remark) => actions.cancelWaiter(enrollment, remark)}
        />
      );
  }
}

function DeductionSheet({ plan, storeName, actions, enrollment }: OneProps) {
  const portal = useWorkStore((s) => s.portal);
  // False for a coach or for an enrollment without a card, and the detail then gets no handler and
  // shows no card button. The null check has to precede cardHref, which is given the id.
  const card =
    portal !== 'coach' && enrollment.cardId !== null && cardHref(portal, enrollment.cardId, undefined);

  // Closes the sheet before moving on, so that it is not still open over the plan when the user
  // comes back.
  function openCard(href: string) {
    actions.close();
    router.push(href);
  }

  return (
    <Sheet visible placement="center" title="扣课详情" maxHeightRatio={0.9} onClose={actions.close}>
      <EnrollmentDetail
        enrollment={enrollment}
        schedule={plan}
        stadiumName={storeName}
        onOpenCard={card ? () => openCard(card) : undefined}
      />
    </Sheet>
  );
}

function TransferSheet({ plan, actions, enrollment }: OneProps) {
  // The function is passed uncalled, so React runs it once, at mount. A fixed opening time keeps
  // the deadlines on offer from shifting between renders while the user decides.
  const [openedAt] = useState(serverNow);
  const [chosen, choose] = useState(USUAL_DEADLINE);
  // The tapped value is chosen; inForce is the one that applies to this plan. The marked chip, the
  // hint and the submission all use inForce, so what is marked is what gets sent. A value of 60
  // shows the hint about automatic withdrawal, while 0 means the offer stands until the lesson
  // starts.
  const { offered, inForce } = transferDeadlines(plan, openedAt, chosen);

  // The warning about refunds appears only without a card, where the original payment has to be
  // returned as money and not to a card.
  return (
    <Sheet
      visible
      placement="center"
      title="名额转让"
      onClose={actions.close}
      footer={
        <Button
          fullWidth
          title="挂出转让"
          loading={actions.busy}
          onPress={() => actions.submitTransfer(enrollment, inForce)}
        />
      }
    >
      <View style={styles.body}>
        <Text style={styles.tip}>
          {`把 ${whoOf(enrollment, '该学员')} 的名额挂出给候补会员接手。对方付款（候补时选了会员卡的自动扣卡）后，原报名自动退回并取消；成交前名额仍归原学员，可随时撤回。`}
        </Text>
        <FieldLabel text="挂单截止时间" />
        <FilterRow>
          {offered.map(({ minutes, label }) => (
            <Chip
              key={minutes}
              size="sm"
              label={label}
              selected={minutes === inForce}
              onPress={() => choose(minutes)}
            />
          ))}
        </FilterRow>
        <Hint lines={0}>
          {inForce > 0
            ? '到截止时间仍没人接手，转让自动撤回，原学员照常上课，避免临开课才被接手、来不及上课。'
            : '一直挂到开课；临近开课才被接手的话，接手的学员可能来不及上课。'}
        </Hint>
        {!enrollment.cardId && (
          <Hint tone="warn" lines={0}>
            该报名不是用会员卡支付：成交后原学员立即移出名单；线上支付原路退回，现金等线下收款会生成一笔待财务处理的退款，需线下把钱退给原学员。
          </Hint>
        )}
      </View>
    </Sheet>
  );
}

/**
 * Files a request and cancels nothing itself: the enrollment stands until a manager approves.
 */
function CancelRequestSheet({ actions, enrollment }: OneProps) {
  // Held here until it is submitted; closing the sheet discards it.
  const [reason, setReason] = useState('');
  return (
    <Sheet
      visible
      placement="center"
      title="申请取消报名"
      onClose={actions.close}
      footer={
        <Button
          fullWidth
          title="提交给店长审批"
          loading={actions.busy}
          onPress={() => actions.submitCancelRequest(enrollment, reason)}
        />
      }
    >
      <View style={styles.body}>
        <Text style={styles.tip}>
          已超过后台允许的取消时限，需店长 / 超级管理员审批。通过后系统自动取消报名并退回卡内权益。
        </Text>
        <TextField
          multiline
          accessibilityLabel="取消原因"
          placeholder="取消原因（必填），如：家长临时有事"
          value={reason}
          onChangeText={setReason}
        />
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  body: { gap: spacing.md },
  tip: { ...textStyles.detailMuted, lineHeight: 20 },
});
