import path from 'node:path';

/** Where the source maps of a browser build are kept: outside it, since they are not for serving. */
export const sourceMapsOf = (appDir: string) =>
  path.resolve(import.meta.dirname, '../../.cache/source-maps', path.basename(appDir));
