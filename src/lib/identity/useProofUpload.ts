import { askForPhotos, pickMedia, type PickedMedia } from '@/lib/device/pickMedia';
import { alertError, showAlert } from '@/lib/dialog/alerts';
import { useAction } from '@/lib/load/useAction';
import { uploadMedia } from '@/lib/upload/uploadMedia';

const upload = (kind: 'image' | 'video', { uri }: PickedMedia, position: number) =>
  uploadMedia(
    uri,
    kind,
    kind === 'video' ? `apply_v_${Date.now()}.mp4` : `apply_c_${Date.now()}_${position}.jpg`,
  );

export interface ProofUpload {
  uploading: boolean;
  add(limit?: number): void;
}

/** Picks files from the library and uploads them. Either all of them arrive or none. */
export function useProofUpload(kind: 'image' | 'video', onUploaded: (urls: string[]) => void): ProofUpload {
  const { busy, run } = useAction();

  async function add(limit: number) {
    if (!(await askForPhotos())) return void showAlert('需要相册权限');
    const picked = await pickMedia({ kind, limit, quality: 0.8 });
    if (picked.length === 0) return;
    await run({
      request: () => Promise.all(picked.map((file, position) => upload(kind, file, position))),
      onDone: onUploaded,
      onError: '上传失败',
    });
  }

  return {
    uploading: busy,
    add: (limit = 1) => void add(limit).catch((error: unknown) => alertError('上传失败', error)),
  };
}
