import { useEffect, useState } from 'react';

import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { useStateOf } from '@/lib/load/useStateOf';
import { requireAuth } from '@/lib/session/authStore';

import { getMyEntries, getTournament, toggleFollow } from './api';
import { pickActiveEntry } from './entries';
import { overrideFollow, useFollowOverrides } from './follows';
import { hasOwnEntry } from './rules';
import type { TournamentNotice } from './types';

/** The popup fades out before a notice from it opens. */
const NOTICE_DELAY_MS = 250;

/** The tournaments whose notices have popped up in this run of the app. */
const poppedUp = new Set<number>();

export function useNotices() {
  const [popupOpen, setPopupOpen] = useState(false);
  const [opened, setOpened] = useState<TournamentNotice | null>(null);
  const [coming, setComing] = useState<TournamentNotice | null>(null);

  useEffect(() => {
    if (!coming) return;
    const timer = setTimeout(() => {
      setOpened(coming);
      setComing(null);
    }, NOTICE_DELAY_MS);
    return () => clearTimeout(timer);
  }, [coming]);

  function openFromPopup(notice: TournamentNotice) {
    setPopupOpen(false);
    setComing(notice);
  }
  return { popupOpen, setPopupOpen, opened, setOpened, openFromPopup };
}

/** Also corrects the heart that is shown here and in the list, unless it was pressed since the request. */
async function loadTournament(id: number) {
  const shown = useFollowOverrides.getState()[id];
  const tournament = await getTournament(id);
  const { followed, pinned } = tournament;
  if (shown && shown === useFollowOverrides.getState()[id]) overrideFollow(id, { followed, pinned });
  return tournament;
}

export function useTournamentPage(id: number, onPopUp: () => void) {
  const override = useFollowOverrides((overrides) => overrides[id]);
  const returning = { reloadOnForeground: true };

  const load = useLoad(() => loadTournament(id), [id], {
    ...returning,
    enabled: id > 0,
    fallbackError: '赛事加载失败',
    onLoaded({ popupNotices }) {
      if (popupNotices.length === 0 || poppedUp.has(id)) return;
      poppedUp.add(id);
      onPopUp();
    },
  });
  // The member's entry is shown at the top. Its room is kept until the first answer, so that it pushes nothing down.
  const [entryKnown, setEntryKnown] = useStateOf(id, false);
  const onAnswer = () => setEntryKnown(true);
  const hasEntry = load.data !== null && hasOwnEntry(load.data);
  const entries = useLoad(() => getMyEntries(id), [id], {
    ...returning,
    enabled: hasEntry,
    onLoaded: onAnswer,
    onFailed: onAnswer,
  });

  const { followed = false, pinned = false } = override ?? load.data ?? {};
  const { run } = useAction();
  const togglePin = () =>
    requireAuth() &&
    run({
      request: async () => overrideFollow(id, await toggleFollow(id, !pinned)),
      onError: '操作失败',
      reload: load.reload,
    });

  return {
    load,
    entryAwaited: hasEntry && !entryKnown,
    activeEntry: pickActiveEntry(entries.data ?? []),
    followed,
    pinned,
    togglePin,
  };
}
