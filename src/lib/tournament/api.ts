import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { record, records } from '@/lib/read/fields';

import { parseCard, parseEntry } from './parse';

const getItems = async (path: string) =>
  records(record(await http.get(`/v1/platform/tournament/${path}`)).items);

export const getMyEntries = async (tournamentId = 0) =>
  (await getItems(`my/entries${qs({ tournament_id: tournamentId || null })}`)).map(parseEntry);

export const getMyOrganized = async () => (await getItems('my/organized')).map(parseCard);
