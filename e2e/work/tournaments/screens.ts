import { PEOPLE } from '../../../backend/core/cast.ts';
import { CUP } from '../../../backend/work/tournaments/cast.ts';
import type { Screens } from '../../testing/examples.ts';

const { advisor, manager } = PEOPLE;

export const SCREENS: Screens = {
  '/work/sales/tournaments': { as: manager },
  '/work/sales/tournament/[id]': { as: manager, params: { id: CUP.entered } },
  '/work/sales/tournament-publish': { as: manager },
  '/work/sales/tournament-edit': { as: manager, params: { id: CUP.empty } },
  '/work/sales/tournament-board': { as: advisor },
};
