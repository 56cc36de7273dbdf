import { getMyCards } from '@/lib/cards/api';
import { http } from '@/lib/http/client';
import { isRefusal } from '@/lib/http/refusal';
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

/** Without its name if that cannot be read. */
async function getStore(stadiumId: number): Promise<TrainingStore[]> {
  const stores = await getBusinessStores(stadiumId).catch(() => []);
  const store = stores.find((other) => other.stadiumId === stadiumId);
  return [store ?? { stadiumId, stadiumName: '', businessName: '' }];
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

interface Joined<T> {
  found: T[];
  /** Whether a list is missing, since it could not be read. */
  isPartial: boolean;
}

/**
 * Joins lists in order. A failed one adds nothing, but if there is nothing else, the failure is thrown. Where a store
 * `mayRefuse` to list what it does not offer, a refusal is a failure only if all lists are refused.
 */
export async function joinLists<T>(lists: Promise<T[]>[], { mayRefuse = false } = {}): Promise<Joined<T>> {
  const answers = await Promise.allSettled(lists);
  const found = answers.flatMap((answer) => (answer.status === 'fulfilled' ? answer.value : []));
  const failures = answers.flatMap((answer) => (answer.status === 'rejected' ? [answer.reason] : []));
  const isPartial = failures.some((failure) => !mayRefuse || !isRefusal(failure));
  const isAnswered = failures.length < lists.length && !isPartial;
  if (failures.length > 0 && found.length === 0 && !isAnswered) throw failures[0];
  return { found, isPartial };
}

export const joinAnswers = async <T>(lists: Promise<T[]>[]): Promise<T[]> => (await joinLists(lists)).found;

/** Sends a request to every training store at once. */
export const acrossTrainingStores = async <T>(listOf: (store: TrainingStore) => Promise<T[]>) =>
  joinAnswers((await getMyTrainingStores()).map((store) => listOf(store)));

/** The stores where the member has, or may have, lessons, and the one that is asked for. */
export async function getLessonStores(askedId = 0): Promise<Joined<TrainingStore>> {
  const sources = [getMyTrainingStores(), getLessonOrderStores()];
  const { found, isPartial } = await joinLists(askedId ? [...sources, getStore(askedId)] : sources);
  return { found: distinct(found), isPartial };
}

/** Sends a request to every one of those stores at once. If some are not known, nothing found is a failure, too. */
export async function acrossLessonStores<T>(
  listOf: (store: TrainingStore) => Promise<T[]>,
  askedId?: number,
): Promise<T[]> {
  const { found, isPartial } = await getLessonStores(askedId);
  const lists = found.map((store) => listOf(store));
  return joinAnswers(isPartial ? [...lists, Promise.reject(new Error('部分门店加载失败'))] : lists);
}
