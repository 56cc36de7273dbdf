/*
 * Pairs the e-sign addresses with the person who opens them, and gives the detail and edit screens
 * the id of a record in the backend's cast.
 */
import { PEOPLE } from '../../../backend/core/cast.ts';
import { CONTRACT, TEMPLATE } from '../../../backend/work/esign/cast.ts';
import type { Screens } from '../../testing/examples.ts';

const { manager, owner } = PEOPLE;

export const SCREENS: Screens = {
  '/work/store/esign-templates': { as: owner },
  '/work/store/esign-template-detail': { as: owner, params: { id: TEMPLATE.junior } },
  '/work/store/esign-template-edit': { as: owner, params: { id: TEMPLATE.junior } },
  '/work/store/esign-contracts': { as: manager },
  '/work/store/esign-contract-detail': { as: manager, params: { id: CONTRACT.toSeal } },
};
