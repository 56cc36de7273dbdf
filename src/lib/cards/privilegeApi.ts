import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { rows } from '@/lib/read/fields';
import { acrossTrainingStores } from '@/lib/training/api';

import { parsePrivilege } from './privileges';
import type { MemberPrivilege } from './types';

async function listPrivilegesByStore(stadiumId: number, stadiumName: string): Promise<MemberPrivilege[]> {
  const reply = await http.get(`/v1/platform/privilege/list${qs({ stadium_id: stadiumId })}`);
  return rows(reply, 'list').flatMap((raw) => parsePrivilege(raw, stadiumId, stadiumName) ?? []);
}

export const listAllPrivileges = () =>
  acrossTrainingStores(({ stadiumId, stadiumName }) => listPrivilegesByStore(stadiumId, stadiumName));
