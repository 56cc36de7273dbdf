import { PEOPLE, STORE } from '../../backend/core/cast.ts';
import { LESSON, LESSON_ORDER } from '../../backend/platform/course/cast.ts';
import { FEEDBACK, GROWTH_RECORD } from '../../backend/platform/training/cast.ts';
import type { Screens } from '../testing/examples.ts';

const { regular, newcomer, rival } = PEOPLE;
const sid = STORE.chaoyang;

export const SCREENS: Screens = {
  '/alternate': { as: regular },
  '/course/[id]': { as: regular, params: { id: LESSON.open, sid } },
  '/course/browse': { as: regular },
  '/course/my': { as: regular },
  '/course/my-reviews': { as: regular },
  '/course/pending': { as: regular, params: { sid } },
  '/course/review': { as: regular, params: { sid, orderId: LESSON_ORDER.attended } },
  '/coach/[id]': { as: null, params: { id: 1 } },
  '/coach/book': { as: regular, params: { id: 1 } },
  '/training/feedback': { as: regular },
  '/training/feedback-detail': { as: regular, params: { id: FEEDBACK.latest, sid } },
  '/training/growth': { as: regular },
  '/training/growth-detail': { as: regular, params: { id: GROWTH_RECORD.latest, sid } },
  '/trial/apply': { as: newcomer, params: { sid } },
  '/trial/status': { as: regular, params: { sid: STORE.wangjing } },
  '/identity': { as: rival },
  '/identity/apply': { as: newcomer, params: { role: 'coach' } },
  '/merchant-apply': { as: null },
};
