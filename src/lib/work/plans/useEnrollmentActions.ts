/*
 * Runs the desk's work on a single enrollment: cancelling, refunding, transferring the seat,
 * withdrawing a transfer and asking a manager for approval. A deed enters through begin, which
 * either asks for confirmation at once or opens a sheet whose submit function finishes the job.
 * All requests share one action, so its busy state covers them all. A refused cancellation is not
 * the end: its message decides which other ways are offered, and these lead back into the sheets
 * or to a refund.
 */
import { alertError, showAlert } from '@/lib/dialog/alerts';
import { useOpened } from '@/lib/dialog/useOpened';
import { errorText } from '@/lib/load/errorText';
import { useAction } from '@/lib/load/useAction';
import { useLatest } from '@/lib/load/useLatest';
import { refundAllowed } from '@/lib/work/core/permissions';
import { refundSeat } from '@/lib/work/courts/seatRefund';
import * as coachApi from '@/lib/work/facades/coachApi';
import { useWorkStore } from '@/lib/workSession/workStore';

import { plansChanged } from './api';
import { transferOutcome, whoOf, type EnrollmentDeed } from './enrollmentRules';
import { isPastCancelLimit, needsRefundFirst } from './refusals';
import type { PlanEnrollment } from './types';
import type { PlanDetail } from './usePlanDetail';

export type EnrollmentActions = ReturnType<typeof useEnrollmentActions>;

/**
 * Except for "cancelRequest", which is opened from a refused cancellation, these are reached
 * through begin.
 */
type SheetName = 'detail' | 'transfer' | 'collect' | 'cancelRequest' | 'cancelWaiter';

/** What the desk does with one enrollment, and the sheet that is open for it. */
export function useEnrollmentActions({ reloadAll }: PlanDetail) {
  const action = useAction();
  const mayRefund = useWorkStore((s) => refundAllowed(s.access));
  const [sheet, setSheet] = useOpened<{ name: SheetName; enrollment: PlanEnrollment } | null>(null);
  const close = () => setSheet(null);
  // Common to the deeds that alter the enrollment itself. The id serves as the action's name and
  // comes out as busyId, so a list can tell which record is being worked on.
  const change = (enrollment: PlanEnrollment) => ({
    name: enrollment.id,
    announces: plansChanged,
    reload: reloadAll,
  });

  const refund = (enrollment: PlanEnrollment, paymentId: number) =>
    action.run({
      ...change(enrollment),
      request: () => refundSeat(paymentId, '门店取消报名'),
      // refundSeat resolves to the text that is shown to the user.
      onMade: (told) => void showAlert('申请退款', told),
      onError: '申请退款失败',
    });

  function offerOtherWays(enrollment: PlanEnrollment, error: unknown) {
    const message = errorText(error, '取消失败');
    // Offered in both refusals below, since handing the seat on is open to the desk either way.
    const transfer = { text: '名额转让', onPress: () => setSheet({ name: 'transfer', enrollment }) };
    if (isPastCancelLimit(message)) {
      void showAlert('已超过可取消时限', `${message}。可以提交店长审批，或把名额转让给候补。`, [
        { text: '取消', style: 'cancel' },
        transfer,
        { text: '申请取消', onPress: () => setSheet({ name: 'cancelRequest', enrollment }) },
      ]);
    } else if (needsRefundFirst(message)) {
      // Held in a constant so that the test in `refunds` also narrows it to a number inside the
      // button's callback.
      const { paymentId } = enrollment;
      // The refund button needs both the permission and a payment to refund. Without either, the
      // message sends the user to a manager or the front desk.
      const refunds = mayRefund && paymentId !== null;
      void showAlert(
        '需先退款',
        `该报名为现金 / 线上支付，${refunds ? '要先申请退款' : '请店长或前台先在这里申请退款'}，退款完成后自动取消报名；或把名额转让给候补。`,
        [
          { text: '知道了', style: 'cancel' },
          transfer,
          ...(refunds ? [{ text: '申请退款', onPress: () => void refund(enrollment, paymentId) }] : []),
        ],
      );
    } else {
      alertError('取消失败', error);
    }
  }

  const cancel = (enrollment: PlanEnrollment) =>
    action.run({
      ...change(enrollment),
      confirm: {
        title: '取消报名',
        message: `确定取消 ${whoOf(enrollment, '该学员')} 的报名？用卡支付的会自动退回卡内。`,
        cancelText: '再想想',
        confirmText: '取消报名',
        destructive: true,
      },
      request: () => coachApi.cancelEnrollment(enrollment.id),
      // A function instead of a fixed title, because the refusal's text is needed to choose what
      // to offer next.
      onError: (error) => offerOtherWays(enrollment, error),
    });

  const withdraw = (enrollment: PlanEnrollment) =>
    action.run({
      ...change(enrollment),
      confirm: {
        title: '撤回转让',
        message: '撤回后名额继续为该学员保留；已接手但还没付款的候补会回到候补队列。',
        cancelText: '再想想',
        confirmText: '撤回转让',
      },
      request: () => coachApi.transferCancel(enrollment.id),
      onError: '撤回失败',
    });

  const submitTransfer = (enrollment: PlanEnrollment, minutes: number) =>
    action.run({
      ...change(enrollment),
      request: () => coachApi.transferSeat(enrollment.id, minutes),
      // transferOutcome returns the list of arguments for the alert, so its order must match that
      // of showAlert.
      onMade: (result) => void showAlert(...transferOutcome(result)),
      onDone: close,
      onError: '转让失败',
    });

  function submitCancelRequest(enrollment: PlanEnrollment, reason: string) {
    // A reason made of spaces alone is refused before anything is sent.
    if (!reason.trim()) return showAlert('请填写取消原因');
    // Does not use the common options: this only files a request, and the enrollment stays as it
    // is until somebody approves it, so there is nothing to announce or reload.
    return action.run({
      name: enrollment.id,
      request: () => coachApi.requestCancel(enrollment.id, reason.trim()),
      onMade: () =>
        void showAlert(
          '已提交申请',
          '店长 / 超级管理员审批通过后系统会自动取消报名，结果会通知你。可在「工作审批」查看进度。',
        ),
      onDone: close,
      onError: '提交失败',
    });
  }

  const cancelWaiter = (enrollment: PlanEnrollment, remark: string) =>
    action.run({
      ...change(enrollment),
      // The same call as an ordinary cancellation, but with a remark. The sheet takes the place of
      // the confirmation.
      request: () => coachApi.cancelEnrollment(enrollment.id, remark),
      onDone: close,
      onError: '操作失败',
    });

  const begin = useLatest((deed: EnrollmentDeed | 'cancelWaiter', enrollment: PlanEnrollment) => {
    // Cancelling and withdrawing need no input and go straight to their confirmation. The other
    // deeds bear the name of the sheet they open.
    if (deed === 'cancel') void cancel(enrollment);
    else if (deed === 'withdraw') void withdraw(enrollment);
    else setSheet({ name: deed, enrollment });
  });

  return {
    busy: action.busy,
    busyId: action.running,
    sheet,
    begin,
    close,
    submitTransfer,
    submitCancelRequest,
    cancelWaiter,
  };
}
