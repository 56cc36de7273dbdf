/*
 * Holds the state of one growth feedback form: the loaded record, the unsaved edits over it, and
 * the running requests. Typing and both AI helpers only add to the edits; saving merges them into
 * a freshly read record, and a status change saves them first. Saving and status changes share one
 * action, so `busy` covers both. While edits are unsaved the editor is listed in a module-wide
 * set, through which code outside the hook can ask before replacing it.
 */
import { usePreventRemove } from 'expo-router';
import { useEffect, useState } from 'react';

import { alertError, confirmAction, showAlert } from '@/lib/dialog/alerts';
import { forThisPlace } from '@/lib/http/workSender';
import { useAction } from '@/lib/load/useAction';
import { text } from '@/lib/read/fields';
import * as coachApi from '@/lib/work/facades/coachApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { growthChanged } from './api';
import { editsSince, growthBody, isEditable, type GrowthStep } from './growth';
import type { GrowthValues } from './types';

const askToDrop = (confirmText: string) =>
  confirmAction({
    title: '有未保存的修改',
    message: '这些修改将会丢失。',
    cancelText: '继续编辑',
    confirmText,
    destructive: true,
  });

/**
 * One entry for each editor with unsaved edits. With a symbol of its own, an editor that closes
 * removes only itself.
 */
const unsavedEditors = new Set<symbol>();

/** The list calls this before it replaces the editor in its pane. */
export const mayReplaceEditor = async () => unsavedEditors.size === 0 || askToDrop('不保存');

/**
 * Covers two ways out: navigation, which `usePreventRemove` holds back until the user agrees, and
 * replacement in the pane, which is no navigation and is asked about through the set.
 */
function useUnsavedGuard(unsaved: boolean) {
  usePreventRemove(unsaved, ({ repeat }) => void askToDrop('不保存').then((drop) => drop && repeat()));
  useEffect(() => {
    if (!unsaved) return;
    const editor = Symbol();
    unsavedEditors.add(editor);
    // Runs when `unsaved` turns false as well as on unmount, so a saved editor no longer prompts.
    return () => void unsavedEditors.delete(editor);
  }, [unsaved]);
}

/** Edits are kept apart from the loaded record, so that no reload can undo them. */
export function useGrowthEditor(id: number) {
  const query = useWorkQuery(coachApi.growthRecord, [id], { cached: true });
  const [edits, setEdits] = useState<GrowthValues>({});
  const footer = useAction();
  const composer = useAction();
  const polisher = useAction();

  const record = query.data;
  const editable = !!record && isEditable(record);
  // Edits count only while the record is editable. If a reload brings a status that is not, they
  // are neither shown nor treated as unsaved.
  const values = { ...record?.values, ...(editable && edits) };
  const unsaved = editable && Object.keys(edits).length > 0;
  // Builds on the held edits, not on those of this render, so two changes in quick succession both
  // stay.
  const change = (changes: GrowthValues) => setEdits((held) => ({ ...held, ...changes }));

  useUnsavedGuard(unsaved);

  async function store() {
    // Every field is sent, and a coach and a reviewer may both be editing. So the fields that were not changed here are
    // read again first.
    const { templateFields, values: standing } = await forThisPlace(coachApi.growthRecord(id));
    // `edits` are those of the render in which the save began. If a request fails, the lines below
    // are not reached and the edits remain.
    const saved = { ...standing, ...edits };
    await coachApi.saveGrowth(id, growthBody(templateFields, saved));
    // The record takes over the saved values before the edits are let go; otherwise the form would
    // fall back to the old ones.
    query.setData((shown) => shown && { ...shown, values: saved });
    setEdits((held) => editsSince(edits, held));
  }

  const save = () =>
    footer.run({
      name: 'save',
      request: store,
      onDone: query.reload,
      onError: '保存失败',
    });

  async function take({ to, word }: GrowthStep) {
    // A failed save ends the step here, so the status never changes without the latest text. The
    // run is named after the target status, which makes `moving` true during this save too.
    if (unsaved && !(await footer.run({ name: to, request: store, onError: '保存失败' }))) {
      return;
    }
    await footer.run({
      name: to,
      request: () => coachApi.setGrowthStatus(id, to),
      announces: growthChanged,
      onMade: () => void showAlert(`已${word}`),
      onDone() {
        // Shows the new status without waiting for the reload.
        query.setData((shown) => shown && { ...shown, status: to });
        return query.reload();
      },
      onError(error) {
        alertError(`${word}失败`, error, '');
        // A colleague may have changed its status meanwhile.
        return query.reload();
      },
    });
  }

  function compose(notes: string) {
    if (!notes.trim()) return void showAlert('先说几句本节课的情况', '可以用语音，也可以直接打字');
    void composer.run({
      request: () => coachApi.composeGrowth(record?.growthTplId ?? 0, notes.trim()),
      onDone(composed) {
        // The result joins the edits, so it counts as unsaved until the user saves it.
        change(composed);
        void showAlert('已生成', '请核对事实后保存或发布');
      },
      onError: 'AI 整理失败',
    });
  }

  function polish(fieldKey: string) {
    const written = text(values[fieldKey]).trim();
    if (!written) return void showAlert('请先写几句内容，再让 AI 润色');
    void polisher.run({
      name: fieldKey,
      request: () => coachApi.polishGrowth(id, fieldKey, written),
      // An empty answer keeps what was written.
      onDone: (polished) => change({ [fieldKey]: polished || written }),
      onError: '润色失败',
    });
  }

  async function refresh() {
    if (unsaved && !(await askToDrop('放弃修改并刷新'))) return;
    // The edits go before the request, so the reloaded values are not hidden beneath them.
    setEdits({});
    await query.refresh();
  }

  return {
    query,
    values,
    editable,
    unsaved,
    busy: footer.busy,
    /** The status is being changed. The form is locked, because anything typed now would be lost. */
    moving: footer.busy && footer.running !== 'save',
    composing: composer.busy,
    polishing: polisher.running,
    change,
    save,
    take,
    compose,
    polish,
    refresh,
  };
}

export type GrowthEditor = ReturnType<typeof useGrowthEditor>;
