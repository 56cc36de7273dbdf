/**
 * A package whose native half may be missing, as in Expo Go: it then fails as it loads, and this answers null.
 * Call it at the top of a module. Anywhere else the bundler's `require` reports the failure as fatal.
 */
export function ifLinked<T>(load: () => T): T | null {
  try {
    return load();
  } catch {
    return null;
  }
}
