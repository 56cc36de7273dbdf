import { usePerKey } from './usePerKey';

/**
 * An owner for `useStateOf`: it changes when the customer whom a form serves makes way for the next one, so that nobody
 * gets what was typed for somebody else. The first choice, and the same one again, leave it as it is.
 */
export const useTurn = (customer: unknown): number =>
  usePerKey<{ customer: unknown; turn: number }>([customer], (before) => ({
    customer,
    turn: (before?.turn ?? 0) + (before?.customer ? 1 : 0),
  })).turn;
