import { refuse } from '../../core/refusal.ts';
import { toHundredths } from '../../core/sums.ts';
import type { Call } from '../../http/subject.ts';

/** A row for each key, in the order in which the keys are met. */
export const rowsBy = <Item, Key, Row>(
  items: readonly Item[],
  keyOf: (item: Item) => Key,
  rowOf: (key: Key, items: Item[]) => Row,
): Row[] => [...Map.groupBy(items, keyOf)].map(([key, some]) => rowOf(key, some));

export const percentOf = (part: number, whole: number) =>
  whole > 0 ? toHundredths((part * 100) / whole) : 0;

export const monthOf = ({ day }: { day: string }) => day.slice(0, 7);

/** Whole cents in equal parts; the first takes what is left over. */
export const centsShare = (cents: number, parts: number, position: number) =>
  Math.floor(cents / parts) + (position === 0 ? cents % parts : 0);

/** The grouping that the call's `dim` names. */
export function dimensionAsked<Grouping>(call: Call, groupings: Record<string, Grouping>): Grouping {
  const dim = call.text('dim');
  return (Object.hasOwn(groupings, dim) && groupings[dim]) || refuse('不支持该统计维度');
}
