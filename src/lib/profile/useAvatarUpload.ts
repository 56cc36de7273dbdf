import { pickMedia } from '@/lib/device/pickMedia';
import { useAction } from '@/lib/load/useAction';
import { uploadMedia } from '@/lib/upload/uploadMedia';

/**
 * Picks a square picture and uploads it. `uploading` does not include the picking, since a browser may never report its
 * end.
 */
export function useAvatarUpload(onUploaded: (url: string) => void, onError: (error: unknown) => void) {
  const { busy, run } = useAction();

  const pickAvatar = (fileName: string) =>
    pickMedia({ cropTo: [1, 1], quality: 0.85 }).then(
      ([picked]) =>
        picked &&
        run({ request: () => uploadMedia(picked.uri, 'image', fileName), onDone: onUploaded, onError }),
      onError,
    );

  return { uploading: busy, pickAvatar };
}
