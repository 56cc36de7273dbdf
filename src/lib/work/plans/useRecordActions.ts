/*
 * Runs what staff can do with a lesson record: call the roll, pay, transfer or cancel. A press
 * goes through `begin`, which leaves for the pay page, raises `cancelsWait`, or asks for
 * confirmation and sends what `ASKED` holds for that key. The outcome comes back as a title and
 * text to `finish`, which closes what is open and shows it. Roll calls have an action of their
 * own, so `signingId` and `busy` are told apart. Some refusals can be got round on the plan's
 * page, and those offer a way there instead of a plain error.
 */
import { router } from 'expo-router';

import { alertError, showAlert } from '@/lib/dialog/alerts';
import { useOpened } from '@/lib/dialog/useOpened';
import { errorText } from '@/lib/load/errorText';
import { useAction } from '@/lib/load/useAction';
import { orderPayPath } from '@/lib/work/checkout/rules';
import * as coachApi from '@/lib/work/facades/coachApi';
import { useWorkStore } from '@/lib/workSession/workStore';

import { plansChanged } from './api';
import { planHref } from './links';
import { RECORD_ACTIONS, recordMember, recordTransferOutcome, type RecordAction } from './recordRules';
import { isPastCancelLimit, needsRefundFirst, needsTrainee } from './refusals';
import type { LessonRecord } from './types';

export type RecordActions = ReturnType<typeof useRecordActions>;

type Outcome = [title: string, text?: string];

/**
 * `question` is given the member's label for the confirm dialog. `send` has to resolve to what
 * `finish` will show and reject on failure, so that `onError` takes over.
 */
interface AskedAction {
  question(member: string): string;
  send(record: LessonRecord): Promise<Outcome>;
}

/**
 * The two keys left out are those for which `begin` returns early. Any other new `RecordAction`
 * will not compile until it has an entry here.
 */
const ASKED: Record<Exclude<RecordAction, 'pay' | 'cancelWaitlist'>, AskedAction> = {
  transfer: {
    question: (member) =>
      `把 ${member} 的名额挂出给候补会员接手？对方付款（候补时选了会员卡的自动扣卡）后，原报名自动退回并取消；成交前名额仍归原学员，可随时取消转让。`,
    send: ({ id }) => coachApi.transferSeat(id, 0).then(recordTransferOutcome),
  },
  cancelTransfer: {
    question: () => '取消转让后名额继续为该学员保留；已接手但还没付款的候补会回到候补队列。',
    send: ({ id }) => coachApi.transferCancel(id).then(() => ['已取消转让']),
  },
  cancelOrder: {
    question: (member) => `确定取消 ${member} 的报名？用卡支付的会自动退回卡内。`,
    send: ({ id }) => coachApi.cancelEnrollment(id).then(() => ['操作成功', '报名已取消。']),
  },
};

/** What is done with a lesson record, and the one whose detail is open. The list reloads on `plansChanged`. */
export function useRecordActions() {
  const portal = useWorkStore((s) => s.portal);
  const rollCall = useAction();
  const action = useAction();
  const [shown, show] = useOpened<LessonRecord | null>(null);
  const [cancelsWait, setCancelsWait] = useOpened(false);

  // Closes the detail first, so that it is not left open behind the screen that is pushed.
  function leaveFor(href: string) {
    show(null);
    router.push(href);
  }

  const openPlan = ({ scheduleId }: LessonRecord) => leaveFor(planHref(portal, scheduleId));

  // Only the second button leaves. Dismissing the dialog keeps the detail open, since nothing here
  // closes it.
  const referToPlan = (record: LessonRecord, title: string, message: string) =>
    void showAlert(title, message, [
      { text: '知道了', style: 'cancel' },
      { text: '去教学计划', onPress: () => openPlan(record) },
    ]);

  function finish([title, text]: Outcome) {
    show(null);
    setCancelsWait(false);
    void showAlert(title, text);
  }

  function sign(record: LessonRecord, signStatus: number) {
    // Pressing the status that the record already has sends nothing.
    if (record.signStatus === signStatus) return;
    void rollCall.run({
      name: record.id,
      request: () => coachApi.batchSign(record.scheduleId, [{ enrollmentId: record.id, signStatus }]),
      announces: plansChanged,
      onError(error) {
        const message = errorText(error, '');
        // The refusal is recognised by its text, not by a code, so `message` has to be the
        // server's own wording here.
        if (!needsTrainee(message)) return alertError('点到失败', error);
        referToPlan(record, '点到失败', `${message}。请到教学计划详情里点到，那里可以选实际上课的学员。`);
      },
    });
  }

  function begin(key: RecordAction, record: LessonRecord) {
    if (key === 'pay') return leaveFor(orderPayPath('schedule', record.orderId ?? 0));
    // Nothing is sent from here. The flag stays up until `keepWait` drops it, or `waitCancelled`
    // reports the success through `finish`.
    if (key === 'cancelWaitlist') return setCancelsWait(true);
    void action.run({
      confirm: {
        title: RECORD_ACTIONS[key].title,
        message: ASKED[key].question(recordMember(record)),
        cancelText: '再想想',
        destructive: key === 'cancelOrder',
      },
      request: () => ASKED[key].send(record),
      announces: plansChanged,
      onDone: finish,
      onError(error) {
        const message = errorText(error, '');
        // Only cancelling an order has another way. If the message matches both tests, the text
        // below names the refund, because `needsRefundFirst` alone decides the wording.
        const hasOtherWays =
          key === 'cancelOrder' && (isPastCancelLimit(message) || needsRefundFirst(message));
        if (!hasOtherWays) return alertError('操作失败', error);
        referToPlan(
          record,
          '不能直接取消',
          `${message}。可以到教学计划详情里${needsRefundFirst(message) ? '申请退款' : '申请取消（店长审批）'}或转让名额。`,
        );
      },
    });
  }

  return {
    shown,
    show,
    cancelsWait,
    keepWait: () => setCancelsWait(false),
    waitCancelled: () => finish(['操作成功', '候补已取消。']),
    signingId: rollCall.running,
    busy: action.busy,
    sign,
    begin,
    openPlan,
    leaveFor,
  };
}
