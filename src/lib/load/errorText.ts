/** What to tell the user about a failure: its own message, else the fallback. */
export function errorText(error: unknown, fallback: string): string {
  return (error instanceof Error && error.message) || fallback;
}
