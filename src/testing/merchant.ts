import { setSession } from '@/lib/http/tokens';
import type { MerchantAccount } from '@/lib/workSession/types';
import { useWorkStore } from '@/lib/workSession/workStore';

import { fakeServer, jsonReply } from './fakeServer';

export const merchantReply = (data?: unknown) => jsonReply({ ok: true, data });
export const merchantRefusal = (status: number) => jsonReply({ ok: false }, status);
export const exchangeReply = (...merchantAccounts: MerchantAccount[]) => merchantReply({ merchantAccounts });

/** A manager who also sells. Business 2 has the tokens "access-2" and "refresh-2", and the home store 20. */
export const account = (businessId: number, fields?: Partial<MerchantAccount>): MerchantAccount => ({
  businessId,
  staffId: businessId * 100,
  businessName: '晨光体育',
  role: 'manager',
  accessToken: `access-${businessId}`,
  refreshToken: `refresh-${businessId}`,
  defaultPortal: 'store',
  allowedPortals: ['store', 'sales'],
  allowedWorkspaces: [],
  defaultStadiumId: businessId * 10,
  ...fields,
});

/** Starts a new member session that holds these accounts and works in the first. */
export async function signInAsStaff(...accounts: MerchantAccount[]): Promise<void> {
  fakeServer({ '/api/auth/app-exchange': () => exchangeReply(...accounts) });
  await setSession('member', 'member-refresh');
  await useWorkStore.getState().exchange();
}
