import { useEffect, useRef } from 'react';

const SHEET_CHANGE_MS = 350;

/** A phone shows no second sheet while the first is still closing: `run` waits until that one has gone. */
export function useAfterSheet() {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  const cancel = () => clearTimeout(timer.current);
  return {
    cancel,
    run(open: () => void) {
      cancel();
      timer.current = setTimeout(open, SHEET_CHANGE_MS);
    },
  };
}
