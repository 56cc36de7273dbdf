import { getMyCards } from '@/lib/cards/api';
import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { num, rows, text } from '@/lib/read/fields';

import type { TrainingStore } from './types';

const distinct = (stores: TrainingStore[]) =>
  stores.filter(
    ({ stadiumId }, index) =>
      stadiumId > 0 && stores.findIndex((store) => store.stadiumId === stadiumId) === index,
  );

/** The stores where the member holds cards of any state. */
export async function getMyTrainingStores(): Promise<TrainingStore[]> {
  const groups = await getMyCards();
  return distinct(
    groups.map(({ stadiumId, stadiumName, businessName }) => ({ stadiumId, stadiumName, businessName })),
  );
}

/** The stores of the business that owns this one. */
export async function getBusinessStores(stadiumId?: number): Promise<TrainingStore[]> {
  if (!stadiumId) return [];
  const path = `/v1/platform/schedule/stadium_settings${qs({ stadium_id: stadiumId })}`;
  const reply = await http.get(path);
  return distinct(
    rows(reply, 'list').map((raw) => ({
      stadiumId: num(raw.stadium_id),
      stadiumName: text(raw.stadium_name),
      businessName: '',
    })),
  );
}

/**
 * Asks every training store at once and joins the answers in store order. A store that fails adds nothing,
 * but its failure is handed on rather than passed off as an empty list.
 */
export async function acrossTrainingStores<T>(listOf: (store: TrainingStore) => Promise<T[]>): Promise<T[]> {
  const stores = await getMyTrainingStores();
  const answers = await Promise.allSettled(stores.map((store) => listOf(store)));
  const found = answers.flatMap((answer) => (answer.status === 'fulfilled' ? answer.value : []));
  const failure = answers.find((answer) => answer.status === 'rejected');
  if (failure && found.length === 0) throw failure.reason;
  return found;
}
