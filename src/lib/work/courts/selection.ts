// The slots that staff have picked on the grid, and how they reach the booking and locking screens.
import { createStore } from 'zustand';

import { formatNumber, sumOf } from '@/lib/format/number';
import { onSignOut } from '@/lib/session/signOut';
import { centsWithUnit, formatCents } from '@/lib/work/kit/money';
import { onLeaveBusiness } from '@/lib/workSession/leaveBusiness';

import type { SlotKey } from './api';
import { isSelectable } from './grid';
import { rangeOf } from './occupancy';
import { SLOT, type SpaceSlot } from './types';

/**
 * The least that keys, segments and prices need, so segments can be passed where slots are.
 */
type Slot = Pick<SpaceSlot, 'spaceId' | 'startMin' | 'endMin' | 'price'>;
type NameOf = (spaceId: number) => string;

export interface SpaceSelection {
  stadiumId: number;
  stadiumName: string;
  day: string;
  slots: SpaceSlot[];
  spaceNames: Partial<Record<number, string>>;
}

/**
 * Touching slots of one court merged into one: `price` is their sum and `count` how many there
 * were.
 */
export interface SpaceSegment extends Slot {
  name: string;
  count: number;
}

export interface SlotDetailRow {
  key: string;
  label: string;
  priceText: string;
}

/**
 * Court 3 at 09:00 gives "3-540". The day is not in the key, so keys compare only within one day's
 * grid.
 */
export const cellKey = ({ spaceId, startMin }: Slot) => `${spaceId}-${startMin}`;

/**
 * Slots without an id of their own are named by court and start instead.
 */
export const slotKey = (slot: SpaceSlot): SlotKey => slot.id ?? cellKey(slot);

export const priceOfAll = (slots: readonly { price: number }[]) => sumOf(slots, ({ price }) => price);

export type PickedSlots = ReturnType<typeof createPickedSlots>;

/** A store, so that a tap redraws the block and the footer but not the grid. Holds each slot as it was when tapped. */
export function createPickedSlots() {
  const store = createStore<ReadonlyMap<string, SpaceSlot>>(() => new Map());
  return {
    store,
    // `true` replaces the state. Without it zustand would merge into a plain object, and the Map's
    // methods would be gone.
    clear: () => store.setState(new Map(), true),
    toggle(slot: SpaceSlot) {
      // Changes go into a copy, since zustand notifies nobody when it is given the same reference
      // again.
      const picked = new Map(store.getState());
      // delete answers false when the key was absent, which makes this tap a pick rather than an
      // unpick.
      if (!picked.delete(cellKey(slot))) picked.set(cellKey(slot), slot);
      store.setState(picked, true);
    },
    /** Called after each reload: drops the slots that were taken meanwhile. */
    keepFree(slots: readonly SpaceSlot[]) {
      const picked = store.getState();
      // Leaves the state untouched, so a reload with nothing picked redraws nothing.
      if (picked.size === 0) return;
      // What stays are the reloaded slots, not the tapped ones, so a new price or id comes along.
      // Their order becomes that of the reload.
      const free = new Map(slots.filter(isSelectable).map((slot) => [cellKey(slot), slot]));
      store.setState(new Map([...free].filter(([key]) => picked.has(key))), true);
    },
  };
}

/**
 * One selection at a time, kept in the module so that it outlives the screen that set it.
 */
let held: SpaceSelection | null = null;

/**
 * Copies the list and the names, so later changes to the caller's containers do not reach the held
 * ones. The slot objects themselves are shared.
 */
export function setSpaceSelection(selection: SpaceSelection): void {
  held = { ...selection, slots: [...selection.slots], spaceNames: { ...selection.spaceNames } };
}

/**
 * Each condition counts only when given: with no arguments whatever is held comes back, while
 * another store or day gives null. A mismatch does not clear the selection, and one without slots
 * counts as none.
 */
export function getSpaceSelection({ stadiumId, day }: { stadiumId?: number | null; day?: string } = {}) {
  if (!held || held.slots.length === 0) return null;
  return (stadiumId && stadiumId !== held.stadiumId) || (day && day !== held.day) ? null : held;
}

export function clearSpaceSelection(): void {
  held = null;
}

// Registered once, when the module loads, so that one user's or business's picks do not carry over
// to the next.
onSignOut(clearSpaceSelection);
onLeaveBusiness(clearSpaceSelection);

export const selectionSpaceName = ({ spaceNames }: Pick<SpaceSelection, 'spaceNames'>, spaceId: number) =>
  spaceNames[spaceId] || `场地 ${spaceId}`;

/**
 * Sorts a copy, because sort works in place and the callers' lists are readonly.
 */
const byCourtAndTime = (slots: readonly Slot[]) =>
  [...slots].sort((a, b) => a.spaceId - b.spaceId || a.startMin - b.startMin);

/**
 * On one court, 540–600 at 5000 and 600–660 at 6000 become 540–660 at 11000 with a count of 2. A
 * gap or another court starts a new segment.
 */
export function segmentsOf(slots: readonly Slot[], nameOf: NameOf): SpaceSegment[] {
  const segments: SpaceSegment[] = [];
  for (const { spaceId, startMin, endMin, price } of byCourtAndTime(slots)) {
    const last = segments.at(-1);
    // Looking at the last segment alone is enough because the slots arrive sorted by court and
    // then by start.
    if (last?.spaceId === spaceId && last.endMin === startMin) {
      Object.assign(last, { endMin, price: last.price + price, count: last.count + 1 });
    } else {
      segments.push({ spaceId, name: nameOf(spaceId), startMin, endMin, price, count: 1 });
    }
  }
  return segments;
}

export const segmentText = (slots: readonly Slot[], nameOf: NameOf) =>
  segmentsOf(slots, nameOf)
    .map((segment) => `${segment.name} ${rangeOf(segment)}`)
    .join('、');

export const slotDetailRows = (slots: readonly Slot[], nameOf: NameOf): SlotDetailRow[] =>
  byCourtAndTime(slots).map((slot) => ({
    key: cellKey(slot),
    label: `${nameOf(slot.spaceId)} ${rangeOf(slot)}`,
    priceText: centsWithUnit(slot.price),
  }));

export const pastCountOf = (slots: readonly SpaceSlot[]) =>
  slots.filter(({ status }) => status === SLOT.past).length;

/**
 * Past slots are part of both the count and the total: five slots, two of them past, read as 已选 5
 * 段（含补录 2）.
 */
export function selectionSummary(slots: readonly SpaceSlot[], nameOf: NameOf): string {
  const past = pastCountOf(slots);
  const count = `已选 ${formatNumber(slots.length)} 段${past > 0 ? `（含补录 ${formatNumber(past)}）` : ''}`;
  return `${count} · ${formatCents(priceOfAll(slots))} · ${segmentText(slots, nameOf)}`;
}
