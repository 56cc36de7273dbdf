/*
 * Gives, for the trial routes that write, somebody who may call them, somebody who may not, and
 * values naming seeded records. Booking also needs a member, so it extends the lesson's values
 * instead of replacing them.
 */
import { PEOPLE } from '../../core/cast.ts';
import type { Guards } from '../../testing/guards.ts';
import { STUDENT } from '../plans/cast.ts';
import { TRIAL, TRIAL_LESSON } from './cast.ts';

const { manager, finance } = PEOPLE;

const onLesson = { by: manager, notBy: finance, values: { scheduleId: TRIAL_LESSON.tomorrow } };
const onTrial = { by: manager, notBy: finance, values: { id: TRIAL.paid.id } };

export const GUARDS: Guards = {
  'POST /api/trials/attachments': onLesson,
  'POST /api/trials/voucher-preview': onLesson,
  'POST /api/trials/book': { ...onLesson, values: { ...onLesson.values, memberId: STUDENT.seated.id } },
  'PATCH /api/trials/:id': onTrial,
  'POST /api/trials/:id/payment': onTrial,
};
