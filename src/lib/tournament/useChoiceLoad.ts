import { useState } from 'react';

import { useLoad } from '@/lib/load/useLoad';

interface ChoiceLoadOptions<Choice, Reply> {
  /** Whose records they are. Nothing is asked for while one of the ids is 0. */
  ids?: number[];
  /** What is asked for first. An empty part is left to the backend. */
  first: Choice;
  /** The choice with its empty parts filled as this reply filled them. */
  complete: (choice: Choice, reply: Reply) => Choice;
}

/**
 * Loads what a day, a court or a round holds. Where the backend picked one, its pick becomes the screen's choice, and
 * is requested again by name while the reply is shown. A reply for an earlier choice is dropped.
 */
export function useChoiceLoad<Choice extends Record<string, string | number>, Reply>(
  request: (choice: Choice) => Promise<Reply>,
  { ids = [], first, complete }: ChoiceLoadOptions<Choice, Reply>,
) {
  const [asked, setAsked] = useState<{ choice: Choice; atHand?: Reply }>({ choice: first });
  const [latest, setLatest] = useState<Reply | null>(null);
  const { choice } = asked;

  const load = useLoad(() => request(choice), [...ids, ...Object.values(choice)], {
    enabled: ids.every(Boolean),
    initial: () => asked.atHand,
    onLoaded(reply) {
      setLatest(reply);
      setAsked((now) => (now === asked ? { choice: complete(choice, reply), atHand: reply } : now));
    },
  });

  return {
    load,
    choice,
    choose: (change: Partial<Choice>) => setAsked((now) => ({ choice: { ...now.choice, ...change } })),
    /** The last reply, whichever choice it was for: the chips stay while another one loads. */
    latest: load.data ?? latest,
  };
}
