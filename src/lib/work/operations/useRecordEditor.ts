import { useState } from 'react';

import { errorText } from '@/lib/load/errorText';
import { useAction } from '@/lib/load/useAction';
import * as operationsApi from '@/lib/work/facades/operationsApi';

import type { OperationsRevision } from './types';

/** What the editors of reports and targets share: a form, one save at a time, a record's history, and one line for faults. */
export function useRecordEditor<Form extends object>(opened: () => Form, onSaved: () => void) {
  const [form, setForm] = useState(opened);
  const saving = useAction();
  const reading = useAction();
  const [error, setError] = useState('');
  const [history, setHistory] = useState<{ title: string; entries: OperationsRevision[] } | null>(null);

  function edit(changes: Partial<Form>) {
    setForm((held) => ({ ...held, ...changes }));
    setError('');
  }

  /** `request` may throw the form's fault before it sends anything. */
  function save(request: () => Promise<unknown>) {
    setError('');
    void saving.run({
      request,
      onDone: onSaved,
      onError: (failure) => setError(errorText(failure, '保存失败')),
    });
  }

  function showHistory(id: number, title = '') {
    setError('');
    void reading.run({
      name: id,
      request: () => operationsApi.operationsHistory(id),
      onDone: (entries) => setHistory({ title, entries }),
      onError: (failure) => setError(errorText(failure, '加载失败')),
    });
  }

  return {
    form,
    edit,
    error,
    saving: saving.busy,
    save,
    history,
    historyLoadingOf: reading.running,
    showHistory,
  };
}

export type RecordEditor = Omit<ReturnType<typeof useRecordEditor>, 'form' | 'edit'>;
