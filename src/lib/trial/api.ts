import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { record } from '@/lib/read/fields';

import { parseTrialApplication } from './parse';
import type { TrialRequest } from './types';

export async function applyTrial(request: TrialRequest): Promise<void> {
  const body = {
    stadium_id: request.stadiumId,
    trial_name: request.trialName.trim(),
    trial_phone: request.trialPhone.trim(),
    sms_code: request.smsCode.trim(),
    preferred_time: request.preferredTime?.trim() ?? '',
    level_text: request.levelText?.trim() ?? '',
    remark: request.remark?.trim() ?? '',
    course_id: request.courseId ?? 0,
    schedule_id: request.scheduleId ?? 0,
  };
  const seen = { seenIn: '体验课进度', seenAt: `/trial/status?sid=${request.stadiumId}` } as const;
  // The SMS code is left out, because it is different each time.
  const about = { ...body, sms_code: '' };
  await http.post('/v1/platform/trial_application/apply', body, { ...seen, about });
}

export async function getTrialStatus(stadiumId: number, courseId = 0, scheduleId = 0) {
  const query = qs({ stadium_id: stadiumId, course_id: courseId || null, schedule_id: scheduleId || null });
  return parseTrialApplication(record(await http.get(`/v1/platform/trial_application/get${query}`)));
}
