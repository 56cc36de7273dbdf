/** Where the stand-in backend listens: it serves the page itself, or stands beside the development server. */
export function standInBase(port?: string): string {
  return port ? `${location.protocol}//${location.hostname}:${port}` : location.origin;
}
