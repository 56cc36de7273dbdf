import type { Portal } from '@/lib/workSession/workspaces';

import type { Customer, LeadScope } from './types';

export const CUSTOMER_DETAIL = '/work/sales/customer/[id]';

/** The phone and the scope find the lead again when it cannot be read directly. */
export const customerHref = ({ id, phone }: Pick<Customer, 'id' | 'phone'>, scope: LeadScope) => ({
  pathname: CUSTOMER_DETAIL,
  params: { id, phone, scope },
});

/** Where the screens of members and their cards stand. */
export const memberBase = (portal: Portal | null) => (portal === 'sales' ? '/work/sales' : '/work/store');
