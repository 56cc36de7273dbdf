// No route reads one play: a screen finds it in the list of its day and store, so every link carries both.
import { qs } from '@/lib/http/qs';
import { orderPayPath } from '@/lib/work/checkout/rules';

import type { PlayPlan, PlayWaitEntry } from './types';

/**
 * The play's id goes under `id` on its own pages but under `playId` on the record and waitlist
 * pages, where a bare `id` could be taken for an enrollment's.
 */
const ofPlay = ({ id, date, stadiumId }: PlayPlan, name = 'id') => qs({ [name]: id, date, stadiumId });

export const PLAYS_HREF = '/work/sales/plays';

export const newPlayHref = (stadiumId: number | null, date?: string) =>
  `/work/store/play-new${qs({ stadiumId, date })}`;

export const playRecordsHref = (stadiumId: number | null) => `/work/sales/play-orders${qs({ stadiumId })}`;

export const playLinks = (plan: PlayPlan) => ({
  detail: `/work/sales/play-detail${ofPlay(plan)}`,
  edit: `/work/store/play-edit${ofPlay(plan)}`,
  book: `/work/sales/play-book${ofPlay(plan)}`,
  records: `/work/sales/play-orders${ofPlay(plan, 'playId')}`,
  waitlist: `/work/sales/play-waitlist${ofPlay(plan, 'playId')}`,
});

/**
 * Here `id` is the enrollment and `playId` the play it belongs to. The narrow `Pick` lets a wait
 * entry and a full enrollment both be passed, since each has these four fields.
 */
export const playOrderHref = ({
  id,
  playId,
  date,
  stadiumId,
}: Pick<PlayWaitEntry, 'id' | 'playId' | 'date' | 'stadiumId'>) =>
  `/work/sales/play-order${qs({ id, playId, date, stadiumId })}`;

export const playPayRoute = (orderId: number, playTypeId?: number | null) =>
  orderPayPath('play', orderId, { playTypeId });
