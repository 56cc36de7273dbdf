/*
 * Maps the customer routes under /work/sales to the cast member who opens each, with the overdue
 * lead's id as parameter where needed; distribution and tags open as the manager, the rest as the
 * advisor.
 */
import { PEOPLE } from '../../../backend/core/cast.ts';
import { LEAD } from '../../../backend/work/leads/cast.ts';
import type { Screens } from '../../testing/examples.ts';

const { id } = LEAD.overdue;

export const SCREENS: Screens = {
  '/work/sales/customers': { as: PEOPLE.advisor },
  '/work/sales/customer/[id]': { as: PEOPLE.advisor, params: { id } },
  '/work/sales/customer-new': { as: PEOPLE.advisor },
  '/work/sales/customer-follow': { as: PEOPLE.advisor, params: { id } },
  '/work/sales/customer-follows': { as: PEOPLE.advisor, params: { id } },
  '/work/sales/customer-distribute': { as: PEOPLE.manager },
  '/work/sales/customer-tags': { as: PEOPLE.manager },
};
