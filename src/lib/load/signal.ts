/**
 * Tells screens that a record has changed, so that they reload. A subject exports one for each kind of record that
 * several screens show. With `News` it says what has changed, for listeners that need no reload.
 */
interface Signal<News extends unknown[] = []> {
  announce(...news: News): void;
  /** For stores. Screens listen by `reloadOn` or `useReload`. Answers how to stop. */
  listen(listener: (...news: News) => unknown): () => void;
  isHeard(): boolean;
}

export type Signals = Signal | readonly Signal[];

export const eachSignal = (signals: Signals = []): readonly Signal[] => [signals].flat();

export function createSignal<News extends unknown[] = []>(): Signal<News> {
  const listeners = new Set<(...news: News) => unknown>();
  return {
    isHeard: () => listeners.size > 0,
    announce: (...news) => listeners.forEach((listener) => listener(...news)),
    listen(listener) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}
