import { useEffect, useRef, useState } from 'react';

import { alertError } from '@/lib/dialog/alerts';

import { errorText } from './errorText';
import { usePerKey, type LoadKey } from './usePerKey';

/**
 * A line of text about `about`, such as the month or the record shown and what was typed: it goes once that is another.
 * The functions of a drawing still belong to what it showed.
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
  // Without a subject it is about what is drawn next: whoever reports a success may empty the form with it.
  const [held, setHeld] = useState({ text: '', subject: subject as object | null });
  if (!held.subject) setHeld({ ...held, subject });

  const say = (text: string) => setHeld({ text, subject: null });
  const isShown = () => shown.current === subject;
  return {
    text: held.subject === subject ? held.text : '',
    say,
    isShown,
    /** False once the screen or the sheet has gone. */
    isOpen: () => shown.current !== null,
    /** An alert tells whoever has gone on to something else, or has left. */
    fail(error: unknown, fallback: string) {
      if (isShown()) say(errorText(error, fallback));
      else alertError('操作没有成功', error, fallback);
    },
  };
}
