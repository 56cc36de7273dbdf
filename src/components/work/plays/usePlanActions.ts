/*
 * Gives the detail of a play its cancel, start, finish and sign actions through one shared
 * `useAction`, whose `busy` the screen reads. Starting, finishing and signing go through `run`,
 * which adds the failure alert and the caller's reload. Cancelling takes its own path: it keeps a
 * remark in a pending state, checks it, sends it and then leaves the screen.
 */
import { alertError, showAlert } from '@/components/ui';
import { usePending } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { useAction, type Change } from '@/lib/load/useAction';
import { useReport } from '@/lib/load/useReport';
import { goBackOr } from '@/lib/navigation/goBack';
import * as playsApi from '@/lib/work/facades/playsApi';
import { PLAYS_HREF } from '@/lib/work/plays/links';
import { playRemarkError } from '@/lib/work/plays/logs';
import { playBatchSignIds } from '@/lib/work/plays/rules';
import { playCancelledText } from '@/lib/work/plays/texts';
import { PLAN, SIGN, type PlayEnrollment } from '@/lib/work/plays/types';

const question = (title: string, message: string, confirmText: string) => ({
  title,
  message,
  confirmText,
  cancelText: '再想想',
});

/** Everything that the detail of a play can change, under one guard. */
export function usePlanActions(playId: number, reload: () => Promise<unknown>) {
  const action = useAction();
  const cancelling = usePending('');
  const error = useReport([cancelling.visible, cancelling.choice]);

  // Callers bring only the question and the request, so the failure alert and the reload stay the
  // same for each of them.
  const run = (change: Pick<Change<unknown>, 'confirm' | 'request'>, failure = '操作失败') =>
    action.run({
      ...change,
      onError: (error) => alertError(failure, error, '请刷新后重试'),
      reload,
    });

  // Sends nothing while the remark has a fault; the fault is reported as `cancelError` instead.
  // The remark is checked as typed but sent trimmed.
  function cancel() {
    const remark = cancelling.choice;
    const fault = playRemarkError(remark);
    error.say(fault);
    if (fault) return;
    // Does without `run` because the outcomes differ: success closes the dialog and navigates
    // away, a failure leaves it open with the message and reloads the play, and an unconfirmed
    // outcome closes it.
    void action.run({
      request: () => playsApi.cancelPlay(playId, remark.trim()),
      onMade({ pendingRefunds }) {
        cancelling.close();
        return showAlert('已取消', playCancelledText(pendingRefunds), [{ text: '好' }]);
      },
      onDone: () => goBackOr(PLAYS_HREF),
      onError(failure) {
        error.fail(failure, '取消失败，请刷新后重试');
        return reload();
      },
      onUnconfirmed: cancelling.close,
    });
  }

  function signAll(rows: readonly PlayEnrollment[]) {
    // Worked out once, so the number in the question is the number of ids sent.
    const ids = playBatchSignIds(rows);
    return run({
      confirm: question(
        '全部签到',
        `把 ${formatNumber(ids.length)} 位还没签到的报名会员登记为已到。`,
        '全部签到',
      ),
      request: () => playsApi.batchSignPlay(playId, ids),
    });
  }

  return {
    busy: action.busy,
    cancelling,
    cancelError: error.text,
    askToCancel: () => cancelling.open(''),
    cancel,
    start: () =>
      run({
        confirm: question('开始约球', '开始后不能再添加报名。', '开始'),
        request: () => playsApi.setPlayStatus(playId, PLAN.running),
      }),
    finish: () =>
      run({
        confirm: question('结束约球', '结束后报名记为已完成，占用的场地随之释放。', '结束'),
        request: () => playsApi.setPlayStatus(playId, PLAN.finished),
      }),
    // Signing one member asks no question first, unlike `signAll`.
    sign: (row: PlayEnrollment) =>
      run({ request: () => playsApi.signPlayOrder(row.id, SIGN.arrived) }, '签到失败'),
    signAll,
  };
}
