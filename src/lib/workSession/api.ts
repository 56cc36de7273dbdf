import { recoverSession } from '@/lib/http/client';
import { getSessionNumber, getToken } from '@/lib/http/tokens';
import { WorkApiError, workHttp, workPublicPost } from '@/lib/http/workClient';
import { record } from '@/lib/read/fields';

import { parseAccess, parseAccounts, parseRegions, parseStadiums } from './types';

export const isRefusedWith = (error: unknown, status: number) =>
  error instanceof WorkApiError && error.status === status;

const exchangeToken = async (token: string) =>
  parseAccounts(record(await workPublicPost('/api/auth/app-exchange', { token })).merchantAccounts);

/**
 * The member's staff accounts. During a day in the workbench this is the only request that renews the member's token.
 */
export async function getMerchantAccounts() {
  const session = getSessionNumber();
  const token = getToken();
  try {
    return await exchangeToken(token);
  } catch (error) {
    if (!isRefusedWith(error, 401) || !(await recoverSession(session, token))) throw error;
    return exchangeToken(getToken());
  }
}

export const revokeAccount = (refreshToken: string) => workPublicPost('/api/auth/logout', { refreshToken });

export const getMyAccess = async () => parseAccess(await workHttp.get('/api/rbac/my-access'));

export async function getStadiums() {
  try {
    return parseStadiums(await workHttp.get('/api/stadiums'));
  } catch (error) {
    // Roles that may not read the store records still get the stores' names.
    if (!isRefusedWith(error, 403)) throw error;
    return parseStadiums(await workHttp.get('/api/staff/stadium-options'));
  }
}

export const getRegions = async () => parseRegions(await workHttp.get('/api/catalog/regions'));
