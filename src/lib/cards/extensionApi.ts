import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { rows } from '@/lib/read/fields';
import { acrossTrainingStores } from '@/lib/training/api';

import { parseExtension } from './extensions';
import type { CardExtension } from './types';

export async function listExtensionsByStore(
  stadiumId: number,
  stadiumName: string,
  cardId = 0,
): Promise<CardExtension[]> {
  const query = qs({ stadium_id: stadiumId, card_id: cardId || undefined, offset: 0, number: 50 });
  const reply = await http.get(`/v1/platform/other/card_paid_extension/list${query}`);
  return rows(reply, 'extensions', 'list')
    .map((raw) => parseExtension(raw, stadiumId, stadiumName))
    .filter(({ extensionId }) => extensionId > 0);
}

export const listAllExtensions = () =>
  acrossTrainingStores(({ stadiumId, stadiumName }) => listExtensionsByStore(stadiumId, stadiumName));

export const listCardExtensions = (cardId: number, stadiumId: number) =>
  listExtensionsByStore(stadiumId, '', cardId);
