import { http } from '@/lib/http/client';

/** Cannot be undone. Refused while the member has unfinished orders or money in the wallet. */
export async function deactivateAccount(): Promise<void> {
  await http.post('/v1/platform/member/deactivate', {}, { repeatable: true });
}
