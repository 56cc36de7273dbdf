import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { isRecord, rows } from '@/lib/read/fields';

import { acrossTrainingStores, FIRST_PAGE } from './api';
import { parseFeedback, parseGrowth } from './parse';
import type { TrainingStore } from './types';

const unnamedStore = (stadiumId: number): TrainingStore => ({ stadiumId, stadiumName: '', businessName: '' });

export async function listGrowthByStore(store: TrainingStore) {
  const reply = await http.post('/v1/platform/growth_record/list', {
    stadium_id: store.stadiumId,
    ...FIRST_PAGE,
  });
  return rows(reply, 'records', 'list').map((raw) => parseGrowth(raw, store));
}

export const listAllGrowth = () => acrossTrainingStores(listGrowthByStore);

export async function getGrowthRecord(recordId: number, stadiumId: number) {
  const reply = await http.get(`/v1/platform/growth_record/${recordId}${qs({ stadium_id: stadiumId })}`);
  return isRecord(reply) ? parseGrowth(reply, unnamedStore(stadiumId)) : null;
}

export async function markGrowthRecordRead(recordId: number, stadiumId: number): Promise<void> {
  await http.post('/v1/platform/growth_record/read', { stadium_id: stadiumId, record_id: recordId });
}

export async function listFeedbackByStore(store: TrainingStore) {
  const reply = await http.post('/v1/platform/feedback_detail/list', {
    stadium_id: store.stadiumId,
    ...FIRST_PAGE,
  });
  return rows(reply, 'list', 'records').map((raw) => parseFeedback(raw, store));
}

export const listAllFeedback = () => acrossTrainingStores(listFeedbackByStore);

export async function getFeedbackDetail(feedbackId: number, stadiumId: number) {
  const reply = await http.get(`/v1/platform/feedback_detail/${feedbackId}${qs({ stadium_id: stadiumId })}`);
  return isRecord(reply) ? parseFeedback(reply, unnamedStore(stadiumId)) : null;
}
