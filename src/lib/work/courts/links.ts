/*
 * Builds the routes that court screens open, as plain paths or as a pathname with params. Ids
 * become text in the params, and an occupant's kind decides which detail page is opened.
 */
import type { Href } from 'expo-router';

import type { Portal } from '@/lib/workSession/workspaces';

import type { SlotOccupant } from './occupancy';

export const GRID_HREF = '/work/sales/spaces';
export const NEW_CLASS_HREF = '/work/store/schedule-new';

export const spaceOrderHref = (id: number): Href => ({
  pathname: '/work/store/space-order-detail',
  params: { id: String(id) },
});

export const memberOrdersHref = (memberId: number): Href => ({
  pathname: '/work/store/space-orders',
  params: { memberId: String(memberId) },
});

export function occupantHref(
  { kind, id }: SlotOccupant,
  portal: Portal | null,
  stadiumId: number,
  date: string,
): Href {
  // Any portal but 'sales', null included, leads to the store's page.
  if (kind === 'schedule') {
    return portal === 'sales' ? `/work/sales/schedule/${id}` : `/work/store/schedule/${id}`;
  }
  return {
    pathname: '/work/sales/play-detail',
    params: { id: String(id), date, stadiumId: String(stadiumId) },
  };
}
