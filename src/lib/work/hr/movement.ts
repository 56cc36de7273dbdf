import { hrOptions } from '@/lib/work/kit/options';

import { STOCK_ACTIONS } from './labels';
import { offeredChoice } from './rules';
import { staffOptions } from './texts';
import { typedNumber } from './typedNumber';
import type { HrItem, HrPersonOption } from './types';

interface MovementDraft {
  action: string;
  quantity: string;
  staffId: string;
}

export const movementKey = (itemId: number) =>
  `app:${itemId}:${Date.now()}:${Math.random().toString(36).slice(2)}`;

export const stockActionOptions = ({ returnable }: HrItem) =>
  hrOptions(STOCK_ACTIONS).filter(({ value }) => !returnable || value !== 'consume');

const STAFF_ACTIONS = ['issue', 'return', 'consume', 'loss'];

/** The people to choose from; null for a movement without a person. Staff who have left can only give things back. */
export const movementStaff = (action: string, people: readonly HrPersonOption[]) =>
  STAFF_ACTIONS.includes(action) ? staffOptions(people, { withLeavers: action !== 'issue' }) : null;

export type MovementBody = ReturnType<typeof movementBody>;

/** Throws words for the user. */
export const movementBody = (
  { action, quantity, staffId }: MovementDraft,
  people: readonly HrPersonOption[],
  reason: string,
) => ({
  action,
  quantity: typedNumber(quantity, '数量'),
  reason,
  staffId: Number(offeredChoice(staffId, movementStaff(action, people) ?? [])) || undefined,
});
