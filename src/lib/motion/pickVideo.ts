/*
 * Lets the member pick one video and measures it: permission first, then the picker, then the
 * length check.
 */
import { askForPhotos, pickMedia } from '@/lib/device/pickMedia';
import { getVideoDurationSeconds } from '@/lib/device/videoDuration';
import { showAlert } from '@/lib/dialog/alerts';

export interface PickedVideo {
  uri: string;
  durationMs: number;
}

const UNKNOWN_LENGTH_SECONDS = 10;

/** Null when the member cancels, or has been told why the video cannot be used. */
export async function pickVideo(maxSeconds: number): Promise<PickedVideo | null> {
  if (!(await askForPhotos())) {
    void showAlert('需要相册权限', '请在系统设置中开启后重试');
    return null;
  }
  const [picked] = await pickMedia({ kind: 'video' });
  if (!picked) return null;
  const seconds = await getVideoDurationSeconds(picked.uri);
  if (seconds > maxSeconds) {
    // The alert is not awaited, so null is returned at once. A limit of 600 s reads as 10 minutes.
    void showAlert('视频太长', `请控制在 ${Math.round(maxSeconds / 60)} 分钟以内`);
    return null;
  }
  // An unreadable length of 0 counts as 10 s, giving 10000 ms.
  return { uri: picked.uri, durationMs: (seconds || UNKNOWN_LENGTH_SECONDS) * 1000 };
}
