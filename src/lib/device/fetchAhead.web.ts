// Safari does not tell when it is idle.
const whenIdle = (run: () => void) =>
  typeof requestIdleCallback === 'function' ? requestIdleCallback(run) : setTimeout(run, 300);

/** Fetches code in turn, each piece once the browser is idle. Answers how to call off the rest. */
export function fetchAhead(loads: readonly (() => Promise<unknown>)[]): () => void {
  let wanted = true;
  async function run() {
    for (const load of loads) {
      await new Promise<void>(whenIdle);
      if (!wanted) return;
      await load();
    }
  }
  // What did not arrive is asked for again by the screen that needs it.
  run().catch(() => {});
  return () => {
    wanted = false;
  };
}
