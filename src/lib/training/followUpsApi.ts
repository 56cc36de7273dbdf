import { http } from '@/lib/http/client';
import { recordIfFound } from '@/lib/http/found';
import { qs } from '@/lib/http/qs';
import { rows } from '@/lib/read/fields';

import { acrossLessonStores, FIRST_PAGE } from './api';
import { parseFeedback, parseGrowth } from './parse';
import type { TrainingStore } from './types';

const unnamedStore = (stadiumId: number): TrainingStore => ({ stadiumId, stadiumName: '', businessName: '' });

export async function listGrowthByStore(store: TrainingStore) {
  const reply = await http.ask('/v1/platform/growth_record/list', {
    stadium_id: store.stadiumId,
    ...FIRST_PAGE,
  });
  return rows(reply, 'records', 'list').map((raw) => parseGrowth(raw, store));
}

export const listAllGrowth = () => acrossLessonStores(listGrowthByStore);

export const getGrowthRecord = (recordId: number, stadiumId: number) =>
  recordIfFound(http.get(`/v1/platform/growth_record/${recordId}${qs({ stadium_id: stadiumId })}`), (raw) =>
    parseGrowth(raw, unnamedStore(stadiumId)),
  );

export async function markGrowthRecordRead(recordId: number, stadiumId: number): Promise<void> {
  await http.ask('/v1/platform/growth_record/read', { stadium_id: stadiumId, record_id: recordId });
}

export async function listFeedbackByStore(store: TrainingStore) {
  const reply = await http.ask('/v1/platform/feedback_detail/list', {
    stadium_id: store.stadiumId,
    ...FIRST_PAGE,
  });
  return rows(reply, 'list', 'records').map((raw) => parseFeedback(raw, store));
}

export const listAllFeedback = () => acrossLessonStores(listFeedbackByStore);

export const getFeedbackDetail = (feedbackId: number, stadiumId: number) =>
  recordIfFound(
    http.get(`/v1/platform/feedback_detail/${feedbackId}${qs({ stadium_id: stadiumId })}`),
    (raw) => parseFeedback(raw, unnamedStore(stadiumId)),
  );
