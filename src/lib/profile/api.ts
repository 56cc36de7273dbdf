import { http } from '@/lib/http/client';
import { ApiError } from '@/lib/http/refusal';

/**
 * Cannot be undone. Refused while the member has unfinished orders or money in the wallet. Answers false on a platform
 * without a route for it, which closes no accounts.
 */
export async function deactivateAccount(): Promise<boolean> {
  try {
    await http.post('/v1/platform/member/deactivate', {}, { repeatable: true });
    return true;
  } catch (error) {
    if (error instanceof ApiError && error.status === 404) return false;
    throw error;
  }
}
