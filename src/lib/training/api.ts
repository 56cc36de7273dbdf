import { getMyCards } from '@/lib/cards/api';
import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { listOrders } from '@/lib/orders/api';
import { num, record, rows, text } from '@/lib/read/fields';

import type { TrainingStore } from './types';

/** How much is read from each store for lists that cover several. */
export const FIRST_PAGE = { offset: 0, number: 50 };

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

/** A lesson can be paid for without a card, too. */
async function getLessonOrderStores(): Promise<TrainingStore[]> {
  const { orders } = await listOrders(1, '', 'schedule', FIRST_PAGE.number);
  return orders.map(({ stadiumId, stadiumName, clubName }) => ({
    stadiumId,
    stadiumName,
    businessName: clubName,
  }));
}

const listStoreSettings = async (stadiumId: number) =>
  rows(await http.get(`/v1/platform/schedule/stadium_settings${qs({ stadium_id: stadiumId })}`), 'list');

/** The stores of the business that owns this one. */
export async function getBusinessStores(stadiumId?: number): Promise<TrainingStore[]> {
  if (!stadiumId) return [];
  return distinct(
    (await listStoreSettings(stadiumId)).map((raw) => ({
      stadiumId: num(raw.stadium_id),
      stadiumName: text(raw.stadium_name),
      businessName: '',
    })),
  );
}

const cancelHoursByStore = new Map<number, number>();

/** How long before a lesson the store stops taking cancellations. A failure answers 0, and is not kept. */
export async function getEduCancelHours(stadiumId: number): Promise<number> {
  const settings = cancelHoursByStore.has(stadiumId)
    ? null
    : await listStoreSettings(stadiumId).catch(() => null);
  if (settings) {
    cancelHoursByStore.set(stadiumId, 0);
    for (const raw of settings) {
      cancelHoursByStore.set(num(raw.stadium_id), num(record(raw.edu_setting).online_cancel_time));
    }
  }
  return cancelHoursByStore.get(stadiumId) ?? 0;
}

/** Joins lists in order. A failed one adds nothing, but if there is nothing else, the failure is thrown. */
export async function joinAnswers<T>(lists: Promise<T[]>[]): Promise<T[]> {
  const answers = await Promise.allSettled(lists);
  const found = answers.flatMap((answer) => (answer.status === 'fulfilled' ? answer.value : []));
  const failure = answers.find((answer) => answer.status === 'rejected');
  if (failure && found.length === 0) throw failure.reason;
  return found;
}

const across = <T>(stores: TrainingStore[], listOf: (store: TrainingStore) => Promise<T[]>) =>
  joinAnswers(stores.map((store) => listOf(store)));

/** Sends a request to every training store at once. */
export const acrossTrainingStores = async <T>(listOf: (store: TrainingStore) => Promise<T[]>) =>
  across(await getMyTrainingStores(), listOf);

/** Sends a request to every store at once where the member has, or may have, lessons. */
export const acrossLessonStores = async <T>(listOf: (store: TrainingStore) => Promise<T[]>) =>
  across(distinct(await joinAnswers([getMyTrainingStores(), getLessonOrderStores()])), listOf);
