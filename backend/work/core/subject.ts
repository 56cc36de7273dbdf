/*
 * Joins the inbox, menu, catalog and directory routes into one subject. Route keys must differ
 * between them, as a later spread replaces an equal key.
 */
import type { Subject } from '../../http/subject.ts';
import { catalogRoutes } from './catalog.ts';
import { commonMenuRoutes } from './commonMenus.ts';
import { directoryRoutes } from './directory.ts';
import { inboxLevers, inboxRoutes } from './inbox.ts';
import { seedInbox } from './seedInbox.ts';

export const workCore: Subject = {
  seed: seedInbox,
  routes: { ...inboxRoutes, ...commonMenuRoutes, ...catalogRoutes, ...directoryRoutes },
  levers: inboxLevers,
};
