/*
 * Plays whole presses of the talk button against a fake socket, a microphone double and fake time.
 * `pressed` sets the handlers, presses and lets the recording start, and the handlers put whatever
 * the member would get into `outcomes`. The tests then feed sound, move or release the finger and
 * let the service speak. After each one, no microphone may be open and no timer may be left.
 */
import { deferred } from '@/testing/deferred';
import { audio, made } from '@/testing/mediaDoubles';

import { sendDisc } from './rules';
import { TalkSession } from './TalkSession';

let socket: FakeSocket;

class FakeSocket {
  /**
   * The stream compares `readyState` with `WebSocket.OPEN`, so the constant is needed here and on
   * the mock constructor below.
   */
  static OPEN = 1;
  readyState = FakeSocket.OPEN;
  /** A control message by its type, sound by its bytes. */
  sent: (string | number)[] = [];
  close = jest.fn();
  onopen = () => {};
  onerror = () => {};
  onmessage = (_: { data: string }) => {};

  send(data: string | ArrayBuffer) {
    this.sent.push(typeof data === 'string' ? JSON.parse(data).type : data.byteLength);
  }

  says(...messages: object[]) {
    for (const message of messages) this.onmessage({ data: JSON.stringify(message) });
  }
}

jest.useFakeTimers();
Object.assign(globalThis, {
  WebSocket: Object.assign(
    jest.fn(() => (socket = new FakeSocket())),
    { OPEN: FakeSocket.OPEN },
  ),
});

/**
 * Its centre line is at 200 and its top at 700 - 22 = 678, so at a height of 600 an x of 100
 * cancels and 300 converts.
 */
const DISC = sendDisc(400, 700);
/**
 * Also runs the promises that are due, so `wait()` without a time lets pending steps finish.
 */
const wait = (ms = 0) => jest.advanceTimersByTimeAsync(ms);
const openMicrophones = () => made.microphones.filter(({ released }) => !released);

async function pressed({ textOnly = false } = {}) {
  const outcomes: unknown[] = [];
  const session = new TalkSession();
  session.handTo({
    textOnly,
    onSendVoice: (...voice) => outcomes.push(voice),
    onSendText: (text) => outcomes.push({ text }),
    onError: (error) => outcomes.push(error),
  });
  session.press();
  await wait();
  return { session, outcomes, microphone: made.microphones.at(-1)! };
}

afterEach(() => expect([openMicrophones(), jest.getTimerCount()]).toEqual([[], 0]));

// 0.6 s is just long enough and is rounded up to 1 s, and 2.5 s becomes 3. A voice message needs
// no recognition, so the broken connection matters only when converting.
test.each([
  [0.5, 200, 720, ['说话时间太短']],
  [0.6, 200, 720, [['file:///cache/voice.wav', 1, 'wav']]],
  [2.5, 200, 720, [['file:///cache/voice.wav', 3, 'wav']]],
  [2.5, 100, 600, []],
  [2.5, 300, 600, ['语音识别连接失败']],
])('%d s released at (%i, %i) while the service is unreachable', async (seconds, x, y, expected) => {
  const { session, outcomes, microphone } = await pressed();
  socket.onerror();
  microphone.hear(seconds);
  session.move(x, y, DISC);
  session.release();
  // The default time limit of `finishAndWait`. Only after it is the connection error handed over
  // in place of the text.
  await wait(2500);
  expect(outcomes).toEqual(expected);
  expect(socket.close).toHaveBeenCalledTimes(1);
});

test('sound and the end wait in order for a slow service; a press meanwhile disturbs nothing', async () => {
  const { session, outcomes, microphone } = await pressed({ textOnly: true });
  socket.onopen();
  microphone.hear(0.25, 48000);
  microphone.hear(0.5, 48000);
  session.release();
  await wait(1000);
  // The first take is still waiting for its text, so this press is ignored, and the release finds
  // nothing being held.
  session.press();
  session.release();
  expect(socket.sent).toEqual(['start']);

  socket.says({ type: 'started' });
  // 0.25 s makes 8000 bytes: 4000 samples of two bytes, or 16000 samples a second.
  expect(socket.sent).toEqual(['start', 8000, 16000, 'end']);
  // The empty final result keeps " 订场 ", which is trimmed before it is handed over.
  socket.says(
    { type: 'result', text: '订' },
    { type: 'result', text: ' 订场 ' },
    { type: 'result', text: '', final: true },
  );
  await wait();
  expect(outcomes).toEqual([{ text: '订场' }]);
});

test('at 60 s it is sent from any zone, once', async () => {
  const { session, outcomes, microphone } = await pressed();
  // The finger is in the cancel zone, but the time limit sends whatever the mode.
  session.move(100, 600, DISC);
  // Each chunk sets the limit anew from the recorded time: 60 s less 59 s leaves 1000 ms, so
  // nothing may happen at 999.
  microphone.hear(59);
  await wait(999);
  expect(outcomes).toEqual([]);
  await wait(1);
  session.release();
  await wait();
  expect(outcomes).toEqual([['file:///cache/voice.wav', 59, 'wav']]);
});

// A release ends the hold, so a later grant starts no recording and gives no message. A refusal is
// still told, unless the button has disappeared.
test.each([
  ['release', true, []],
  ['release', false, ['需要麦克风权限才能发语音']],
  ['abandon', true, []],
] as const)('%s while the permission question is open, answered %s', async (ending, granted, expected) => {
  const answer = deferred<{ granted: boolean }>();
  audio.requestRecordingPermissionsAsync.mockReturnValueOnce(answer.promise);
  const { session, outcomes } = await pressed();
  session[ending]();
  answer.resolve({ granted });
  await wait();
  expect([outcomes, session.store.getState().phase]).toEqual([expected, 'idle']);
});

// The take ends at once, while the recording is stopped and its file discarded afterwards.
test('a button that disappears while it records closes the microphone and sends nothing', async () => {
  const { session, outcomes, microphone } = await pressed();
  microphone.hear(2);
  session.abandon();
  await wait();
  expect(outcomes).toEqual([]);
});
