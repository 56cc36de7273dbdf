import { getApiBase } from '@/lib/http/apiBase';
import { http } from '@/lib/http/client';

import { parseAthlete } from './parse';
import type { Athlete, AthleteForm } from './types';

export const getAthlete = async (): Promise<Athlete> =>
  parseAthlete(await http.get('/v1/platform/athlete/me'));

/** Answers the whole record after the change. */
export async function saveAthlete(form: AthleteForm): Promise<Athlete> {
  // Copied field by field, because a loaded profile also holds the phone number, which must not be sent.
  const body: AthleteForm = {
    displayName: form.displayName,
    avatar: form.avatar,
    gender: form.gender,
    birthday: form.birthday,
    city: form.city,
    showAge: form.showAge,
    activityAreas: form.activityAreas,
    playYears: form.playYears,
    registrationName: form.registrationName,
    isPublic: form.isPublic,
  };
  return parseAthlete(await http.post('/v1/platform/athlete/me', body, { repeatable: true }));
}

export const athleteUrl = (publicId: string) =>
  `${getApiBase()}/v1/platform/share/page/athlete/${encodeURIComponent(publicId)}`;

export const athletePoster = (publicId: string) =>
  `${getApiBase()}/v1/platform/athlete/public/${encodeURIComponent(publicId)}/poster`;
