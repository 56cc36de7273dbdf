import { createContext, useContext, useEffect, useId, useState } from 'react';

import { useAskShown } from '@/lib/load/shown';
import { useLatest } from '@/lib/load/useLatest';
import { usePerKey } from '@/lib/load/usePerKey';

import type { InputProps } from './InputProps';

/** Tells the sheet around a field whether something that was typed stands in it. */
export const TypedContext = createContext((_field: string, _isTyped: boolean) => {});

/** For a sheet: whether something was typed in its fields since it was opened, and would be lost with it. */
export function useHoldsTyped(visible: boolean) {
  const fields = usePerKey([visible], () => new Set<string>());
  const isShown = useAskShown();
  const note = useLatest((field: string, isTyped: boolean) => {
    if (isTyped) fields.add(field);
    // The fields also go while another screen lies above the sheet. What was typed comes back with them.
    else if (isShown()) fields.delete(field);
  });
  return { note, holdsTyped: () => fields.size > 0 };
}

/** What a field calls when something is typed. Typing it away again counts as nothing, and so does an emptied form. */
export function useNoteTyped({ value, onChangeText, search }: InputProps) {
  const note = useContext(TypedContext);
  const field = useId();
  const [before, setBefore] = useState<string>();
  const isTyped = !search && before !== undefined && value !== before;
  useEffect(() => {
    if (!isTyped) return;
    note(field, true);
    return () => note(field, false);
  }, [note, field, isTyped]);

  return (text: string) => {
    setBefore(before ?? value ?? '');
    onChangeText?.(text);
  };
}
