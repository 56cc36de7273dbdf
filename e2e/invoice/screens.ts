import { PEOPLE, STORE } from '../../backend/core/cast.ts';
import type { Screens } from '../testing/examples.ts';

export const SCREENS: Screens = {
  '/invoice': { as: PEOPLE.regular },
  // A merged request, whose payments are not looked up before it is sent.
  '/invoice/apply': {
    as: PEOPLE.regular,
    params: { sid: STORE.chaoyang, paymentIds: '7001,7002', amount: 16000 },
  },
};
