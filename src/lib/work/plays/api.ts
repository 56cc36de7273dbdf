/*
 * Sends the requests about plays, their orders and their waitlist, and passes most of what is read
 * through the parsers of `types`. Lists come whole through `getAll`, except the paged records,
 * which `playRecordPageOf` puts together. Some writes are marked `repeatable`, but creating a
 * play, enrolling and offering a place are not, since doing those twice may not equal doing them
 * once. Decide which kind a new write is before copying the options of a neighbour.
 */
import { workHttp, workQs } from '@/lib/http/workClient';
import { num, record } from '@/lib/read/fields';
import { seenOn } from '@/lib/work/core/seenOn';

import { playRecordKindsParam, playRecordPageOf, type PlayRecordsAsked } from './filters';
import type { PlayBody } from './form';
import {
  parsePlayEnrollment,
  parsePlayEnrollReply,
  parsePlayLogEntry,
  parsePlayPlan,
  parsePlayType,
  parsePlayWaitEntry,
  SIGN,
} from './types';

/** Only named, since the list opens with today's plays. */
const seenInPlays = () => ({ seenIn: seenOn('plays').seenIn });
/**
 * Takes everything that `seenOn` gives for the orders, where `seenInPlays` takes `seenIn` alone.
 * Both are functions, so the options are made afresh for each request.
 */
const decidedOrder = () => ({ repeatable: true, ...seenOn('play-orders') });

interface InStore {
  stadiumId?: number | null;
}

interface InDays extends InStore {
  dateStart?: string;
  dateEnd?: string;
}

export const playTypes = () => workHttp.getAll('/api/plays/types', parsePlayType);

export const plays = (query: InDays & { date?: string }) =>
  workHttp.getAll('/api/plays', parsePlayPlan, query);

export const createPlay = (body: PlayBody) => workHttp.post('/api/plays', body, seenInPlays());

export const updatePlay = (id: number, body: PlayBody) => workHttp.patch(`/api/plays/${id}`, body);

/**
 * Resolves to the number of refunds still pending, the one part of the reply that is passed on.
 */
export async function cancelPlay(id: number, remark: string) {
  const reply = await workHttp.post(`/api/plays/${id}/cancel`, { remark }, seenInPlays());
  return { pendingRefunds: num(record(reply).pendingRefunds) };
}

export const setPlayStatus = (id: number, status: number) =>
  workHttp.post(`/api/plays/${id}/status`, { status }, { repeatable: true, ...seenInPlays() });

export const playLogs = (id: number) => workHttp.getAll(`/api/plays/${id}/logs`, parsePlayLogEntry);

export const playOrderLogs = (enrollmentId: number) =>
  workHttp.getAll(`/api/plays/orders/${enrollmentId}/logs`, parsePlayLogEntry);

export const playOrders = (id: number) => workHttp.getAll(`/api/plays/${id}/orders`, parsePlayEnrollment);

/**
 * The parsed reply may mean enrolled, waiting or still to be paid, and `playBookOutcome` tells
 * these apart.
 */
export const enrollPlay = async (
  id: number,
  body: { memberId: number; payMethod: 'cash'; allowWaitlist: boolean; remark?: string },
) =>
  parsePlayEnrollReply(record(await workHttp.post(`/api/plays/${id}/enroll`, body, seenOn('play-orders'))));

/**
 * `transferring` is either 1 or absent, so the type does not allow asking with 0.
 */
export const playRecords = (query: InStore & { playId?: number | null; transferring?: 1 }) =>
  workHttp.getAll('/api/plays/records', parsePlayEnrollment, query);

export async function playRecordsPage(
  asked: PlayRecordsAsked & InDays & { playTypeId?: number | null; keyword?: string },
) {
  // `kinds` is taken out because it travels as one text: ['pending', 'paid'] becomes
  // "pending,paid".
  const { page, pageSize, kinds, ...filters } = asked;
  const query = workQs({ page, pageSize, kinds: playRecordKindsParam(kinds), ...filters });
  // `asked` is handed on whole, since a reply that is a bare list still has to be filtered and cut
  // to the page.
  return playRecordPageOf(await workHttp.get(`/api/plays/records${query}`), asked);
}

export const playWaitlist = (query: InStore) =>
  workHttp.getAll('/api/plays/waitlist', parsePlayWaitEntry, query);

export const cancelPlayWaitlist = (enrollmentId: number, remark = '后台取消候补') =>
  workHttp.post(`/api/plays/waitlist/${enrollmentId}/cancel`, { remark }, decidedOrder());

export const signPlayOrder = (enrollmentId: number, signStatus: number) =>
  workHttp.post(`/api/plays/orders/${enrollmentId}/sign`, { signStatus }, { repeatable: true });

/**
 * One status goes to all the ids: [4, 9] becomes two items with the same `signStatus`, which is
 * `arrived` unless given.
 */
export const batchSignPlay = (id: number, enrollmentIds: number[], signStatus: number = SIGN.arrived) =>
  workHttp.post(
    `/api/plays/${id}/batch-sign`,
    { items: enrollmentIds.map((enrollmentId) => ({ enrollmentId, signStatus })) },
    { repeatable: true },
  );

export const transferPlayOrder = (enrollmentId: number) =>
  workHttp.post(`/api/plays/orders/${enrollmentId}/transfer`, undefined, seenOn('play-orders'));

export const cancelPlayTransfer = (enrollmentId: number) =>
  workHttp.post(`/api/plays/orders/${enrollmentId}/transfer-cancel`, undefined, decidedOrder());
