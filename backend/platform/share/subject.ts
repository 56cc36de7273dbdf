/*
 * Gathers the share and legal routes and the invite levers into one subject for the server.
 * Loading it also registers the venue preview, which the share page looks up by kind when a link
 * is opened.
 */
import { readFile } from 'node:fs/promises';

import { stores } from '../../core/stores.ts';
import type { Subject } from '../../http/subject.ts';
import { inviteLevers, inviteRoutes } from './inviteRoutes.ts';
import { legalPage } from './legal.ts';
import { LOGO_PATH, previewShared, sharePage } from './pages.ts';

previewShared('venue', (id) => {
  const store = stores.get(Number(id));
  // An unknown store gives undefined, which the share page answers with its 404.
  return store && { title: store.name, description: store.city + store.address, cover: store.cover };
});

const LOGO_HEADERS = { 'content-type': 'image/png', 'cache-control': 'public, max-age=86400' };

export const share: Subject = {
  levers: inviteLevers,
  routes: {
    ...inviteRoutes,
    'GET /v1/platform/share/page/:kind/:id': sharePage,
    // Keyed by the same constant that the pages use as image source, so the two cannot drift
    // apart.
    [`GET ${LOGO_PATH}`]: async () =>
      new Response(await readFile(new URL('../../pictures/app-logo.png', import.meta.url)), {
        headers: LOGO_HEADERS,
      }),
    'GET /v1/platform/legal/terms': () => legalPage('用户协议', 'terms'),
    'GET /v1/platform/legal/privacy': () => legalPage('隐私政策', 'privacy'),
  },
};
