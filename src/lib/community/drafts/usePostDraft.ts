import { useEffect, useRef, useState } from 'react';

import { onBackground } from '@/lib/device/appState';
import { useLatest } from '@/lib/load/useLatest';

import { hasDraftContent } from './rules';
import { postDrafts } from './store';
import type { PostDraft } from './types';

const PAUSE_MS = 1000;

interface Autosave {
  status: string;
  save(): Promise<void>;
  stop(): void;
  resume(): void;
}

/**
 * Saves a draft after each pause in editing, and when the app goes to the background. What the editor opened with is
 * not saved again: it may be the words of a link that somebody sent.
 */
export function usePostDraft(owner: number, id: string, draft: PostDraft, enabled: boolean): Autosave {
  const [status, setStatus] = useState('草稿仅保存在本机');
  const [untouched] = useState(draft);
  const saves = useRef({ stopped: false, started: 0 });

  const save = useLatest(async () => {
    if (saves.current.stopped || !enabled) return;
    saves.current.started += 1;
    const ownNumber = saves.current.started;
    const report = (text: string) => {
      if (!saves.current.stopped && saves.current.started === ownNumber) setStatus(text);
    };
    setStatus('正在保存草稿…');
    await postDrafts.save(owner, id, draft).then(
      () => report('草稿已保存到本机'),
      (error) => {
        report('草稿保存失败，请点“存草稿”重试');
        throw error;
      },
    );
  });

  useEffect(() => {
    if (!enabled || draft === untouched) return;
    if (!hasDraftContent(draft) && saves.current.started === 0) return;
    const saveQuietly = () => void save().catch(() => {});
    const timer = setTimeout(saveQuietly, PAUSE_MS);
    const stopWatching = onBackground(saveQuietly);
    return () => {
      clearTimeout(timer);
      stopWatching();
    };
  }, [draft, untouched, enabled, save]);

  return {
    status,
    save,
    stop: () => void (saves.current.stopped = true),
    resume: () => void (saves.current.stopped = false),
  };
}
