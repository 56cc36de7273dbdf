import { serveStatic } from '@hono/node-server/serve-static';
import type { Hono, MiddlewareHandler } from 'hono';
import { existsSync } from 'node:fs';
import path from 'node:path';

import { CLIP } from '../core/pictures.ts';
import { settings } from '../settings.ts';

const cached =
  (policy: string): MiddlewareHandler =>
  async (c, next) => {
    await next();
    if (c.res.ok) c.header('cache-control', policy);
  };

/** Object storage answers a video's address with a picture of it when the query asks so. */
export const asksForSnapshot = (url: string) =>
  Boolean(new URL(url).searchParams.get('x-oss-process')?.startsWith('video/snapshot'));

export function servePictures(app: Hono): void {
  for (const { url, cover } of Object.values(CLIP)) {
    app.get(url, async (c, next) => (asksForSnapshot(c.req.url) ? c.redirect(cover) : next()));
  }
  app.get(
    '/pictures/*',
    cached('public, max-age=86400'),
    serveStatic({ root: path.dirname(import.meta.dirname) }),
  );
}

/** The app itself: its files, and its page at every other address, so that each screen survives a reload. */
export function serveApp(app: Hono): void {
  const root = settings.appDir;
  if (!existsSync(root)) {
    const hint =
      'No browser build here: open the address that `npm start` printed, or `npm run build` and restart.';
    app.get('*', (c) => c.text(hint, 404));
    return;
  }
  const files = serveStatic({ root, precompressed: true });
  for (const hashed of ['/_expo/*', '/assets/*']) {
    app.get(hashed, cached('public, max-age=31536000, immutable'), files, (c) => c.notFound());
  }
  // A browser looks for it at every change of address.
  app.get('/favicon.ico', cached('public, max-age=86400'), files);
  app.get('*', cached('no-cache'), serveStatic({ root }), serveStatic({ root, path: 'index.html' }));
}
