// Nothing is recognised here: any sound counts as the sentence that a lever has set.

import type { SocketListener } from '../../http/subject.ts';

const FORMAT = { format: 'pcm', rate: 16000, bits: 16, channel: 1 };
const CHARACTERS_A_SECOND = 5;
/** Of 32768: louder than a quiet room. */
const AUDIBLE = 600;

export const speaker = { says: '帮我订今晚的网球场', failure: null as string | null };

/** Whether these 16-bit samples are more than silence. */
export function holdsSound(samples: Buffer): boolean {
  for (let at = 0; at + 1 < samples.length; at += 2) {
    if (Math.abs(samples.readInt16LE(at)) > AUDIBLE) return true;
  }
  return false;
}

function parse(message: string): Record<string, unknown> {
  try {
    return Object(JSON.parse(message));
  } catch {
    return {};
  }
}

/** One recording: the sentence grows from the first sound on, and is whole at the end. */
export function recognition(): SocketListener {
  const { says, failure } = speaker;
  let started = false;
  let spokenSeconds = 0;
  let reported = '';

  return (message, socket) => {
    function fail(reason: string) {
      socket.send({ type: 'error', message: reason });
      socket.close();
    }

    if (typeof message !== 'string') {
      if (!started) return fail('识别尚未开始');
      if (spokenSeconds > 0 || holdsSound(message)) spokenSeconds += message.length / 2 / FORMAT.rate;
      const text = [...says].slice(0, Math.ceil(spokenSeconds * CHARACTERS_A_SECOND)).join('');
      if (text !== reported) socket.send({ type: 'result', text, final: false });
      reported = text;
      return;
    }

    const control = parse(message);
    if (control.type === 'start') {
      if (failure !== null) return fail(failure);
      if (Object.entries(FORMAT).some(([key, value]) => control[key] !== value)) {
        return fail('不支持的音频格式');
      }
      started = true;
      socket.send({ type: 'started' });
    } else if (control.type === 'end') {
      socket.send({ type: 'result', text: spokenSeconds > 0 ? says : '', final: true });
      socket.send({ type: 'closed' });
      socket.close();
    }
  };
}
