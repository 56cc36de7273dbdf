import { PEOPLE } from '../../../backend/core/cast.ts';
import { TRIAL, TRIAL_LESSON } from '../../../backend/work/trials/cast.ts';
import type { Screens } from '../../testing/examples.ts';

const { academic, advisor, coach } = PEOPLE;
const params = { scheduleId: TRIAL_LESSON.tomorrow };

export const SCREENS: Screens = {
  '/work/coach/trials': { as: coach },
  '/work/sales/trials': { as: advisor },
  '/work/store/trials': { as: academic },
  '/work/coach/trial-book': { as: coach, params, hint: '没有门店收款权限' },
  '/work/sales/trial-book': { as: advisor, params },
  '/work/store/trial-book': { as: academic, params },
  '/work/sales/trial-detail': { as: advisor, params: { id: TRIAL.converted.id } },
  '/work/sales/trial-edit': { as: academic, params: { id: TRIAL.completed.id } },
  '/work/coach/converted-members': { as: coach },
};
