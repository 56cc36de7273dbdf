import { moved } from '@/lib/format/moved';
import { clamp } from '@/lib/format/number';
import { toggleOption } from '@/lib/work/kit/options';
import type { WorkspaceKey } from '@/lib/workSession/workspaces';

import type { WorkMenuItem, WorkMenuKey } from './menu';

/** How many common functions the home shows. The list itself may be longer. */
export const COMMON_MENU_LIMIT = 7;

/** Null while nothing is stored. An empty list is a choice, and no default replaces it. */
export type CommonMenuSelection = string[] | null;

const STORE_DEFAULTS: WorkMenuKey[] = [
  'schedules',
  'spaces',
  'plays',
  'recharge',
  'member-cards',
  'members',
  'trials',
];

const DEFAULT_KEYS: Record<WorkspaceKey, WorkMenuKey[]> = {
  owner: [],
  manager: STORE_DEFAULTS,
  academic: STORE_DEFAULTS,
  advisor: ['recharge', 'member-cards', 'mine', 'members', 'courses', 'trials', 'spaces'],
  coach: ['schedules', 'growth', 'trials', 'reviews', 'review'],
  finance: ['finance', 'daily', 'payments', 'refunds', 'approvals', 'financial-docs', 'invoices'],
  hr: ['hr-employees', 'hr-cases', 'hiring', 'hr-candidates', 'hr-attendance', 'hr-payroll', 'staff'],
  operations: ['records', 'new-lead', 'customers', 'public', 'trials', 'members', 'calls'],
};

export function resolveCommonMenu(
  keys: CommonMenuSelection,
  visible: readonly WorkMenuItem[],
  workspace: WorkspaceKey,
): WorkMenuItem[] {
  const items = (keys ?? DEFAULT_KEYS[workspace]).flatMap(
    (key) => visible.find((item) => item.key === key) ?? [],
  );
  return !keys && items.length === 0 ? visible.slice(0, COMMON_MENU_LIMIT) : items;
}

/**
 * The list to store after an edit. Keys that the editor could not show (a right withdrawn for now, a screen
 * that only another version of the app has) keep their places, and the edited ones fill the others in order.
 */
export function withHiddenKeys(
  edited: readonly string[],
  before: readonly string[],
  visible: readonly Pick<WorkMenuItem, 'key'>[],
): string[] {
  const isVisible = (key: string) => visible.some((item) => item.key === key);
  const unplaced = [...edited];
  const placed = before.flatMap((key) => (isVisible(key) ? unplaced.splice(0, 1) : key));
  return [...new Set([...placed, ...unplaced])];
}

export const toggleCommonKey = toggleOption<string>;

export const moveCommonKey = moved<string>;

/** The slot that a row lands in after it was dragged `offset` points. Exactly half a row counts downward. */
export function dragTargetIndex(index: number, offset: number, rowHeight: number, count: number): number {
  if (count <= 0 || rowHeight <= 0) return index;
  return clamp(index + Math.round(offset / rowHeight), 0, count - 1);
}

export interface RowDrag {
  from: number;
  to: number;
}

/** By how many rows another row makes way for the dragged one. */
export function dragShift(index: number, { from, to }: RowDrag): number {
  if (from < index && index <= to) return -1;
  return to <= index && index < from ? 1 : 0;
}
