import { useEffect, useRef, useState, type ReactNode } from 'react';
import { Text } from 'react-native';

import { alertError } from '@/lib/dialog/alerts';
import { isRefusal, Unconfirmed } from '@/lib/http/refusal';
import { errorText } from '@/lib/load/errorText';
import { useWhenShown } from '@/lib/load/shown';
import { useAction } from '@/lib/load/useAction';
import { usePerKey, type LoadKey } from '@/lib/load/usePerKey';

import { HrFeedback } from '../hr/HrFeedback';
import { blockStyles } from '../hr/blockStyles';

export interface WorkflowAction {
  /** Holds from the start of a run until its reload has ended. */
  busy: boolean;
  /** Ends with the answer: what closes during the reload loses nothing. */
  sending: boolean;
  error: string;
  message: string;
  /** In place of the saved note too. */
  setError(error: string): void;
  /**
   * Never fails, and does nothing while another run is under way. `after` follows a success, unless the form was left
   * meanwhile; `texts` replace the form's for this run.
   */
  run(action: () => Promise<unknown>, after?: () => void, texts?: WorkflowTexts): Promise<void>;
  /** The error box and the saved note, for the foot of a form. False without either. */
  feedback: ReactNode;
}

interface WorkflowTexts {
  /** Shown after a success; empty for no note. */
  saved?: string;
  /** The error of a failure that has no message. */
  fallback?: string;
}

/** The failure is already on the screen. */
const quietly = async (reload: () => unknown) => {
  try {
    await reload();
  } catch {
    // What was there before stays.
  }
};

const NOTHING = { error: '', message: '', subject: {} as object | null };

/**
 * One change at a time, reported inside the form instead of by an alert, and followed by `reload`. What it reports is
 * about `about`, such as the month or the record shown and what is typed: it goes once that is another.
 */
export function useWorkflowAction(
  about: LoadKey,
  reload: () => unknown,
  formTexts?: WorkflowTexts,
): WorkflowAction {
  const guarded = useAction();
  const whenShown = useWhenShown();
  const subject = usePerKey(about, () => ({}));
  /** Null once the form has gone. */
  const shown = useRef<object | null>(null);
  useEffect(() => {
    shown.current = subject;
    return () => {
      shown.current = null;
    };
  }, [subject]);
  const [sending, setSending] = useState(false);
  const [held, setHeld] = useState(NOTHING);
  // A success may empty the form in the same moment: it is about what is shown next.
  if (!held.subject) setHeld({ ...held, subject });
  const { error, message } = !held.subject || held.subject === subject ? held : NOTHING;

  const report = (outcome: { error: string } | { message: string }) =>
    setHeld((before) => ({ ...before, ...outcome, subject: null }));
  const setError = (text: string) => setHeld({ error: text, message: '', subject: null });

  async function run(action: () => Promise<unknown>, after?: () => void, texts?: WorkflowTexts) {
    const { saved = '已保存', fallback = '操作失败，请重试' } = { ...formTexts, ...texts };
    let isMade = false;
    await guarded.run({
      async request() {
        setError('');
        const answer = action();
        setSending(true);
        await answer.finally(() => setSending(false));
        isMade = true;
        if (after) whenShown(() => shown.current && after());
        if (shown.current === subject) report({ message: saved });
        await reload();
      },
      async onError(failure) {
        // What was saved stays reported as saved if only the reload failed.
        if (isMade || shown.current === subject) report({ error: errorText(failure, fallback) });
        else alertError('操作没有成功', failure, fallback);
        // Mostly a colleague was faster, or the change was made all the same.
        if (isRefusal(failure) || failure instanceof Unconfirmed) await quietly(reload);
      },
    });
  }

  const feedback = !!(error || message) && (
    <>
      <HrFeedback error={error} />
      {!!message && (
        <Text aria-live="polite" style={blockStyles.muted}>
          {message}
        </Text>
      )}
    </>
  );

  return { busy: guarded.busy, sending, error, message, setError, run, feedback };
}
