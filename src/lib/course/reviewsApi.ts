import { clamp } from '@/lib/format/number';
import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { rows } from '@/lib/read/fields';
import { acrossLessonStores } from '@/lib/training/api';

import { parseCourseReview, parsePendingReview } from './orderParse';
import type { CourseReviewInput } from './types';

export async function listMyReviews(stadiumId: number, stadiumName = '', offset = 0, number = 20) {
  const reply = await http.ask('/v1/platform/review/list', { stadium_id: stadiumId, offset, number });
  return rows(reply, 'review_list', 'list').map((raw) => parseCourseReview(raw, { stadiumId, stadiumName }));
}

export const listAllMyReviews = () =>
  acrossLessonStores((store) => listMyReviews(store.stadiumId, store.stadiumName));

export async function listPendingReviews(stadiumId: number) {
  return rows(await http.get(`/v1/platform/review/pending${qs({ stadium_id: stadiumId })}`), 'list')
    .map(parsePendingReview)
    .filter((pending) => pending.scheduleOrderId > 0);
}

const wholeStars = (score: number) => clamp(Math.round(score), 1, 5);

export async function submitCourseReview(input: CourseReviewInput): Promise<void> {
  const body = {
    stadium_id: input.stadiumId,
    schedule_order_id: input.scheduleOrderId,
    anonymous: input.anonymous ? 1 : 2,
    collectivity_satisfaction: wholeStars(input.collectivity),
    service_satisfaction: wholeStars(input.service),
    lesson_satisfaction: wholeStars(input.lesson),
    content: input.content,
    imgs: input.images ?? [],
  };
  await http.post('/v1/platform/review/update', body, { seenIn: '我的评价', seenAt: '/course/my-reviews' });
}
