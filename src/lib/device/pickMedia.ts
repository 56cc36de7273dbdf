// Imported at the top: a browser opens its file dialog only within seconds of a press, and does not say when it
// refuses.
import {
  getMediaLibraryPermissionsAsync,
  launchImageLibraryAsync,
  requestMediaLibraryPermissionsAsync,
  type ImagePickerAsset,
} from 'expo-image-picker';
import { Platform } from 'react-native';

import { askWithReason } from './askWithReason';
import { openLocalFile } from './localFile';

interface PickOptions {
  kind?: 'image' | 'video';
  /** How many may be chosen. */
  limit?: number;
  /** Of the compression, from 0 to 1. */
  quality?: number;
  /** Offers to crop the one picture to this width and height. */
  cropTo?: [number, number];
  base64?: boolean;
}

/** What the library does not report is null. */
export interface PickedMedia {
  uri: string;
  fileName: string | null;
  width: number;
  height: number;
  mimeType: string | null;
  fileSize: number | null;
  base64: string | null;
  durationMs: number | null;
}

/** A browser's dialog accepts any file. A video that this browser cannot open may still be fine for the server. */
const isOfKind = (kind: 'image' | 'video', { mimeType, width }: ImagePickerAsset) =>
  (!mimeType || mimeType.startsWith(kind)) && (kind === 'video' || width > 0);

/** A phone's picker compresses an image into a new PNG or JPEG, but reports name, type and size of the original. */
async function fileFactsOf(kind: 'image' | 'video', { uri, fileName, mimeType, fileSize }: ImagePickerAsset) {
  if (Platform.OS === 'web' || kind === 'video') {
    return { fileName: fileName || null, mimeType: mimeType || null, fileSize: fileSize ?? null };
  }
  const { type, size } = (await openLocalFile(uri)) ?? { type: 'image/jpeg', size: 0 };
  return {
    fileName: fileName?.replace(/(\.\w+)?$/, type.replace('image/', '.')) || null,
    mimeType: type,
    fileSize: size || null,
  };
}

/** In a browser the picker reports seconds, and infinity for a file that does not state its length. */
function durationMsOf(reported: number | null | undefined): number | null {
  if (!reported || !Number.isFinite(reported)) return null;
  return Math.round(Platform.OS === 'web' ? reported * 1000 : reported);
}

/** Whether the photo library may be read. A browser always allows it. */
export async function askForPhotos(): Promise<boolean> {
  const { granted } = await askWithReason('相册', '用于选择要上传的照片和视频。', {
    read: getMediaLibraryPermissionsAsync,
    ask: requestMediaLibraryPermissionsAsync,
  });
  return granted;
}

/** Opens the photo library. Answers an empty list when the user cancels, and fails when a file does not open. */
export async function pickMedia(options: PickOptions = {}): Promise<PickedMedia[]> {
  const { kind = 'image', limit = 1, quality = 0.8, cropTo, base64 } = options;
  const result = await launchImageLibraryAsync({
    mediaTypes: kind === 'image' ? 'images' : 'videos',
    allowsMultipleSelection: limit > 1,
    selectionLimit: limit,
    allowsEditing: cropTo !== undefined,
    aspect: cropTo,
    quality,
    base64,
  }).catch(() => null);
  if (result?.canceled) return [];
  if (!result?.assets.every((asset) => isOfKind(kind, asset))) {
    throw new Error(`无法读取所选文件，请选择${kind === 'image' ? '照片' : '视频'}后重试`);
  }
  const picked = result.assets.slice(0, limit).map(async (asset) => ({
    uri: asset.uri,
    width: asset.width,
    height: asset.height,
    ...(await fileFactsOf(kind, asset)),
    base64: asset.base64 ?? null,
    durationMs: durationMsOf(asset.duration),
  }));
  return Promise.all(picked);
}
