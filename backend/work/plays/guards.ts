/*
 * Lists the calls that change plays and enrollments, each with a staff member in `by`, another in
 * `notBy` and the values to send. The keys repeat the POST and PATCH routes of routes.ts letter
 * for letter.
 */
import { PEOPLE, STORE } from '../../core/cast.ts';
import type { Guards } from '../../testing/guards.ts';
import { MEMBER } from '../members/cast.ts';
import { PLAY, PLAY_ENROLLMENT } from './cast.ts';

const { academic, advisor, coach } = PEOPLE;
const notSelling = (values: Record<string, unknown>) => ({ by: academic, notBy: advisor, values });
/**
 * The advisor is the one turned away above and the one let in here, which keeps enrolling and
 * transfers apart from planning and signing.
 */
const selling = (values: Record<string, unknown>) => ({ by: advisor, notBy: coach, values });

export const GUARDS: Guards = {
  'POST /api/plays': notSelling({ stadiumId: STORE.chaoyang, playTypeId: 1 }),
  'PATCH /api/plays/:id': notSelling({ id: PLAY.queued }),
  'POST /api/plays/:id/status': notSelling({ id: PLAY.queued, status: 3 }),
  'POST /api/plays/:id/cancel': notSelling({ id: PLAY.empty, remark: '场地维修' }),
  'POST /api/plays/:id/enroll': selling({ id: PLAY.queued, memberId: MEMBER.keen.id }),
  'POST /api/plays/waitlist/:id/cancel': notSelling({ id: PLAY_ENROLLMENT.waiting, remark: '不等了' }),
  'POST /api/plays/orders/:id/sign': notSelling({ id: PLAY_ENROLLMENT.byCard, signStatus: 2 }),
  'POST /api/plays/:id/batch-sign': notSelling({ id: PLAY.queued, items: [] }),
  'POST /api/plays/orders/:id/transfer': selling({ id: PLAY_ENROLLMENT.online }),
  'POST /api/plays/orders/:id/transfer-cancel': selling({ id: PLAY_ENROLLMENT.onOffer }),
};
