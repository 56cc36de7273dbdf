/*
 * Follows the voice player through overlapping taps, using a mocked audio module. The mock keeps
 * the status callback given to each player, so the test can report a clip's end or pause itself.
 */
import { createAudioPlayer, onSilenced } from '@/lib/device/audio';
import '@/testing/deviceStorage';

import { stopVoice, subscribeVoice, toggleVoice } from './player';

jest.mock('@/lib/device/audio', () => ({
  onSilenced: jest.fn(),
  playEvenWhenSilent: async () => {},
  createAudioPlayer: jest.fn(() => ({ play: jest.fn(), release: jest.fn() })),
}));

const status = { playing: false, position: 3, finished: false, paused: false, failed: false };

test('only the newest tap plays, and its end is told, also when the app is left', async () => {
  const told: (string | null)[] = [];
  subscribeVoice((id) => told.push(id));
  const overtaken = toggleVoice('1', 'a.wav');
  stopVoice();
  // The overtaken tap has the same id as the one after it, so only the identity of its request can
  // tell it is out of date.
  await Promise.all([overtaken, toggleVoice('1', 'a.wav'), toggleVoice('2', 'b.wav')]);

  const { calls, results } = jest.mocked(createAudioPlayer).mock;
  expect(calls.map(([url]) => url)).toEqual(['b.wav']);
  calls[0]?.[1](status);
  expect(results[0]?.value.release).not.toHaveBeenCalled();
  calls[0]?.[1]({ ...status, finished: true });
  expect(results[0]?.value.release).toHaveBeenCalled();
  expect(told).toEqual([null, '1', null, '1', '2', null]);

  await toggleVoice('3', 'c.wav');
  // The listener that the player module registered when it was loaded.
  jest.mocked(onSilenced).mock.calls[0]?.[0]();
  expect(told.slice(-2)).toEqual(['3', null]);

  // A call holds it back.
  await toggleVoice('4', 'd.wav');
  calls[2]?.[1]({ ...status, paused: true });
  expect(told.slice(-2)).toEqual(['4', null]);
});
