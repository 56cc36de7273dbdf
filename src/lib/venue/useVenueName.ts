import { useNameOf } from '@/lib/load/useNameOf';

import { getStadiumDetail } from './api';

export const useVenueName = (stadiumId: number, given?: string) =>
  useNameOf(async () => (stadiumId ? (await getStadiumDetail(stadiumId)).name : ''), [stadiumId], given);
