import { useState } from 'react';

import { useAction } from '@/lib/load/useAction';
import { useEdits } from '@/lib/load/useEdits';
import { useReport } from '@/lib/load/useReport';
import * as operationsApi from '@/lib/work/facades/operationsApi';

import type { OperationsRevision } from './types';

/**
 * What the editors of reports and targets share: a form, one save at a time, a record's history, and one line for
 * errors.
 */
export function useRecordEditor<Form extends object>(
  record: Form,
  onClose: () => void,
  reload: () => unknown,
) {
  const [form, change] = useEdits(record);
  const saving = useAction();
  const reading = useAction();
  const error = useReport([]);
  const [history, setHistory] = useState<{ title: string; entries: OperationsRevision[] } | null>(null);

  /** A refusal stays until then, though the record read anew may say what was typed. */
  function edit(fields: Partial<Form>) {
    error.say('');
    change(fields);
  }

  /** `request` may throw the form's fault before it sends anything. */
  function save(request: () => Promise<unknown>) {
    error.say('');
    void saving.run({
      request,
      onDone: onClose,
      onError: (failure) => error.fail(failure, '保存失败'),
      // Not waited for, since the form is locked until the save has ended.
      reload: () => void reload(),
    });
  }

  function showHistory(id: number, title = '') {
    error.say('');
    void reading.run({
      name: id,
      request: () => operationsApi.operationsHistory(id),
      onDone: (entries) => setHistory({ title, entries }),
      onError: (failure) => error.fail(failure, '加载失败'),
    });
  }

  return {
    form,
    edit,
    error: error.text,
    saving: saving.busy,
    save,
    history,
    historyLoadingOf: reading.running,
    showHistory,
  };
}

export type RecordEditor = Omit<ReturnType<typeof useRecordEditor>, 'form' | 'edit'>;
