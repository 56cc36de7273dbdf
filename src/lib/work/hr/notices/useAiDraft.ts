/*
 * Lets the AI write a notice's content while the form keeps owning the text. `write` sends the
 * title and the points, then stores the draft with the points it came from; comparing that text
 * with the content shows whether the draft is still unedited. Typing has to go through `type`,
 * because that is how a running request learns of it.
 */
import { useRef, useState } from 'react';

import { errorText } from '@/lib/load/errorText';
import { useAction } from '@/lib/load/useAction';
import { useReport } from '@/lib/load/useReport';

import { noticeApi } from './api';
import { noticeDraftPoints, showsAiDraft, type NoticeAiDraft, type NoticeForm } from './form';

export type AiDrafting = ReturnType<typeof useAiDraft>;

/** A notice's content, typed or drafted. A draft never replaces what was typed while it was being written. */
export function useAiDraft({ category, title, content }: NoticeForm, setContent: (content: string) => void) {
  const action = useAction();
  const [last, setLast] = useState<NoticeAiDraft | null>(null);
  const error = useReport([category, title]);
  // A ref, because the request reads it after waiting; a state value would still be the one from
  // the render that started it.
  const typedMeanwhile = useRef(false);
  const shown = showsAiDraft(content, last) ? last : null;

  async function request() {
    // Taken before the wait, so the points match the content at the moment of the request.
    const points = noticeDraftPoints(content, last);
    // Reset before the request starts, so only typing during the wait counts.
    typedMeanwhile.current = false;
    error.say('');
    const text = await noticeApi.draft(category, title.trim(), points);
    // Throwing here skips both setters, so the typed text stays and the previous draft is still
    // remembered.
    if (typedMeanwhile.current) throw new Error('你刚才改了内容，这次 AI 写的没有覆盖进去，可以再点一次。');
    // Both are set together: the draft counts as applied only while the content equals the stored
    // text.
    setLast({ points, text });
    setContent(text);
  }

  return {
    busy: action.busy,
    error: error.text,
    /** Whether the content is the AI's draft, unedited. */
    applied: shown !== null,
    canRestore: !!shown?.points && !action.busy,
    write: () =>
      action.run({
        request,
        onError: (failure) => error.say(errorText(failure, 'AI 帮写没有成功，请稍后再试，或先自己填写。')),
      }),
    type(typed: string) {
      typedMeanwhile.current = true;
      setContent(typed);
    },
    // Puts the writer's points back and drops the draft, so the next `write` starts from the
    // restored text. With no draft shown, the content stays as it is.
    restore() {
      setContent(shown?.points ?? content);
      setLast(null);
    },
    forget: () => setLast(null),
  };
}
