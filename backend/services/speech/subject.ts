/*
 * Offers speech recognition in two ways, as a live socket and as a route that transcribes an
 * uploaded recording. Both read the shared `speaker`, which the levers change.
 */
import path from 'node:path';

import { VOICE } from '../../core/pictures.ts';
import { refuse } from '../../core/refusal.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Subject } from '../../http/subject.ts';
import { settings } from '../../settings.ts';
import { storedFile } from '../upload/files.ts';
import { holdsSound, recognition, speaker } from './recognition.ts';

const WAV_HEADER_BYTES = 44;

function transcribe(mediaUrl: string): string {
  // A full link and a bare path come to the same address, since `URL.parse` gives null for a bare
  // path.
  const address = URL.parse(mediaUrl)?.pathname ?? mediaUrl;
  const seeded = Object.values(VOICE).find(({ url }) => url === address);
  if (seeded) return seeded.text;
  // The header has to be skipped, or it would count as sound: its first two letters, "RI", read as
  // the sample 18770.
  return holdsSound(storedFile(path.basename(address)).subarray(WAV_HEADER_BYTES)) ? speaker.says : '';
}

export const speech: Subject = {
  sockets: {
    '/asr/ws': (call) =>
      call.text('token') === settings.serviceToken ? recognition() : refuse('访问令牌无效', 401),
  },

  routes: {
    'POST /v1/platform/other/voice/transcribe'(call) {
      requireMember(call);
      // Null alone means that recognition works. An empty message is still a failure and gets the
      // stock text.
      if (speaker.failure !== null) refuse(speaker.failure || '语音识别失败');
      return { text: transcribe(call.text('media_url')) };
    },
  },

  levers: {
    'member-says': {
      about: 'Speech recognition works, and hears `text` in every recording that is not silent.',
      example: { text: '明天晚上七点有空一起打球吗' },
      // Changes `speaker` in place, as others hold the same object. A socket already open keeps
      // the values it started with.
      pull: (input) => void Object.assign(speaker, { says: input.text('text'), failure: null }),
    },
    'speech-fails': {
      about: 'Speech recognition answers with the error `message`, until `member-says` is pulled.',
      example: { message: '语音服务繁忙，请稍后再试' },
      pull: (input) => void Object.assign(speaker, { failure: input.text('message') }),
    },
  },
};
