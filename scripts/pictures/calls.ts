// The call centre's recordings: each turn is spoken at its second, and the whole is packed as small as a phone line.

import { execFileSync } from 'node:child_process';

import { CONVERSATION, type Turn } from '../../backend/work/calls/conversations.ts';

/**
 * 22,050 samples a second of two bytes each, one channel.
 */
const BYTES_A_SECOND = 22_050 * 2;
const WAV_HEADER_BYTES = 44;
const VOICE_OF = { 客服: 'm3', 客户: 'f3', 通话: 'f5' };
// prettier-ignore
const AS_MP3 = ['--quiet', '-r', '-s', '22.05', '-m', 'm', '--resample', '8', '-b', '16', '-t', '-', '-'];

/**
 * The track starts as zeros, which is silence, and each turn is copied in at its second. A turn
 * that would run into the next one, or past the end, throws instead of being cut.
 */
function speak(turns: Turn[], seconds: number): Buffer {
  const track = Buffer.alloc(seconds * BYTES_A_SECOND);
  turns.forEach(({ speaker, second, text }, index) => {
    const voice = `cmn-latn-pinyin+${VOICE_OF[speaker]}`;
    const sound = execFileSync('espeak-ng', ['-v', voice, '-s', '190', '-z', '--stdout', text]).subarray(
      WAV_HEADER_BYTES,
    );
    const room = (turns[index + 1]?.second ?? seconds) - second;
    if (sound.length > room * BYTES_A_SECOND) throw new Error(`"${text}" takes longer than ${room} s`);
    sound.copy(track, second * BYTES_A_SECOND);
  });
  return execFileSync('lame', AS_MP3, { input: track });
}

/**
 * The agent's own recording keeps the full length and the same seconds, with silence where the
 * others speak. Nothing is spoken until `make` is called.
 */
export const callRecordings = Object.values(CONVERSATION).flatMap(({ url, agentUrl, turns, seconds }) => {
  const agentTurns = turns.filter(({ speaker }) => speaker === '客服');
  const whole = { url, make: () => speak(turns, seconds) };
  return agentUrl ? [whole, { url: agentUrl, make: () => speak(agentTurns, seconds) }] : [whole];
});
