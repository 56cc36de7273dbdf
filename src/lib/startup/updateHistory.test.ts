import { keyValueStore } from '@/lib/device/storage';
import { updates } from '@/lib/device/updates';

import { getCurrentFirstSeen, getUpdateHistory, recordCurrentUpdate } from './updateHistory';

jest.mock('@/lib/device/updates', () => ({ updates: { running: {} } }));

function startWith(updateId: string | null) {
  Object.assign(updates.running, { updateId, isEmbedded: !updateId, createdAt: null, runtimeVersion: '1.0' });
  return recordCurrentUpdate();
}

test('each update is recorded at its first start only, newest first, fifty at most', async () => {
  jest.useFakeTimers({ now: new Date('2026-01-01T00:00:00Z') });
  await keyValueStore.set('ota_update_history_v1', '{"damaged":true}');
  await startWith(null);
  jest.advanceTimersByTime(60_000);
  await startWith(null);
  expect(await getUpdateHistory()).toMatchObject([{ updateId: 'embedded:1.0', isEmbedded: true }]);
  expect(await getCurrentFirstSeen()).toBe('2026-01-01T00:00:00.000Z');

  for (let n = 1; n <= 50; n++) await startWith(`update-${n}`);
  const ids = (await getUpdateHistory()).map((entry) => entry.updateId);
  expect([ids.length, ids[0], ids[49]]).toEqual([50, 'update-50', 'update-1']);
});
