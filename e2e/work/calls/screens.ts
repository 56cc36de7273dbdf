/*
 * Gives each call screen the person it is opened as and, for detail and edit screens, the id its
 * address needs. The number screens are opened as the owner; detail and edit of the same kind
 * share one id.
 */
import { PEOPLE } from '../../../backend/core/cast.ts';
import { CALL, EXTENSION, HOST } from '../../../backend/work/calls/cast.ts';
import type { Screens } from '../../testing/examples.ts';

export const SCREENS: Screens = {
  '/work/store/call-records': { as: PEOPLE.advisor },
  '/work/store/call-record-detail': { as: PEOPLE.manager, params: { id: CALL.analysed } },
  '/work/store/call-extensions': { as: PEOPLE.academic },
  '/work/store/call-extension-detail': { as: PEOPLE.manager, params: { id: EXTENSION.sales } },
  '/work/store/call-extension-edit': { as: PEOPLE.manager, params: { id: EXTENSION.sales } },
  '/work/store/call-numbers': { as: PEOPLE.owner },
  '/work/store/call-number-detail': { as: PEOPLE.owner, params: { id: HOST.frontDesk.id } },
  '/work/store/call-number-edit': { as: PEOPLE.owner, params: { id: HOST.frontDesk.id } },
};
