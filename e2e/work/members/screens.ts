/*
 * Maps the member routes to the role that opens each: the advisor for the own list, file and phone
 * change, the manager for the store's screens, the menu and editing, all on one member.
 */
import { PEOPLE } from '../../../backend/core/cast.ts';
import { MEMBER } from '../../../backend/work/members/cast.ts';
import type { Screens } from '../../testing/examples.ts';

const { advisor, manager } = PEOPLE;
const { id } = MEMBER.keen;

export const SCREENS: Screens = {
  '/work/sales/members': { as: advisor },
  '/work/store/members': { as: manager },
  '/work/sales/member/[id]': { as: advisor, params: { id } },
  '/work/store/member/[id]': { as: manager, params: { id } },
  '/work/sales/member-ops': { as: manager },
  '/work/sales/member-edit': { as: manager, params: { memberId: id } },
  '/work/sales/member-phone': { as: advisor, params: { memberId: id } },
};
