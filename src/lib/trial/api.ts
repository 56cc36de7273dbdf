import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { sendOnce } from '@/lib/http/sendOnce';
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
  // The next try comes with another code.
  const about = { ...body, sms_code: '' };
  const sent = () => http.post('/v1/platform/trial_application/apply', body, { ...seen, about });
  // Its code is spent, so an application whose reply was lost could not even be sent again.
  await sendOnce(sent, async () => {
    const { trialPhone } = await getTrialStatus(request.stadiumId, request.courseId, request.scheduleId);
    return trialPhone === request.trialPhone.trim();
  });
}

export async function getTrialStatus(stadiumId: number, courseId = 0, scheduleId = 0) {
  const query = qs({ stadium_id: stadiumId, course_id: courseId || null, schedule_id: scheduleId || null });
  return parseTrialApplication(record(await http.get(`/v1/platform/trial_application/get${query}`)));
}
