import { askForPhotos, pickMedia } from '@/lib/device/pickMedia';
import { getVideoDurationSeconds } from '@/lib/device/videoDuration';
import { alertError, showAlert } from '@/lib/dialog/alerts';

import { imagesIn, NO_COVER, NOTE_LIMITS } from './rules';
import type { DraftMediaItem, PostDraft } from './types';

/** Null when nothing was picked; the member has been told why. */
type Picked = Promise<Partial<PostDraft> | null>;

async function pick(kind: DraftMediaItem['type'], limit: number): Promise<string[]> {
  if (!(await askForPhotos())) {
    void showAlert('需要相册权限', `请在系统设置中允许访问${kind === 'image' ? '照片' : '视频'}`);
    return [];
  }
  try {
    return (await pickMedia({ kind, limit })).map(({ uri }) => uri);
  } catch (error) {
    alertError('添加失败', error);
    return [];
  }
}

export async function pickImages(media: DraftMediaItem[]): Picked {
  const uris = await pick('image', NOTE_LIMITS.images - media.length);
  if (uris.length === 0) return null;
  const picked = uris.map((uri): DraftMediaItem => ({ uri, type: 'image' }));
  return { media: [...imagesIn(media), ...picked].slice(0, NOTE_LIMITS.images) };
}

export async function pickVideo(): Picked {
  const [uri] = await pick('video', 1);
  if (!uri) return null;
  const durationSec = await getVideoDurationSeconds(uri);
  if (durationSec <= NOTE_LIMITS.videoSeconds) {
    return { media: [{ uri, type: 'video', durationSec }], ...NO_COVER };
  }
  void showAlert('视频太长', `视频时长不能超过 ${NOTE_LIMITS.videoSeconds} 秒，请剪辑后再发布`);
  return null;
}

export async function pickCover(): Picked {
  const [uri] = await pick('image', 1);
  return uri ? { videoCover: uri, videoCoverUrl: '' } : null;
}
