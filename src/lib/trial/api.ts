import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { record } from '@/lib/read/fields';

import { parseTrialApplication } from './parse';

export async function getTrialStatus(stadiumId: number, courseId = 0, scheduleId = 0) {
  const query = qs({ stadium_id: stadiumId, course_id: courseId || null, schedule_id: scheduleId || null });
  return parseTrialApplication(record(await http.get(`/v1/platform/trial_application/get${query}`)));
}
