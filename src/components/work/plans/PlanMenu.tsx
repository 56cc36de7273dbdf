/*
 * Offers the actions that the viewer's rights allow on a plan, and runs the sheets behind them. A
 * press in the menu first closes it, then after a short wait opens another sheet, shows an alert
 * or moves to the feedback list. Menu, copy and cancel share one state, so at most one of them is
 * open, while the invitation is kept apart because its content doubles as its visibility. Only
 * cancelling the plan sends a request from here; afterwards the screen goes back or reloads.
 */
import { router } from 'expo-router';
import { useState } from 'react';

import { Sheet, showAlert } from '@/components/ui';
import { InviteShareSheet } from '@/components/work/home/InviteShareSheet';
import { HeaderAction } from '@/components/work/kit';
import { useOpened } from '@/lib/dialog/useOpened';
import { sleep } from '@/lib/load/sleep';
import { useAction } from '@/lib/load/useAction';
import { usePaneBack } from '@/lib/navigation/pane';
import * as scheduleCreateApi from '@/lib/work/facades/scheduleCreateApi';
import { lessonInviteContent, type InviteContent } from '@/lib/work/home/invite';
import { plansChanged } from '@/lib/work/plans/api';
import { cancelPlanTip, hasPeople } from '@/lib/work/plans/detailRules';
import { feedbackListHref } from '@/lib/work/plans/links';
import type { PlanRights } from '@/lib/work/plans/rights';
import type { PlanEnrollment, TeachingPlan } from '@/lib/work/plans/types';

import { CopyScheduleSheet } from './CopyScheduleSheet';
import { MenuRow, type MenuRowProps } from './MenuRow';
import { ScheduleRemarkSheet } from './ScheduleRemarkSheet';

interface PlanMenuProps {
  plan: TeachingPlan;
  enrollments: readonly PlanEnrollment[] | null;
  rights: PlanRights;
  storeName?: string;
  reloadAll: () => unknown;
}

/** The next sheet waits until the menu has closed. */
const CLOSING_MS = 250;

/** The header's "more", and the sheets that it leads to. */
export function PlanMenu({ plan, enrollments, rights, storeName, reloadAll }: PlanMenuProps) {
  const { canBack, back } = usePaneBack();
  const action = useAction();
  const [open, setOpen] = useOpened<'menu' | 'copy' | 'cancel' | null>(null);
  // Null keeps the invitation sheet closed. Setting the content opens it, so it needs no separate
  // flag.
  const [invite, setInvite] = useState<InviteContent | null>(null);
  const close = () => setOpen(null);

  // A plan that still has people enrolled or waiting gets an alert in place of the remark sheet,
  // so no cancellation can be sent from there until they have been removed.
  function askCancelPlan() {
    if (hasPeople(plan, enrollments)) void showAlert('暂不能取消课程', '有人报名或候补，需先逐条取消报名');
    else setOpen('cancel');
  }

  // Runs once the remark sheet has accepted a text. Its result is returned so that the sheet can
  // wait for it and show its button as loading.
  const cancelPlan = (remark: string) =>
    action.run({
      request: () => scheduleCreateApi.cancelSchedule(plan.id, remark),
      announces: plansChanged,
      // Closes the sheet first, so it is not left open in the case where the screen stays and only
      // reloads.
      onDone() {
        close();
        // The first screen of a pane may have nowhere to go back to.
        if (canBack) back();
        else reloadAll();
      },
      onError: '取消失败',
    });

  // The order matters: `close` sets the shared state to null, so calling it after `run` would at
  // once undo the opening of the copy or cancel sheet.
  async function choose(run: () => void) {
    close();
    await sleep(CLOSING_MS);
    run();
  }

  const feedback = feedbackListHref(plan.id);
  // A missing right leaves `false` in the list, which is filtered out below. The handlers here are
  // the bare actions; the menu wraps each in `choose` when it draws the row.
  const offered: (MenuRowProps | false)[] = [
    rights.share && {
      title: '转发给客户',
      icon: 'share-social-outline',
      // The content is built at the press, from the plan and store name as they are then.
      onPress: () => setInvite(lessonInviteContent(plan, storeName)),
    },
    rights.copy && { title: '复制计划', icon: 'copy-outline', onPress: () => setOpen('copy') },
    rights.feedbackList && { title: '教学反馈', icon: 'leaf-outline', onPress: () => router.push(feedback) },
    rights.cancel && {
      title: '取消课程',
      icon: 'close-circle-outline',
      destructive: true,
      onPress: askCancelPlan,
    },
  ];
  // When no right applies, this is empty and the header shows no button, so an empty menu cannot
  // be opened.
  const entries = offered.filter((entry) => entry !== false);

  return (
    <>
      {entries.length > 0 && (
        <HeaderAction label="更多" icon="ellipsis-horizontal" onPress={() => setOpen('menu')} />
      )}
      <Sheet visible={open === 'menu'} title="更多操作" onClose={close}>
        {entries.map((entry) => (
          <MenuRow key={entry.title} {...entry} onPress={() => void choose(entry.onPress)} />
        ))}
      </Sheet>
      <CopyScheduleSheet schedule={open === 'copy' ? plan : null} onClose={close} />
      <ScheduleRemarkSheet
        visible={open === 'cancel'}
        title="确定取消该计划？"
        tip={cancelPlanTip(plan)}
        placeholder="请输入取消备注"
        confirmText="确定取消"
        onClose={close}
        onConfirm={cancelPlan}
      />
      <InviteShareSheet content={invite} onClose={() => setInvite(null)} />
    </>
  );
}
