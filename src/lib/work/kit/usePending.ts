import { useState } from 'react';

import { useOpened } from '@/lib/dialog/useOpened';

export interface Pending<T> {
  visible: boolean;
  choice: T;
  setChoice(next: T): void;
  /** Opens the sheet on this choice, whatever was abandoned before. */
  open(from: T): void;
  close(): void;
}

/**
 * The choice that is being made in a sheet. It is kept while the sheet closes, so that the sheet slides away unchanged.
 */
export function usePending<T>(atRest: T): Pending<T> {
  const [visible, setVisible] = useOpened(false);
  const [choice, setChoice] = useState(atRest);
  return {
    visible,
    choice,
    setChoice,
    open(from) {
      setChoice(from);
      setVisible(true);
    },
    close: () => setVisible(false),
  };
}
