import { useState, type ReactNode } from 'react';
import { Text } from 'react-native';

import { errorText } from '@/lib/load/errorText';
import { useAction } from '@/lib/load/useAction';
import type { LoadKey } from '@/lib/load/usePerKey';
import { useReport } from '@/lib/load/useReport';

import { HrFeedback } from '../hr/HrFeedback';
import { blockStyles } from '../hr/blockStyles';

export interface WorkflowAction {
  /** True from the start of a run until its reload has ended. */
  busy: boolean;
  /** True until the answer arrives. A sheet may close after that, even while the reload runs. */
  sending: boolean;
  error: string;
  message: string;
  /** Also replaces the saved note. */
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

/**
 * One change at a time, reported inside the form unless its outcome is unknown, and followed by `reload`. Its messages
 * belong to `about`, such as the month or the record shown and what is typed, and disappear when that changes. If
 * `reload` answers true, it has closed the form: an error is then told again, since all looks as after a success.
 */
export function useWorkflowAction(
  about: LoadKey,
  reload: () => unknown,
  formTexts?: WorkflowTexts,
): WorkflowAction {
  const guarded = useAction();
  const error = useReport(about);
  const message = useReport(about);
  const [sending, setSending] = useState(false);

  function setError(text: string) {
    error.say(text);
    message.say('');
  }

  async function run(action: () => Promise<unknown>, after?: () => void, texts?: WorkflowTexts) {
    const { saved = '已保存', fallback = '操作失败，请重试' } = { ...formTexts, ...texts };
    let isMade = false;
    let shownFailure: unknown;
    await guarded.run({
      async request() {
        setError('');
        const answer = action();
        setSending(true);
        await answer.finally(() => setSending(false));
      },
      isStill: message.isShown,
      onDone() {
        isMade = true;
        if (error.isOpen()) after?.();
        if (message.isShown()) message.say(saved);
      },
      onError(failure) {
        if (error.isShown()) shownFailure = failure;
        error.fail(failure, fallback);
      },
      async reload() {
        try {
          const hasClosedForm = (await reload()) === true;
          if (hasClosedForm && shownFailure) error.fail(shownFailure, fallback);
        } catch (failure) {
          // After a failed change, its own error stays on the screen.
          if (isMade) error.say(errorText(failure, fallback));
        }
      },
    });
  }

  const feedback = !!(error.text || message.text) && (
    <>
      <HrFeedback error={error.text} />
      {!!message.text && (
        <Text aria-live="polite" style={blockStyles.muted}>
          {message.text}
        </Text>
      )}
    </>
  );

  return {
    busy: guarded.busy,
    sending,
    error: error.text,
    message: message.text,
    setError,
    run,
    feedback,
  };
}
