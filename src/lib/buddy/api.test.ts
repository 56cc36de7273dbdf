/*
 * Checks what a save of the match profile sends, using a fake server that records the requests. A
 * save reads the stored settings before it patches them, so the tests compare the merged body and
 * the sequence of methods. Two of them make the read fail or come too late, and then expect no
 * write.
 */
import { setSession } from '@/lib/http/tokens';
import { deferred } from '@/testing/deferred';
import { fakeServer, gatewayError, platformReply } from '@/testing/fakeServer';

import { saveMatchProfile } from './api';
import { parseMatchSport } from './parse';

const PATH = '/v1/platform/member/match_profile';
/**
 * The distance is stored as text and `show_gender` is absent, so KEPT expects the number 12 and
 * the default true.
 */
const STORED = { home_area: '朝阳区', default_distance_km: '12', level_max: 4, show_age: false };
const KEPT = { home_area: '朝阳区', default_distance_km: 12, show_age: false, show_gender: true };

const save = (levels: number[]) =>
  saveMatchProfile({
    bio: '约球',
    sports: levels.map((level) => parseMatchSport({ level, is_primary: level === 5 })),
  });

// Level 0 does not count, so 3, 0 and 5 give the range 3 to 5. Without sports the stored maximum 4
// stays, and the missing minimum becomes 1.
test.each([
  [
    [3, 0, 5],
    { level_min: 3, level_max: 5, sports: [true, false, false].map((is_primary) => ({ is_primary })) },
  ],
  [[], { level_min: 1, level_max: 4, sports: [] }],
])('saving the levels %j keeps the other settings', async (levels, body) => {
  const sent = fakeServer({ [PATH]: () => platformReply({ profile: STORED }) });
  await save(levels);
  expect(sent[1]).toMatchObject({ method: 'PATCH', body: { bio: '约球', ...KEPT, ...body } });
});

test('the next member, who signs in while the settings are read, keeps their own', async () => {
  const reply = deferred<Response>();
  const sent = fakeServer({ [PATH]: () => reply.promise });
  // Not awaited, since the read must still be pending when the session changes.
  const saving = save([3]);
  await setSession('next', 'next-refresh');
  reply.resolve(platformReply({ profile: STORED }));
  await expect(saving).rejects.toMatchObject({ name: 'SenderGone' });
  expect(sent.map(({ method }) => method)).toEqual(['GET']);
});

test('settings that cannot be read are not overwritten', async () => {
  const sent = fakeServer({ [PATH]: () => gatewayError() });
  await expect(save([3])).rejects.toThrow('502');
  expect(sent.map(({ method }) => method)).not.toContain('PATCH');
});
