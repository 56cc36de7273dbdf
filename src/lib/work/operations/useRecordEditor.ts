import { useState } from 'react';

import { errorText } from '@/lib/load/errorText';
import { useAction } from '@/lib/load/useAction';
import * as operationsApi from '@/lib/work/facades/operationsApi';

import type { OperationsRevision } from './types';

/** What the editors of reports and targets share: one save at a time, a record's history, and one line for faults. */
export function useRecordEditor(onSaved: () => void) {
  const saving = useAction();
  const reading = useAction();
  const [error, setError] = useState('');
  const [history, setHistory] = useState<{ title: string; entries: OperationsRevision[] } | null>(null);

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
      request: () => operationsApi.history(id),
      onDone: (entries) => setHistory({ title, entries }),
      onError: (failure) => setError(errorText(failure, '加载失败')),
    });
  }

  return { error, saving: saving.busy, save, history, historyLoadingOf: reading.running, showHistory };
}

export type RecordEditor = ReturnType<typeof useRecordEditor>;
