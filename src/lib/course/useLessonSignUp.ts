import { useState } from 'react';

import { getWaitlistCards } from '@/lib/booking/api';
import { useSignUp } from '@/lib/booking/useSignUp';
import { waitlistCardState, waitlistCutoffHours } from '@/lib/booking/waitlist';
import { alertError, showAlert } from '@/lib/dialog/alerts';
import { joined } from '@/lib/format/text';
import { errorText } from '@/lib/load/errorText';
import { useLoad } from '@/lib/load/useLoad';
import { useNow } from '@/lib/load/useNow';
import { seenInLessons } from '@/lib/orders/seen';
import { requireAuth, useAuthStore } from '@/lib/session/authStore';
import { isPhone } from '@/lib/session/passwordRules';

import type { LessonView } from './lessonView';
import { signUpForLesson } from './signUp';

const FIRST_DRAFT = { agreed: true, name: '', phone: '', cutoffHours: 2, cardId: 0 };

export type LessonSignUp = ReturnType<typeof useLessonSignUp>;

const waitlistedMessage = (cardName?: string) =>
  `现在不扣费。有名额空出时会自动为你递补，并从${cardName ? `「${cardName}」` : '所选会员卡'}自动扣除，无需再手动支付；届时如果这张卡扣不了（比如余额已不够），会通知你在 15 分钟内完成支付。到候补截止仍未排到会自动取消。可在「我的课程」查看或退出候补。`;

/** The order sheet of a lesson. The screen holds it, so that the entries are kept while the sheet is closed. */
export function useLessonSignUp(
  stadiumId: number,
  scheduleId: number,
  lesson: LessonView,
  onStale: () => unknown,
) {
  const { waitlistMode } = lesson;
  const { busy, signUp } = useSignUp(onStale);
  const [visible, setVisible] = useState(false);
  const [draft, setDraft] = useState(FIRST_DRAFT);
  const change = (fields: Partial<typeof draft>) => setDraft((earlier) => ({ ...earlier, ...fields }));

  const cutoffOptions = waitlistCutoffHours(lesson.startMs, useNow(10_000));
  const cutoffHours = cutoffOptions.includes(draft.cutoffHours) ? draft.cutoffHours : (cutoffOptions[0] ?? 0);
  const cutoffPassed = waitlistMode && cutoffOptions.length === 0;

  const [cardReloads, setCardReloads] = useState(0);
  const reloadCards = () => setCardReloads((count) => count + 1);
  const cards = useLoad(() => getWaitlistCards(stadiumId, scheduleId), [stadiumId, scheduleId, cardReloads], {
    enabled: visible && waitlistMode,
    onLoaded(loaded) {
      if (waitlistCardState(loaded, false, draft.cardId) !== 'ready') change({ cardId: 0 });
    },
  });
  const cardState = waitlistCardState(cards.data, !!cards.error, draft.cardId);
  const ready = draft.agreed && !lesson.soldOut && !cutoffPassed && (!waitlistMode || cardState === 'ready');

  function openConfirm() {
    if (!requireAuth()) return;
    if (!stadiumId) return void showAlert('暂不可报名', '缺少场馆信息');
    if (lesson.soldOut) return void showAlert('已约满', '该课程名额已满，且未开启候补。');
    const { user } = useAuthStore.getState();
    change({ name: draft.name || user?.nickname || '', phone: draft.phone || user?.phone || '' });
    setVisible(true);
  }

  function showFailure(error: unknown) {
    const message = errorText(error, '名额可能已满，请重试');
    const title = waitlistMode ? '未能加入候补' : '报名失败';
    alertError(/已在.*候补队列/.test(message) ? '已在候补中' : title, error, message);
    if (waitlistMode && message.includes('会员卡')) reloadCards();
  }

  function confirm() {
    const phone = draft.phone.trim();
    if (phone && !isPhone(phone)) return void showAlert('提示', '请输入正确的手机号');
    const cardName = cards.data?.find(({ cardId }) => cardId === draft.cardId)?.cardName;
    const options = {
      remark: joined([draft.name.trim(), phone], ' '),
      ...(waitlistMode && { isAlternate: true, latestCancelTime: cutoffHours * 60, cardId: draft.cardId }),
    };
    signUp({
      request: () => signUpForLesson(stadiumId, scheduleId, options),
      notice: { title: '已加入候补', message: waitlistedMessage(cardName), ...seenInLessons(stadiumId) },
      onTaken: () => setVisible(false),
      onError: showFailure,
    });
  }

  return {
    visible,
    openConfirm,
    close: () => setVisible(false),
    draft,
    change,
    cutoffOptions,
    cutoffHours,
    cutoffPassed,
    cards: cards.data ?? [],
    cardState,
    reloadCards,
    ready,
    submitting: busy,
    confirm,
  };
}
