import { usePerKey } from './usePerKey';

/**
 * How often another value has taken the place of one that was there. The first one, and the same one again, do not
 * count. As an owner for `useStateOf` it keeps what was typed for one customer from the next.
 */
export const useReplacements = (value: unknown): number =>
  usePerKey<{ value: unknown; count: number }>([value], (before) => ({
    value,
    count: (before?.count ?? 0) + (before?.value ? 1 : 0),
  })).count;
