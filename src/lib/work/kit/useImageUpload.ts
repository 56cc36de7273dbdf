import { pickMedia, type PickedMedia } from '@/lib/device/pickMedia';
import { useAction } from '@/lib/load/useAction';
import { useLatest } from '@/lib/load/useLatest';

interface ImageUpload {
  /** Answers the link of the stored picture. */
  upload: (image: PickedMedia) => Promise<string>;
  onUploaded: (url: string) => void;
  /** Tells when an upload starts and ends, so that the form can hold back its submit button. */
  onBusy?: (busy: boolean) => void;
}

/** Adds pictures to a form one at a time, each uploaded as soon as it is picked. */
export function useImageUpload({ upload, onUploaded, onBusy }: ImageUpload) {
  const { busy, run } = useAction();
  // The form goes on changing while a picture uploads.
  const append = useLatest(onUploaded);

  async function pickAndUpload() {
    const [image] = await pickMedia();
    return image && upload(image);
  }

  const add = () =>
    run({
      request() {
        onBusy?.(true);
        return pickAndUpload().finally(() => onBusy?.(false));
      },
      onDone: (url) => url && append(url),
      onError: '图片上传失败',
    });

  return { busy, add };
}
