import { router } from 'expo-router';
import { useState } from 'react';

import { getAthlete } from '@/lib/athlete/api';
import { showAlert } from '@/lib/dialog/alerts';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { showInList } from '@/lib/navigation/showInList';
import { useLeadOn } from '@/lib/navigation/useLeadOn';
import { ordersChanged } from '@/lib/orders/changes';
import { requireAuth, useAuthStore } from '@/lib/session/authStore';

import { tournamentsChanged } from './actions';
import { createEntry, getEntrants, saveEntrant } from './api';
import { awaitsPayment } from './entries';
import {
  blankEntry,
  EMPTY_ENTRANT,
  entrantToPrefill,
  entryInput,
  filedText,
  trimmedEntrant,
  validateEntry,
  withProfile,
  type EntryDraft,
} from './entryForm';
import type { TournamentDetail, TournamentEvent } from './types';

export const openProfile = () => router.push('/athlete');

export function useEntryForm(tournament: TournamentDetail, event: TournamentEvent) {
  const userId = useAuthStore((state) => state.user?.userId);
  const [typed, setTyped] = useState(() => blankEntry(tournament.sportName));

  const athlete = useLoad(getAthlete, [userId], {
    enabled: userId !== undefined,
    fallbackError: '档案加载失败',
  });
  const saved = useLoad(getEntrants, [userId], {
    enabled: userId !== undefined,
    onLoaded(entrants) {
      const entrant = entrantToPrefill(entrants);
      // They arrive after the form shows: what was typed meanwhile stays.
      setTyped((now) =>
        entrant && !now.isSelf && now.entrant === EMPTY_ENTRANT ? { ...now, entrant } : now,
      );
    },
  });

  const profile = athlete.data?.profile;
  const draft = typed.isSelf && profile ? { ...typed, entrant: withProfile(typed.entrant, profile) } : typed;
  const change = (fields: Partial<EntryDraft>) => setTyped((now) => ({ ...now, ...fields }));

  const submission = useAction();
  const leadOn = useLeadOn();
  function submit() {
    if (!requireAuth()) return;
    if (draft.isSelf && !profile) {
      return void showAlert('请先完善选手档案', athlete.error || '完善一次，以后报名直接复用', [
        { text: '取消', style: 'cancel' },
        { text: '去完善', onPress: openProfile },
      ]);
    }
    const fault = validateEntry(draft, event);
    if (fault) return void showAlert(fault);
    void submission.run({
      request: () => createEntry(tournament.tournamentId, entryInput(draft, event)),
      announces: [tournamentsChanged, ordersChanged],
      async onMade(entry) {
        if (awaitsPayment(entry)) return;
        await showAlert('报名已提交', filedText(entry), [{ text: '查看我的报名' }]);
        leadOn('/tournament/my', () => showInList('/tournament/my'));
      },
      onDone: (entry) => awaitsPayment(entry) && router.replace(`/payment?orderId=${entry.orderId}`),
      isUnpaid: awaitsPayment,
      onError: '报名失败',
    });
  }

  const saving = useAction();
  function saveOnly() {
    if (!requireAuth()) return;
    const entrant = trimmedEntrant(draft.entrant);
    if (!entrant.name) return void showAlert('请填写参赛者实名');
    void saving.run({
      request: () => saveEntrant(entrant),
      onMade: () => void showAlert('已保存到常用报名人', '下次报名可直接选用'),
      onDone: (stored) =>
        saved.setData((others) => [
          stored,
          ...(others ?? []).filter(({ entrantId }) => entrantId !== stored.entrantId),
        ]),
      onError: '保存失败',
    });
  }

  return {
    draft,
    change,
    chooseIdentity(isSelf: boolean) {
      // What the profile filled in stays, and the member can edit it now.
      change({ isSelf, entrant: draft.entrant });
      void athlete.reload();
    },
    hasProfile: Boolean(profile),
    profileAwaited: draft.isSelf && athlete.loading,
    profileError: athlete.error,
    savedEntrants: saved.data ?? [],
    submitting: submission.busy,
    submit,
    saveOnly,
  };
}
