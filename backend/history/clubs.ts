// How much business each store does, and who works there.

import { STORE } from '../core/cast.ts';
import { isActive, staffMembers, storeIdsOf, type Role, type Staff } from '../core/staff.ts';
import type { Store } from '../core/stores.ts';
import type { PastDay } from './day.ts';

/** On an average day. */
interface Trade {
  leads: number;
  /** Cards that are bought by people who never were a lead. */
  walkInCards: number;
  bookings: number;
  receipts: number;
}

// prettier-ignore
export const TRADE = new Map<number, Trade>([
  [STORE.chaoyang, { leads: 0.9, walkInCards: 0.1, bookings: 6.5, receipts: 1.3 }],
  [STORE.haidian, { leads: 0.35, walkInCards: 0.05, bookings: 3, receipts: 0.4 }],
  [STORE.wangjing, { leads: 0.4, walkInCards: 0.06, bookings: 3.3, receipts: 0.5 }],
  [STORE.xuhui, { leads: 0.2, walkInCards: 0.035, bookings: 1.9, receipts: 0.2 }],
  [STORE.fengtai, { leads: 0.15, walkInCards: 0.035, bookings: 1.1, receipts: 0.2 }],
  [STORE.tongzhou, { leads: 0.1, walkInCards: 0.03, bookings: 0.7, receipts: 0 }],
]);

export const tradeOf = (store: Store) => TRADE.get(store.id) as Trade;

/** Staff who have left did so this many days ago. */
const LEFT_AGO = 45;

interface Crew {
  /** All who ever sold here; the manager where there is no advisor. */
  advisors: Staff[];
  deskId: number;
  managerId: number;
  financeId: number;
}

const crews = new Map<number, Crew>();

function findCrew({ id, businessId }: Store): Crew {
  const here = staffMembers.where(
    (staff) => staff.businessId === businessId && staff.name && storeIdsOf(staff).includes(id),
  );
  const first = (...roles: Role[]) =>
    roles.flatMap((role) => here.filter((staff) => staff.role === role && isActive(staff)))[0] as Staff;
  const manager = first('manager', 'owner');
  const advisors = here.filter(
    ({ role, workspaces, storeIds }) =>
      role === 'advisor' || (workspaces.includes('advisor') && storeIds?.[0] === id),
  );
  return {
    // A manager who also sells does so at their home store, and has half the time for it.
    advisors:
      advisors.length > 0 ? [...advisors, ...advisors.filter(({ role }) => role === 'advisor')] : [manager],
    deskId: first('academic', 'manager', 'owner').id,
    managerId: manager.id,
    financeId: first('finance', 'owner').id,
  };
}

export function crewOf(store: Store): Crew {
  const crew = crews.get(store.id) ?? findCrew(store);
  crews.set(store.id, crew);
  return crew;
}

export const advisorIdsOn = (store: Store, { ago }: PastDay) =>
  crewOf(store).advisors.flatMap((staff) => (isActive(staff) || ago > LEFT_AGO ? staff.id : []));
