/*
 * Feeds whole recordings to the recogniser, message by message, and compares everything it sends
 * back.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { recognition } from './recognition.ts';

const START = '{"type":"start","format":"pcm","rate":16000,"bits":16,"channel":1}';
const END = '{"type":"end"}';
/**
 * 12800 bytes are 6400 samples, or 0.4 seconds at 16000 a second: two more characters at five a
 * second. Silence before the first sound adds none.
 */
const SILENCE = Buffer.alloc(12800);
/**
 * Each sample is 0x0909, or 2313, well above the threshold of 600.
 */
const SOUND = Buffer.alloc(12800, 9);

for (const [name, messages, expected] of [
  [
    'speech',
    [START, SILENCE, SOUND, SILENCE, END],
    ['started', '帮我', '帮我订今', '帮我订今晚的网球场', 'closed'],
  ],
  ['silence', [START, SILENCE, END], ['started', '', 'closed']],
  ['another sample rate', [START.replace('16000', '48000')], ['error']],
  ['sound before the start', [SOUND], ['error']],
] as const) {
  test(`what is answered to ${name}`, () => {
    const answers: string[] = [];
    const listen = recognition();
    const send = ({ type, text }: { type: string; text?: string }) => answers.push(text ?? type);
    for (const message of messages) listen(message, { send, close() {} });
    assert.deepEqual(answers, expected);
  });
}
