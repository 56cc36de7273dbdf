import { sameData } from '@/lib/load/sameData';
import { useKept } from '@/lib/load/useKept';
import type { WorkMemberCard } from '@/lib/work/cards/types';

import type { OpFormProps } from './useOpSubmit';

/**
 * For a form that sets figures of a card anew, which are right only for the card that the user has seen. It follows the
 * card until something is typed. `hasMoved` compares with the card read anew, and shows that one if it differs.
 */
export function useSeenFigures<Form extends object>(
  { type, card: latest }: OpFormProps,
  figuresOf: (card: WorkMemberCard) => Form,
) {
  const [held, setHeld] = useKept<{ card: WorkMemberCard; form: Form } | null>(type, null);
  const { card, form } = held ?? { card: latest, form: figuresOf(latest) };
  return {
    card,
    form,
    change: (fields: Partial<Form>) => setHeld({ card, form: { ...form, ...fields } }),
    hasMoved(now: WorkMemberCard) {
      const moved = !sameData(figuresOf(now), figuresOf(card));
      if (moved) setHeld({ card: now, form: figuresOf(now) });
      return moved;
    },
  };
}
