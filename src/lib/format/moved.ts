/** The list with one item at another place. A place outside the list changes nothing. */
export function moved<T>(items: readonly T[], from: number, to: number): T[] {
  const result = [...items];
  if (from in items && to in items) result.splice(to, 0, ...result.splice(from, 1));
  return result;
}
