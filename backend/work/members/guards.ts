/*
 * Gives each route of the members area one person who may call it, one who may not, and the values
 * that its request needs. Two shared pairs cover ordinary edits and the decisions above them.
 */
import { PEOPLE, STORE } from '../../core/cast.ts';
import { staffOf } from '../../core/staff.ts';
import type { Guards } from '../../testing/guards.ts';
import { MEMBER, PENDING_PHONE_CHANGE } from './cast.ts';

const { advisor, manager, coach, configured } = PEOPLE;
const { id } = MEMBER.keen;

const editing = { by: advisor, notBy: configured };
/**
 * Deleting, assigning and deciding on a new number lie beyond an advisor, who may still edit.
 */
const overseeing = { by: manager, notBy: advisor };

/**
 * The merge names one file on both sides, which mergeFiles refuses once the rights have been
 * passed.
 */
export const GUARDS: Guards = {
  'POST /api/members': { by: advisor, notBy: coach, values: { stadiumId: STORE.chaoyang } },
  'PATCH /api/members/:id': { ...editing, values: { id } },
  'POST /api/members/:id/invalid': { ...editing, values: { id } },
  'POST /api/members/:id/change-phone': { ...editing, values: { id } },
  'POST /api/crm/members/:id/tags': { ...editing, values: { id } },
  'POST /api/crm/members/:id/follows': { ...editing, values: { id } },
  'POST /api/crm/members/merge': { ...editing, values: { fromId: id, toId: id } },
  'DELETE /api/members/:id': { ...overseeing, values: { id } },
  'POST /api/members/batch-assign': {
    ...overseeing,
    values: { memberIds: [id], advisorId: staffOf(advisor).id },
  },
  'POST /api/members/phone-operations/:id/approve': { ...overseeing, values: PENDING_PHONE_CHANGE },
  'POST /api/members/phone-operations/:id/refuse': { ...overseeing, values: PENDING_PHONE_CHANGE },
};
