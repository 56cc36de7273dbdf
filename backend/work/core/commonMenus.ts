/*
 * Keeps each post's chosen menu keys per workspace, in memory, so they last only as long as the
 * process.
 */
import { refuse } from '../../core/refusal.ts';
import type { Workspace } from '../../core/staff.ts';
import { requireStaffAccount } from '../../http/rights.ts';
import type { Routes } from '../../http/subject.ts';

/** By staff id. The keys are the app's own: the backend only keeps them. */
const menus = new Map<number, Partial<Record<Workspace, string[]>>>();

const isKey = (value: unknown): value is string => typeof value === 'string' && value !== '';

export const commonMenuRoutes: Routes = {
  'GET /api/staff/me/common-menu': (call) => ({
    workspaces: menus.get(requireStaffAccount(call).id) ?? {},
  }),

  'PUT /api/staff/me/common-menu'(call) {
    const staff = requireStaffAccount(call);
    const workspace =
      staff.workspaces.find((key) => key === call.text('workspace')) ?? refuse('无权使用该工作台', 403);
    const { keys } = call.values;
    // Checked before the write, so a bad list leaves the old one intact. An empty list passes and
    // clears the workspace.
    if (!Array.isArray(keys) || !keys.every(isKey)) refuse('常用功能格式不正确');
    // Other workspaces keep their lists. Repeated keys collapse to their first place: a, b, a
    // becomes a, b.
    menus.set(staff.id, { ...menus.get(staff.id), [workspace]: [...new Set(keys)] });
  },
};
