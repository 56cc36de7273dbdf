/*
 * Bundles the sample data and routes of staff accounts with one lever, which disables an account
 * from outside the app.
 */
import { BUSINESS, PEOPLE } from '../../../core/cast.ts';
import { staffOf } from '../../../core/staff.ts';
import type { Subject } from '../../../http/subject.ts';
import { closeAccount } from './accounts.ts';
import { routes } from './routes.ts';
import { seed } from './seed.ts';

export const staffAccounts: Subject = {
  seed,
  routes,
  levers: {
    'staff-account-is-disabled': {
      about: 'In the web console, 晨光体育 disables the account that signs in with `phone`.',
      example: { phone: PEOPLE.storeless.phone },
      // The phone is looked up within this one business, so an account elsewhere with the same
      // phone stays open.
      pull: (input) => closeAccount(staffOf({ phone: input.text('phone') }, BUSINESS.chenguang), 'disabled'),
    },
  },
};
