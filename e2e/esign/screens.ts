import { PEOPLE, STORE } from '../../backend/core/cast.ts';
import type { Screens } from '../testing/examples.ts';

const FIRST_CONTRACT = 301;

export const SCREENS: Screens = {
  '/esign': { as: PEOPLE.regular, params: { esignId: FIRST_CONTRACT, stadiumId: STORE.haidian } },
};
