import { today } from '../../core/clock.ts';
import { defineOrderKind, isLive, type Order } from '../../core/ledger.ts';
import { Table } from '../../core/table.ts';

export const TOURNAMENT_STATUS = { signup: 2, ongoing: 5, finished: 6 } as const;
const ENTRY_STATUS = {
  pendingPay: 1,
  pendingReview: 2,
  approved: 3,
  rejected: 4,
  cancelled: 5,
} as const;

export interface Tournament {
  id: number;
  title: string;
  cover: string;
  sportId: number;
  /** Where it is played. */
  storeId: number;
  /** The member who runs it; null when the store does. */
  organizerId: number | null;
  startDay: string;
  endDay: string;
}

export interface Entry {
  id: number;
  tournament: Tournament;
  eventName: string;
  memberId: number;
  /** The order of its fee; null when it costs nothing. */
  order: Order | null;
  review: 'pendingReview' | 'approved' | 'rejected';
  createdAt: number;
}

export const tournaments = new Table<Tournament>('赛事不存在');
export const entries = new Table<Entry>('报名记录不存在');

export const feeOrders = defineOrderKind<null>('tournament', { line: 'tournament' });

export function tournamentStatusOf({ startDay, endDay }: Tournament): number {
  if (endDay < today()) return TOURNAMENT_STATUS.finished;
  return startDay <= today() ? TOURNAMENT_STATUS.ongoing : TOURNAMENT_STATUS.signup;
}

export function entryStatusOf({ order, review }: Entry): number {
  if (order && !isLive(order)) return ENTRY_STATUS.cancelled;
  return order?.state === 'unpaid' ? ENTRY_STATUS.pendingPay : ENTRY_STATUS[review];
}

export const entryCountOf = (tournament: Tournament) =>
  entries.where((entry) => entry.tournament === tournament && entryStatusOf(entry) <= ENTRY_STATUS.approved)
    .length;
