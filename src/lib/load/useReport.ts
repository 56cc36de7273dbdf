import { useEffect, useRef, useState } from 'react';

import { alertError } from '@/lib/dialog/alerts';

import { errorText } from './errorText';
import { usePerKey, type LoadKey } from './usePerKey';

/**
 * A message inside a form. It disappears once `about` changes: the month or the record that is shown, or what was
 * typed. `isShown` and `fail` compare with the `about` of the render that they were taken from.
 */
export function useReport(about: LoadKey) {
  const subject = usePerKey(about, () => ({}));
  const shown = useRef<object | null>(null);
  useEffect(() => {
    shown.current = subject;
    return () => {
      shown.current = null;
    };
  }, [subject]);
  // A new message belongs to the next render, since a success often empties the form at the same time.
  const [held, setHeld] = useState({ text: '', subject: subject as object | null });
  if (!held.subject) setHeld({ ...held, subject });

  const say = (text: string) => setHeld({ text, subject: null });
  const isShown = () => shown.current === subject;
  return {
    text: held.subject === subject ? held.text : '',
    say,
    isShown,
    /** False once the screen or the sheet was closed. */
    isOpen: () => shown.current !== null,
    /** Shows the failure in the form, or by an alert if the form shows something else by now. */
    fail(error: unknown, fallback: string) {
      if (isShown()) say(errorText(error, fallback));
      else alertError('操作没有成功', error, fallback);
    },
  };
}
