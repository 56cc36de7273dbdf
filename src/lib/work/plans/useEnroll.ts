/*
 * Holds the state of the form that enrolls a member and carries the enrollment through to its
 * result. Picking a member loads that member's cards, and the terms are worked out again on each
 * render from the plan, the draft and those cards. Submitting sends those terms, and the reply
 * decides what follows: a message about the waiting list, a message of success, or the payment
 * page of the new order.
 */
import { router } from 'expo-router';
import { useState } from 'react';

import { showAlert } from '@/lib/dialog/alerts';
import { serverNow } from '@/lib/http/serverClock';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { orderPayPath } from '@/lib/work/checkout/rules';
import * as coachApi from '@/lib/work/facades/coachApi';
import type { MemberOption } from '@/lib/work/members/types';

import { plansChanged, type EnrollResult } from './api';
import {
  chargedText,
  enrollBody,
  enrollTerms,
  NEW_ENROLLMENT,
  waitlistDeadlineText,
  type EnrollDraft,
} from './enrollForm';
import type { TeachingPlan } from './types';

/** The form that puts a member on a plan. */
export function useEnroll(plan: TeachingPlan, onDone: () => void) {
  const { stadiumId, courseId } = plan;
  const [member, setMember] = useState<MemberOption | null>(null);
  const [draft, setDraft] = useState(NEW_ENROLLMENT);
  // Merges into the draft of the current render, so fields that change together belong in one
  // call, as in pick.
  const change = (changes: Partial<EnrollDraft>) => setDraft({ ...draft, ...changes });

  const cards = useLoad(
    () => coachApi.paymentCards({ memberId: member?.id ?? 0, stadiumId, courseId }),
    [member, stadiumId, courseId],
    { enabled: !!member, fallbackError: '会员卡加载失败' },
  );
  const terms = enrollTerms(plan, draft, cards.data);
  const { busy, run } = useAction();

  function pick(picked: MemberOption) {
    const isAnother = picked.id !== member?.id;
    setMember(picked);
    // Picking the same member again renews the time but keeps the payment choices. Another member
    // resets them, since a chosen card belongs to the one before.
    change({ pickedAt: serverNow(), ...(isAnother && { payChoice: null, cardId: null, seats: 1 }) });
  }

  function tell({ waitlist, waitlistDeadline, paid, orderId }: EnrollResult) {
    if (waitlist) {
      const until = waitlistDeadlineText(waitlistDeadline);
      void showAlert(
        '已进入候补',
        `课程已满，会员已进入候补队列。现在不扣费，有名额时自动用所选会员卡扣课，不用再手动收款。${until}`,
      );
    } else if (paid) {
      void showAlert('报名成功', chargedText(terms.seats));
    } else if (!orderId) {
      void showAlert('报名成功');
    }
  }

  // 0 means there is nothing to collect now, even if a waiting or paid enrollment carries an order
  // id.
  const payableOrder = ({ waitlist, paid, orderId }: EnrollResult) => (waitlist || paid ? 0 : (orderId ?? 0));

  function submit() {
    if (!member) return;
    if (terms.payMethod === 'card' && !terms.card) {
      // Loaded cards without a usable one call for another way to pay; cards that are not loaded
      // call for patience or a retry.
      const why = cards.data
        ? '该会员没有可用的培训卡 / 通用卡，可改用其他方式生成待支付订单'
        : '会员卡还没有加载出来，请稍候或重试';
      return showAlert('请选择支付会员卡', why);
    }
    return run({
      request: () => coachApi.enrollSchedule(plan.id, enrollBody(member.id, terms, draft.remark)),
      announces: plansChanged,
      onMade: tell,
      onDone(result) {
        // The caller's onDone runs before the payment page is pushed.
        onDone();
        const orderId = payableOrder(result);
        if (orderId) router.push(orderPayPath('schedule', orderId));
      },
      isUnpaid: (result) => payableOrder(result) > 0,
      onError: terms.waitlist ? '未能加入候补' : '报名失败',
    });
  }

  return { member, pick, cards, terms, remark: draft.remark, change, busy, submit };
}
