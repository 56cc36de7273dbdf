/** Storage that only this app can read, encrypted at rest. Every call can fail. */
export interface SecureStorage {
  get(key: string): Promise<string | null>;
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
  /** Tells what another tab of the browser stores under `key`; null for what it removes. A phone has no tabs. */
  watch(key: string, listener: (value: string | null) => void): void;
}
