import { useState } from 'react';
import { createStore, useStore } from 'zustand';

import { askForPhotos, pickMedia, type PickedMedia } from '@/lib/device/pickMedia';
import { alertError, showAlert } from '@/lib/dialog/alerts';
import { uploadMedia } from '@/lib/upload/uploadMedia';

export interface Attachments {
  urls: string[];
  max: number;
  uploading: boolean;
  pick(): Promise<void>;
  remove(url: string): void;
  /** The pictures to send, after the current batch has ended. Null if that batch has failed. */
  settled(): Promise<string[] | null>;
}

const reportFailure = (error: unknown) => alertError('上传失败', error, '请检查网络后重试');

function createAttachments(max: number) {
  let batch: Promise<boolean> | null = null;

  return createStore<Attachments>((set, get) => {
    /** Adds the whole batch or none of it. */
    async function upload(pictures: PickedMedia[]) {
      const added: string[] = [];
      try {
        for (const { uri, fileName } of pictures) {
          added.push(await uploadMedia(uri, 'image', fileName ?? `ticket-${Date.now()}.jpg`));
        }
      } catch (error) {
        reportFailure(error);
        return false;
      }
      set(({ urls }) => ({ urls: [...urls, ...added].slice(0, max) }));
      return true;
    }

    return {
      urls: [],
      max,
      uploading: false,
      async pick() {
        if (!(await askForPhotos())) {
          return void showAlert('需要相册权限', '请在系统设置中允许访问相册后再上传截图');
        }
        const pictures = await pickMedia({ limit: max - get().urls.length, quality: 0.7 }).catch(
          reportFailure,
        );
        if (!pictures?.length) return;
        set({ uploading: true });
        await (batch = upload(pictures));
        batch = null;
        set({ uploading: false });
      },
      remove: (url) => set(({ urls }) => ({ urls: urls.filter((other) => other !== url) })),
      settled: async () => ((await batch) === false ? null : get().urls),
    };
  });
}

/** The screenshots of a ticket or of a reply. */
export function useAttachments(max = 9): Attachments {
  const [store] = useState(() => createAttachments(max));
  return useStore(store);
}
