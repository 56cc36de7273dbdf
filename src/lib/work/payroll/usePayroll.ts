/*
 * Loads a month's payroll with its prompt schedule and confirmation policy, and runs the changes
 * to them. Each query starts only if the access allows it, the last two only for the HR side.
 * Every change passes through `run`, which clears the old message, sends the request and turns a
 * failure into a message. `act` adds the success text and the reloads that most changes share;
 * saving the policy has its own sequence.
 */
import { formatNumber } from '@/lib/format/number';
import { forThisPlace } from '@/lib/http/workSender';
import { useAction } from '@/lib/load/useAction';
import { useReport } from '@/lib/load/useReport';
import type { MaybeAccess } from '@/lib/work/core/permissions';
import { isMonth } from '@/lib/work/core/workflow';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { salaryApi, salaryWorkflowApi } from './api';
import { chinaMinute } from './forms';
import { canViewPayroll, isHrSide } from './rules';
import type { SalaryConfirmPolicy } from './types';

const SAVED = '已保存';

const remindedText = (sent: number) => `已提醒 ${formatNumber(sent)} 人（重复提醒自动跳过）`;

/** A month's payroll and the changes to it, one at a time. Results appear in `message`, beside the open sheet. */
export function usePayroll(month: string, access: MaybeAccess, sheet: unknown) {
  const mayView = canViewPayroll(access);
  const hrSide = isHrSide(access);
  // Keeps a malformed month from being sent to the server.
  const loadsMonth = mayView && isMonth(month);

  const list = useWorkQuery(salaryWorkflowApi.list, [month], { cached: true, enabled: loadsMonth });
  const prompt = useWorkQuery(salaryWorkflowApi.prompt, [month], {
    cached: true,
    enabled: loadsMonth && hrSide,
  });
  // The policy does not depend on the month, so it loads even while the month is invalid.
  const policy = useWorkQuery(salaryApi.confirmPolicy, [], { cached: true, enabled: mayView && hrSide });

  const action = useAction();
  const report = useReport([month, sheet]);

  // `fallback` accompanies the error when a change fails.
  const run = (change: () => Promise<void>, fallback: string) =>
    action.run({
      request() {
        // Cleared before sending, so an earlier result is not taken for this one's.
        report.say('');
        return change();
      },
      onError(error) {
        report.fail(error, fallback);
        // Mostly a colleague was faster, or the change was made although its answer got lost.
        void list.reload();
      },
    });

  const act = <Reply>(send: () => Promise<Reply>, outcomeText: (reply: Reply) => string = () => SAVED) =>
    run(async () => {
      // Reported before the reloads, so the outcome does not wait for them.
      report.say(outcomeText(await send()));
      await list.reload();
      if (hrSide) await prompt.reload();
    }, '操作失败');

  const savePolicy = (changed: Partial<SalaryConfirmPolicy>) =>
    run(async () => {
      // Reads the policy again right before saving and lays only the changed fields over it.
      // Sending the loaded copy could undo a setting that a colleague has saved since.
      await salaryApi.saveConfirmPolicy({ ...(await forThisPlace(salaryApi.confirmPolicy())), ...changed });
      await policy.reload();
      report.say(SAVED);
    }, '保存失败');

  return {
    list,
    prompt,
    policy,
    busy: action.busy,
    message: report.text,
    submit: (id: number) => act(() => salaryWorkflowApi.submit(id)),
    accept: (id: number) => act(() => salaryWorkflowApi.accept(id)),
    /** `onReturned` comes before the reload. */
    returnToHr: (id: number, reason: string, onReturned: () => void) =>
      act(() => salaryWorkflowApi.return(id, reason).then(onReturned)),
    // The typed time is converted inside the callback, so an invalid one is reported like a failed
    // request instead of throwing at the caller.
    schedulePrompt: (typed: string) => act(() => salaryWorkflowApi.schedulePrompt(month, chinaMinute(typed))),
    // Null removes the schedule.
    cancelPrompt: () => act(() => salaryWorkflowApi.schedulePrompt(month, null)),
    setDeadline: (typed: string) => act(() => salaryWorkflowApi.setDeadline(month, chinaMinute(typed))),
    // The reply is the number of people reminded, which goes into the message in place of the
    // usual "已保存".
    remind: (overdueOnly: boolean) => act(() => salaryWorkflowApi.remind(month, overdueOnly), remindedText),
    savePolicy,
  };
}

export type PayrollMonth = ReturnType<typeof usePayroll>;
