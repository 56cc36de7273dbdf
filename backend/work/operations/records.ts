// What operations staff write down about their channels. Blocks and targets keep every version of their figures.

import { now } from '../../core/clock.ts';
import { Table } from '../../core/table.ts';

export const DAILY_COUNTS = [
  'publishedContent',
  'incoming',
  'contacts',
  'invitations',
  'experiences',
  'deals',
] as const;
export const DAILY_AMOUNTS = ['budget', 'spend', 'dealAmount'] as const;

/** Null where nothing was filled in. */
export type DailyFigures = Record<(typeof DAILY_COUNTS | typeof DAILY_AMOUNTS)[number], number | null>;

export interface TargetFigures {
  incomingTarget: number | null;
  invitationTarget: number | null;
  /** In yuan it is whole yuan. */
  newCustomerTarget: number | null;
  newCustomerUnit: 'people' | 'orders' | 'yuan';
  definition: string;
  note: string;
}

/** Who saved a version, and from which form. */
export interface Author {
  actorId: number;
  sourceName: string;
}

/** About one account on a channel's platform. */
export interface AccountRecord<Data> {
  id: number;
  businessId: number;
  channelId: number;
  account: string;
  data: Data;
  /** The oldest first, so that their number is the record's revision. */
  versions: (Author & { data: Data; at: number })[];
}

export interface DailyReport {
  id: number;
  businessId: number;
  /** Drawn by the app that filed it. */
  groupKey: string;
  date: string;
  /** Null for one about the whole business. */
  storeId: number | null;
  createdBy: number;
  note: string;
  issues: string;
  evidence: string[];
}

export interface Block extends AccountRecord<DailyFigures> {
  reportId: number;
}

export interface ChannelTarget extends AccountRecord<TargetFigures> {
  storeId: number;
  /** The first day of its month. */
  date: string;
}

export const dailyReports = new Table<DailyReport>('日报不存在');

// One route answers the history of both, so their ids must not meet.
export const channelTargets = new Table<ChannelTarget>('记录不存在');
export const blocks = new Table<Block>('记录不存在', 100_001);

export const reportsOf = dailyReports.index(({ businessId }) => businessId);
export const blocksOf = blocks.index(({ reportId }) => reportId);
export const channelTargetsAt = channelTargets.index(({ storeId }) => storeId);

export const revisionOf = ({ versions }: AccountRecord<unknown>) => versions.length;

export const firstVersion = <Data>(data: Data, author: Author) => ({
  data,
  versions: [{ ...author, data, at: now() }],
});

export function revise<Data>(record: AccountRecord<Data>, data: Data, author: Author): void {
  record.data = data;
  record.versions.push({ ...author, data, at: now() });
}
