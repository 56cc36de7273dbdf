import type { Href } from 'expo-router';

import { memberBase } from '@/lib/work/leads/links';
import type { Portal } from '@/lib/workSession/workspaces';

export const invoiceDetailHref = (cardId: number, invoiceId: number): Href =>
  `/work/sales/invoice-detail?cardId=${cardId}&invoiceId=${invoiceId}`;

/** The card, with its invoice sheet open. */
export const reapplyHref = (portal: Portal | null, cardId: number): Href =>
  `${memberBase(portal)}/member-card/${cardId}?openInvoice=1`;
