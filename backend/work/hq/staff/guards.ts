/*
 * Names, for each route that opens or changes a staff account, someone who may call it and someone
 * who may not, with the values for the request.
 */
import { PEOPLE, STORE } from '../../../core/cast.ts';
import type { Guards } from '../../../testing/guards.ts';
import { ACADEMIC_STAFF_ID } from './cast.ts';

const { hr, finance, manager, academic } = PEOPLE;

const placement = { role: 'academic', stadiumScope: [STORE.chaoyang] };
/**
 * The id stands for the :id in the last three paths.
 */
const values = { id: ACADEMIC_STAFF_ID, name: academic.name, ...placement };

export const GUARDS: Guards = {
  'POST /api/staff': { by: hr, notBy: finance, values: placement },
  'PATCH /api/staff/:id': { by: manager, notBy: academic, values },
  'POST /api/staff/:id/workspace-store-gaps': { by: hr, notBy: finance, values },
  'POST /api/staff/:id/role': { by: hr, notBy: manager, values },
};
