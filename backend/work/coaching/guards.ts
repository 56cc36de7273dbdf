/*
 * Lists the writing routes of growth records and reviews, each with a person who may call it, one
 * who may not, and the values to call it with.
 */
import { PEOPLE } from '../../core/cast.ts';
import { growthRecords } from '../../platform/training/records.ts';
import type { Guards } from '../../testing/guards.ts';
import { GROWTH, REVIEW } from './cast.ts';

const { advisor, coach } = PEOPLE;
/**
 * Looked up while the module loads, so the records must be seeded before this import.
 */
const { seat, template } = growthRecords.need(GROWTH.empty);

const writing = { by: coach, notBy: advisor, values: { id: GROWTH.empty } };
const answering = { by: coach, notBy: advisor, values: { id: REVIEW.fiveStars } };

export const GUARDS: Guards = {
  'POST /api/growth/records': { ...writing, values: { scheduleOrderId: seat.id } },
  'POST /api/growth/records/ai': { ...writing, values: { growthTplId: template.id } },
  'PATCH /api/growth/records/:id': writing,
  'POST /api/growth/records/:id/status': writing,
  'POST /api/growth/records/:id/polish': writing,
  'POST /api/crm/reviews/:id/reply': answering,
  'POST /api/crm/reviews/:id/status': answering,
};
