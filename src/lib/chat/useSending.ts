import { useState } from 'react';

import { askForPhotos, pickMedia } from '@/lib/device/pickMedia';
import { alertError } from '@/lib/dialog/alerts';
import { uploadMedia } from '@/lib/upload/uploadMedia';

import type { Conversation, Outgoing } from './Conversation';
import { rememberPhotoSize } from './photoRatios';
import { MESSAGE_TYPE } from './types';

const PHOTO_FAILED = '图片发送失败';

/** The four kinds of message. `busy` allows one upload at a time; what needs none does not wait for it. */
export function useSending(conversation: Conversation, onShown: () => void) {
  const [busy, setBusy] = useState(false);

  function send(outgoing: Outgoing, failureTitle: string): Promise<boolean> {
    const sending = conversation.send(outgoing);
    requestAnimationFrame(onShown);
    return sending.then(
      () => true,
      (error: unknown) => {
        alertError(failureTitle, error, '请重试');
        return false;
      },
    );
  }

  function sendFile(outgoing: Outgoing, failureTitle: string) {
    setBusy(true);
    return send(outgoing, failureTitle).finally(() => setBusy(false));
  }

  async function sendPhoto() {
    if (!(await askForPhotos())) return;
    const [photo] = await pickMedia({ quality: 0.8 });
    if (!photo) return;
    rememberPhotoSize(photo.uri, photo);
    const upload = async () => {
      const url = await uploadMedia(photo.uri, 'image', `chat_${Date.now()}.jpg`);
      rememberPhotoSize(url, photo);
      return url;
    };
    await sendFile({ msgType: MESSAGE_TYPE.image, mediaUrl: photo.uri, upload }, PHOTO_FAILED);
  }

  async function sendVoice(uri: string, seconds: number, format: string) {
    const upload = () => uploadMedia(uri, 'audio', `chat_audio_${Date.now()}.${format}`);
    const outgoing = { msgType: MESSAGE_TYPE.voice, content: String(seconds), mediaUrl: uri, upload };
    return !busy && sendFile(outgoing, '语音发送失败');
  }

  return {
    busy,
    sendPhoto: () => sendPhoto().catch((error: unknown) => alertError(PHOTO_FAILED, error)),
    sendVoice,
    sendText: (content: string, replyTo: number) =>
      send({ msgType: MESSAGE_TYPE.text, content, replyTo }, '发送失败'),
    sendSticker: (mediaUrl: string) => send({ msgType: MESSAGE_TYPE.image, mediaUrl }, '表情发送失败'),
  };
}
