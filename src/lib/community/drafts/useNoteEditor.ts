import { usePreventRemove } from 'expo-router';
import { useState } from 'react';

import { showAlert, type AlertButton } from '@/lib/dialog/alerts';
import { errorText } from '@/lib/load/errorText';
import { useAction } from '@/lib/load/useAction';
import { showInList } from '@/lib/navigation/showInList';
import { useLeadOn } from '@/lib/navigation/useLeadOn';

import { postsChanged } from '../changes';
import { useFeedStore } from '../feedStore';
import type { ComposeRequest } from '../types';
import { runAi, sendNote } from './publishing';
import { formOf, hasDraftContent, newDraftId, publishResult, validateNote } from './rules';
import { postDrafts } from './store';
import type { PostDraft, StoredPostDraft } from './types';
import { usePostDraft } from './usePostDraft';

const DRAFT_LEFT_OVER = '\n本机草稿清理失败，请到草稿箱手动删除这篇草稿，避免重复发布。';

/**
 * A note from its first letter to its publication. Writing help, leaving and publishing take turns,
 * and every way out decides what becomes of the draft. A new note begins as `blank`.
 */
export function useNoteEditor(owner: number, opened: StoredPostDraft | null, blank: PostDraft) {
  const [start] = useState(() => ({
    id: opened?.id ?? newDraftId(),
    draft: opened ? formOf(opened) : blank,
  }));
  const [draft, setDraft] = useState(start.draft);
  const [progress, setProgress] = useState('');
  const [outcome, setOutcome] = useState<'left' | 'published' | null>(null);
  const published = outcome === 'published';
  const autosave = usePostDraft(owner, start.id, draft, !published);
  const { busy, running, run } = useAction();
  const leadOn = useLeadOn();
  const hasContent = hasDraftContent(draft);

  const change = (changes: Partial<PostDraft>) => setDraft((held) => ({ ...held, ...changes }));

  /** Stores `kept` as the draft, or nothing, and goes. */
  function leave(kept: PostDraft | null, navigate: () => void, { mayAbandon = false } = {}) {
    function go() {
      autosave.stop();
      setOutcome('left');
      navigate();
    }
    void run({
      async request() {
        autosave.stop();
        if (kept && hasDraftContent(kept)) await postDrafts.save(owner, start.id, kept);
        else await postDrafts.remove(owner, start.id);
      },
      onDone: go,
      onError(error) {
        autosave.resume();
        // Otherwise the member could never leave while the stored drafts cannot be read.
        const wayOut: AlertButton[] = mayAbandon
          ? [{ text: '仍要离开', style: 'destructive', onPress: go }]
          : [];
        const message = errorText(error, '请重试，当前内容仍保留在编辑器中');
        void showAlert('操作未完成', message, [...wayOut, { text: '确定' }]);
      },
    });
  }

  const mayBeStored = hasContent || opened !== null || draft !== start.draft;
  const dropGuard = usePreventRemove(outcome === null && (mayBeStored || busy), ({ repeat }) => {
    if (busy) return void showAlert('正在处理', '请等待当前操作完成');
    const leaveWith = (kept: PostDraft | null) => leave(kept, repeat, { mayAbandon: true });
    if (!hasContent && !opened) return void leaveWith(null);
    void showAlert('保存这篇草稿？', '保存后可从“我的—草稿箱”继续编辑，草稿仅保存在本机。', [
      { text: '继续编辑', style: 'cancel' },
      // The changes have already been saved over an opened draft, so its first state is put back.
      { text: '不保存', style: 'destructive', onPress: () => leaveWith(opened && start.draft) },
      { text: '保存草稿', onPress: () => leaveWith(draft) },
    ]);
  });

  const saveAnd = (navigate: () => void) =>
    leave(draft, () => {
      dropGuard();
      navigate();
    });

  function askAi(mode: ComposeRequest['mode']) {
    if (mode === 'polish' && !draft.content.trim()) {
      return void showAlert('先写点什么', '写几句再让 AI 帮你润色');
    }
    void run({ name: mode, request: () => runAi(mode, draft, change), onError: 'AI 写不出来' });
  }

  function submit() {
    const fault = validateNote(draft);
    if (fault) return void showAlert('提示', fault);
    void run({
      name: 'publish',
      async request() {
        setProgress('');
        await autosave.save().catch(() => {});
        const status = await sendNote(owner, draft, setProgress);
        autosave.stop();
        setOutcome('published');
        const remark = await postDrafts.remove(owner, start.id).then(
          () => '',
          () => DRAFT_LEFT_OVER,
        );
        return { status, remark };
      },
      announces: postsChanged,
      async onMade({ status, remark }) {
        const { title, message } = publishResult(status);
        // Goes on however the alert is closed, since the form behind it is final.
        await showAlert(title, message + remark, [{ text: '查看我的发布' }]);
        void useFeedStore.getState().refresh();
        leadOn('/my-posts', () => showInList('/my-posts'));
      },
      onError: '发布失败',
    });
  }

  return {
    draft,
    change,
    hasContent,
    saveStatus: autosave.status,
    locked: busy || published,
    published,
    running,
    progress,
    askAi,
    submit,
    saveAnd,
  };
}
