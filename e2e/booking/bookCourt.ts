import { courtIdOf, KEPT_FREE } from '../../backend/platform/booking/cast.ts';
import { STORE, type Person } from '../../backend/core/cast.ts';
import { today } from '../../backend/core/clock.ts';
import type { Backend } from '../testing/Backend.ts';

interface CourtDay {
  spaces: { space_id: number }[];
  resources: { id: string; time: number }[][];
}

interface Wish {
  storeId?: number;
  daysAhead?: number;
  /** Counted from 1. */
  court?: number;
  /** The first two courts of every store are free at 10, 11, 19 and 20 o'clock. */
  hours?: number[];
}

/**
 * Books a court as if from another phone: by default 朝阳公园店's 1号场, tomorrow at 10:00. Answers the id of the unpaid
 * order.
 */
export async function bookCourt(backend: Backend, person: Person, wish: Wish = {}): Promise<number> {
  const { storeId = STORE.chaoyang, daysAhead = 1, court = 1, hours = [KEPT_FREE.hours[0]] } = wish;
  const date = today(daysAhead);
  const spaceId = courtIdOf(storeId, court);
  const { spaces, resources } = await backend.callAs<CourtDay>(
    person,
    `GET /v1/platform/space/resources?stadium_id=${storeId}&date=${date}`,
  );
  const list = (resources[spaces.findIndex((space) => space.space_id === spaceId)] ?? [])
    .filter(({ time }) => hours.includes(Math.floor(time / 60)))
    .map(({ id, time }) => ({ space_id: spaceId, resource_id: id, time }));
  const { order } = await backend.callAs<{ order: { platform_order_id: number } }>(
    person,
    'POST /v1/platform/space/book',
    { stadium_id: storeId, date, list },
  );
  return order.platform_order_id;
}
