/*
 * Calls the routes for item purchases, inventory tasks and the alert line. Lists go through the
 * parsers of the supplies types. The two purchase posts share keyed, which tells workHttp how to
 * draw a request key and add it to the body.
 */
import { workHttp } from '@/lib/http/workClient';

import { hrBase, seenInSection } from '../hrApi';
import { purchaseKey, type PurchaseBody } from './rules';
import { parseInventoryTask, parsePurchase } from './types';

const itemPath = (itemId: number) => `${hrBase('items')}/${itemId}`;

const keyed = (body: PurchaseBody) => ({
  // Copies the body, so the caller's object is left without the key.
  withKey: (requestKey: string) => ({ ...body, requestKey }),
  drawKey: purchaseKey,
  ...seenInSection('items'),
});

export const suppliesApi = {
  purchases: (itemId: number) => workHttp.getAll(`${itemPath(itemId)}/purchases`, parsePurchase),
  request: (itemId: number, body: PurchaseBody) =>
    workHttp.post(`${itemPath(itemId)}/purchases`, body, keyed(body)),
  receive: (itemId: number, purchaseId: string, body: PurchaseBody) =>
    workHttp.post(`${itemPath(itemId)}/purchases/${purchaseId}/receive`, body, keyed(body)),
  tasks: () => workHttp.getAll('/api/hr/inventory-tasks', parseInventoryTask),
  setMinimum: (itemId: number, minimum: number) => workHttp.patch(itemPath(itemId), { minimum }),
};
