import { File, UploadType } from 'expo-file-system';

import type { OpenLocalFile } from './localFile.types';

/** The picker makes a PNG or JPEG of every picture, but leaves it the ending that it had. */
const typeOf = ({ type }: File) => (type.startsWith('image/') && type !== 'image/png' ? 'image/jpeg' : type);

export const openLocalFile: OpenLocalFile = async (uri) => {
  const file = new File(/^[a-z]+:\/\//i.test(uri) ? uri : `file://${uri}`);
  if (!file.exists) return null;
  const type = typeOf(file);
  return {
    type,
    size: file.size ?? 0,
    appendTo(form, field, name) {
      // Expo's fetch reads just these three of a part, and would otherwise send the name the file has on disk.
      const part: Partial<File> = { name, type, bytes: () => file.bytes() };
      form.append(field, part as Blob);
    },
    async postFromDisk(url, parameters, fieldName, signal) {
      const reply = await file.upload(url, {
        uploadType: UploadType.MULTIPART,
        parameters,
        fieldName,
        signal,
      });
      return reply.status;
    },
  };
};
