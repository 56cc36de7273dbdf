/*
 * Names, for the routes that change calls and lines, somebody who may use each and somebody who
 * may not, with the ids to try it on.
 */
import { PEOPLE } from '../../core/cast.ts';
import type { Guards } from '../../testing/guards.ts';
import { CALL, EXTENSION, HOST } from './cast.ts';

const { owner, manager, academic, advisor } = PEOPLE;
/**
 * Shared by the three extension routes, which the same people may use.
 */
const keeping = { by: manager, notBy: academic };

export const GUARDS: Guards = {
  'PATCH /api/ccc/numbers/:id': { by: owner, notBy: manager, values: { id: HOST.frontDesk.id } },
  'POST /api/ccc/extensions': { ...keeping, values: { numberId: HOST.frontDesk.id } },
  'PATCH /api/ccc/extensions/:id': { ...keeping, values: { id: EXTENSION.sales } },
  'DELETE /api/ccc/extensions/:id': { ...keeping, values: { id: EXTENSION.sales } },
  'POST /api/ccc/records/:id/transcribe': { by: manager, notBy: advisor, values: { id: CALL.notAnalysed } },
};
