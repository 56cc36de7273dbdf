/*
 * Declares for the two invitation routes whom a call is accepted from, whom it is refused to, and
 * a body that satisfies their own checks.
 */
import { PEOPLE, STORE } from '../../core/cast.ts';
import { LESSON } from '../../platform/course/cast.ts';
import type { Guards } from '../../testing/guards.ts';

const inviting = { by: PEOPLE.advisor, notBy: PEOPLE.hr };

export const GUARDS: Guards = {
  'POST /api/workbench/invite-copy': {
    ...inviting,
    values: { kind: 'venue', title: '今晚有空场', style: 'wechat' },
    anyBusiness: true,
  },
  'POST /api/workbench/invite-link': {
    ...inviting,
    values: { type: 'course', id: LESSON.open, stadiumId: STORE.chaoyang, channel: 'copy' },
  },
};
