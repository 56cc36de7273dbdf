/** All the code of an installed app is on the phone already. */
export function fetchAhead(_loads: readonly (() => Promise<unknown>)[]): () => void {
  return () => {};
}
