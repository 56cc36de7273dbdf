// The status chips of the three lists. Choosing none is choosing all.
import { toggleValue } from '@/lib/format/toggleValue';
import { record, records } from '@/lib/read/fields';

import { isUsableType, playTypesFor } from './form';
import {
  PLAY_PLAN_STATUS_OPTIONS,
  PLAY_RECORD_STATUS_OPTIONS,
  PLAY_WAIT_FILTERS,
  type Choice,
} from './labels';
import { isOnOffer, isPlayCancelled, playRecordState } from './rules';
import {
  parsePlayEnrollment,
  PLAN,
  type PlayEnrollment,
  type PlayPlan,
  type PlayRecordKind,
  type PlayType,
  type PlayWaitEntry,
  type PlayWaitKind,
  type PlayWaitRow,
} from './types';

export const DEFAULT_PLAY_RECORD_KINDS: readonly PlayRecordKind[] = ['pending', 'paid'];
export const DEFAULT_PLAY_PLAN_STATUSES: readonly number[] = [
  PLAN.gathering,
  PLAN.formed,
  PLAN.running,
  PLAN.finished,
];
export const DEFAULT_PLAY_WAIT_KINDS: readonly PlayWaitKind[] = ['queued'];

/** Keeps the choice in the order of the chips. */
const toggleAmong =
  <Value>(options: readonly Choice<Value>[]) =>
  (chosen: readonly Value[], pressed: Value) =>
    options.map(({ value }) => value).filter((value) => toggleValue(chosen, pressed).includes(value));

/**
 * These three build their result from the options, so a chosen value that has no chip is dropped
 * at the next press.
 */
export const togglePlayRecordKind = toggleAmong(PLAY_RECORD_STATUS_OPTIONS);
export const togglePlayPlanStatus = toggleAmong(PLAY_PLAN_STATUS_OPTIONS);
export const togglePlayWaitKind = toggleAmong(PLAY_WAIT_FILTERS);

/**
 * An empty choice lets every value through, and the matchers below rely on that.
 */
export const isChosen = <Value>(chosen: readonly Value[], value: Value) =>
  chosen.length === 0 || chosen.includes(value);

export const matchPlayPlanStatus = (statuses: readonly number[], status: number) =>
  isChosen(statuses, status);

export function matchPlayRecordKinds(kinds: readonly PlayRecordKind[], row: PlayEnrollment): boolean {
  const { kind } = playRecordState(row);
  // A row in the state `enrolled` is found under the `paid` chip.
  return isChosen(kinds, kind === 'enrolled' ? 'paid' : kind);
}

/**
 * None and all both mean no restriction, so both give undefined. Comparing lengths is enough as
 * long as `kinds` holds no duplicates.
 */
export const playRecordKindsParam = (kinds: readonly PlayRecordKind[]) =>
  kinds.length === 0 || kinds.length === PLAY_RECORD_STATUS_OPTIONS.length ? undefined : kinds.join(',');

/**
 * The filter makes a new array, so the sort leaves the caller's list alone. Dates written year
 * first sort correctly as text, and plays of one day go by their start.
 */
export const visiblePlays = (plays: readonly PlayPlan[], statuses: readonly number[]) =>
  plays
    .filter(({ status }) => matchPlayPlanStatus(statuses, status))
    .sort((a, b) => compareTexts(a.date, b.date) || a.startMin - b.startMin);

/**
 * With no store given, the types of all stores are offered. With one, its own types and those
 * bound to no store.
 */
export const typesToFilterBy = (types: readonly PlayType[], stadiumId: number | null) =>
  stadiumId === null ? types.filter(isUsableType) : playTypesFor(types, stadiumId);

export interface PlayRecordsAsked {
  /**
   * Counted from 1, which the slice in `playRecordPageOf` depends on.
   */
  page: number;
  pageSize: number;
  kinds: readonly PlayRecordKind[];
  cardId?: number | null;
  playId?: number | null;
}

/** An older server answers a bare list, which is filtered and paged here. */
export function playRecordPageOf(
  reply: unknown,
  { page, pageSize, kinds, playId, cardId }: PlayRecordsAsked,
) {
  // Page 2 of 20 ends at 40: rows 20 to 39 are kept, and there are more if the total is over 40.
  const end = page * pageSize;
  if (!Array.isArray(reply)) {
    const items = records(record(reply).list).map(parsePlayEnrollment);
    // A reply without a total counts its own items. One that is not a number becomes undefined
    // below, and `hasMore` is then false, as any comparison with NaN is.
    const total = Number(record(reply).total ?? items.length);
    return { items, total: Number.isNaN(total) ? undefined : total, hasMore: end < total };
  }
  // The total is counted after filtering and before the cut, so it covers all pages.
  const kept = records(reply)
    .map(parsePlayEnrollment)
    .filter((row) => (!playId || row.playId === playId) && (!cardId || row.cardId === cardId))
    .filter((row) => matchPlayRecordKinds(kinds, row));
  return { items: kept.slice(end - pageSize, end), total: kept.length, hasMore: end < kept.length };
}

/**
 * An entry whose status is not listed here is left out of the merged list.
 */
const KIND_OF_WAIT_STATUS: Partial<Record<number, PlayWaitKind>> = {
  1: 'queued',
  2: 'confirming',
  3: 'succeeded',
  4: 'failed',
};

/**
 * Gives -1, 0 or 1 by plain character order, without regard to language.
 */
const compareTexts = (a: string, b: string) => Number(a > b) - Number(a < b);

/** Waiting members and places on offer in one list, the newest first. */
export function mergePlayWaitRows(
  entries: readonly PlayWaitEntry[],
  offered: readonly PlayEnrollment[],
  kinds: readonly PlayWaitKind[],
  playId?: number | null,
): PlayWaitRow[] {
  // The prefix in `key` keeps the rows apart, since an entry and an enrollment may have the same
  // id, as in `wait:5` and `transfer:5`.
  const waits = entries.flatMap((entry): PlayWaitRow[] => {
    const kind = KIND_OF_WAIT_STATUS[entry.status];
    return kind ? [{ ...entry, kind, key: `wait:${entry.id}` }] : [];
  });
  const offers = offered
    .filter(isOnOffer)
    .map((row): PlayWaitRow => ({ ...row, kind: 'transfer', key: `transfer:${row.id}`, remark: '' }));
  // Rows created at the same moment go by the higher id first, which keeps their order steady.
  return [...waits, ...offers]
    .filter((row) => isChosen(kinds, row.kind) && (!playId || row.playId === playId))
    .sort((a, b) => compareTexts(b.createdAt, a.createdAt) || b.id - a.id);
}

/** Cancelled plays are hidden at first, so their chip says how many there are. */
export function planStatusChips(plays: readonly PlayPlan[]): Choice<number>[] {
  // Counts over the plays that are passed in, so hand over the list before the status filter, or
  // the number disappears with the hidden plays.
  const cancelled = plays.filter(isPlayCancelled).length;
  return PLAY_PLAN_STATUS_OPTIONS.map(({ value, label }) => ({
    value,
    label: value === PLAN.cancelled && cancelled > 0 ? `${label} ${cancelled}` : label,
  }));
}
