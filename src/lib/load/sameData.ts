/** Whether two replies say the same. Anything but plain records, lists and values counts as different. */
export function sameData(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true;
  if (typeof a !== 'object' || typeof b !== 'object' || !a || !b) return false;
  const kind: unknown = Object.getPrototypeOf(a);
  const isPlain = kind === Object.prototype || kind === Array.prototype;
  if (!isPlain || kind !== Object.getPrototypeOf(b)) return false;
  const entries = Object.entries(a);
  const others = b as Record<string, unknown>;
  return (
    entries.length === Object.keys(b).length &&
    entries.every(([name, value]) => name in others && sameData(value, others[name]))
  );
}
