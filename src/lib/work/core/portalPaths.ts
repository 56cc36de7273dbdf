import type { Portal } from '@/lib/workSession/workspaces';

/** Where the screens that the portals share stand. Head office uses the store's. */
export const portalBase = (portal: Portal | null) =>
  portal === 'coach' || portal === 'sales' ? `/work/${portal}` : '/work/store';

/** Sales and head office choose a store on the screen; the store portal's travels in a header. */
export const choosesStore = (portal: Portal | null) => portal === 'sales' || portal === 'hq';

/** A list's `stadiumId`. None is sent for all stores (null). */
export const storeParam = (portal: Portal | null, chosen: number | null) =>
  choosesStore(portal) ? (chosen ?? undefined) : undefined;
