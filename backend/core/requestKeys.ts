const answers = new Map<string, unknown>();

/**
 * Does `work` once for a request key, and gives every repeat the first answer. A refusal does not use the key up.
 * `scope` says whose key it is and for what, so that nobody gets another's answer. Without a key, `work` always runs.
 */
export function once<T>(scope: readonly (string | number)[], key: string, work: () => T): T {
  if (!key) return work();
  const slot = JSON.stringify([...scope, key]);
  if (answers.has(slot)) return answers.get(slot) as T;
  const answer = work();
  answers.set(slot, answer);
  // Work that is still under way is shared, and forgotten if it fails.
  if (answer instanceof Promise) answer.catch(() => answers.delete(slot));
  return answer;
}
