import { fakeServer, platformReply } from '@/testing/fakeServer';

import { getAthlete, saveAthlete } from './api';
import { formOf, validateAthlete } from './rules';

test('a first profile starts from the defaults, and goes back without the phone number', async () => {
  const proposed = { displayName: '小雨', playYears: 0, phone: '13800000001' };
  const sent = fakeServer({
    '/v1/platform/athlete/me': () => platformReply({ profile: null, defaults: proposed }),
  });
  const athlete = await getAthlete();
  const { profile, defaults } = athlete;
  expect([profile, defaults.phone]).toEqual([null, proposed.phone]);
  expect(validateAthlete(formOf(athlete))).toBe('请填写性别');
  await saveAthlete(defaults);
  expect(sent[1]?.body).toMatchObject({
    displayName: '小雨',
    playYears: 0,
    showAge: false,
    activityAreas: [],
  });
  expect(sent[1]?.body).not.toHaveProperty('phone');
});
