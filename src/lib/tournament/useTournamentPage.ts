import { useEffect, useState } from 'react';

import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';

import { reportAs } from './actions';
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

export function useTournamentPage(id: number, onPopUp: () => void) {
  const override = useFollowOverrides((overrides) => overrides[id]);
  const returning = { reloadOnForeground: true };

  const load = useLoad(() => getTournament(id), [id], {
    ...returning,
    enabled: id > 0,
    fallbackError: '赛事加载失败',
    onLoaded({ popupNotices, followed, pinned }) {
      if (override) overrideFollow(id, { followed, pinned });
      if (popupNotices.length === 0 || poppedUp.has(id)) return;
      poppedUp.add(id);
      onPopUp();
    },
  });
  const entries = useLoad(() => getMyEntries(id), [id], {
    ...returning,
    enabled: load.data !== null && hasOwnEntry(load.data),
  });

  const { followed = false, pinned = false } = override ?? load.data ?? {};
  const { run } = useAction();
  const togglePin = () =>
    run({
      request: async () => overrideFollow(id, await toggleFollow(id, !pinned)),
      onError: reportAs('操作失败'),
    });

  return {
    // The member's entry stands above all else, and would push it down.
    load: entries.loading ? { ...entries, data: null } : load,
    activeEntry: pickActiveEntry(entries.data ?? []),
    followed,
    pinned,
    togglePin,
  };
}
