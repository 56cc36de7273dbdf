/** "Something changed, reload". A subject exports one for each kind of record that several screens show. */
interface Signal {
  announce(): void;
  /** For stores. Screens listen by `reloadOn` or `useReload`. Answers how to stop. */
  listen(listener: () => unknown): () => void;
}

export type Signals = Signal | readonly Signal[];

export const eachSignal = (signals: Signals = []): readonly Signal[] => [signals].flat();

export function createSignal(): Signal {
  const listeners = new Set<() => unknown>();
  return {
    announce: () => listeners.forEach((listener) => listener()),
    listen(listener) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}
