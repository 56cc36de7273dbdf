import { WorkApiError, workHttp, workPublicPost } from '@/lib/http/workClient';
import { record } from '@/lib/read/fields';

import { parseAccess, parseAccounts, parseRegions, parseStadiums } from './workTypes';

export const isRefusedWith = (error: unknown, status: number) =>
  error instanceof WorkApiError && error.status === status;

export const exchangeToken = async (token: string) =>
  parseAccounts(record(await workPublicPost('/api/auth/app-exchange', { token })).merchantAccounts);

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
