// How many people a store may have in a role.

import { isActive, staffMembers } from '../../../core/staff.ts';
import { sumOf } from '../../../core/sums.ts';
import { Table } from '../../../core/table.ts';
import { homeStoreIdOf } from '../employment.ts';
import { hiringRequests, remainingOf, type HiringRole } from './records.ts';

export interface StorePost {
  businessId: number;
  storeId: number;
  role: HiringRole;
}

export const capacities = new Table<StorePost & { id: number; places: number; note: string }>('编制不存在');

/**
 * Store and role alone make the match; `businessId` takes no part.
 */
const isSame = (a: StorePost, b: StorePost) => a.storeId === b.storeId && a.role === b.role;

const settingOf = (post: StorePost) => capacities.find((setting) => isSame(setting, post));

/**
 * Changing the existing setting keeps one per post, which `settingOf` relies on, as it takes a
 * single match.
 */
export function setCapacity(post: StorePost, places: number, note: string): void {
  const setting = settingOf(post);
  if (setting) capacities.update(setting, { places, note });
  else capacities.add({ ...post, places, note });
}

/**
 * Each person counts at their home store only, even if they work in several.
 */
export const occupiedOf = ({ storeId, role }: StorePost) =>
  staffMembers.where((staff) => isActive(staff) && staff.role === role && homeStoreIdOf(staff) === storeId)
    .length;

export const openRequestsFor = (post: StorePost) =>
  hiringRequests.where((request) => isSame(request, post) && !request.closed);

/** Null stands for no limit. */
export function capacityOf(post: StorePost) {
  const capacity = settingOf(post)?.places ?? null;
  const occupied = occupiedOf(post);
  // Open requests hold places for people still to be hired. With a capacity of 5, 3 occupied and 1
  // reserved, 1 remains; with 3 reserved, the result is 0 and not -1.
  const reserved = sumOf(openRequestsFor(post), (request) => remainingOf(request));
  const remaining = capacity === null ? null : Math.max(0, capacity - occupied - reserved);
  return { capacity, occupied, reserved, remaining };
}
